/*
 * Compares two sets of truck stats, slot by slot. SetTruck and SetImprovement each gather two
 * lists and pass them to Compare, which remembers the drawing as an action, runs it and, while the
 * component is running, subscribes it to changes of unit and language. SetTruckStat gives each
 * slot its pair, and the slot turns it into text, a signed change and a bar. Disabling drops the
 * subscriptions, and enabling renews them for the last comparison.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Garage;

/// <summary>What another truck, or another upgrade, would change.</summary>
public sealed class UITruckCharacteristic : Component
{
    public UITruckCharacteristicSlot[] Slots = [];
    private readonly SerialDisposable disposables = new();
    /// <summary>
    /// Null until the first comparison. It captures the stat lists, so a redraw changes only units
    /// and wording and does not calculate the stats again.
    /// </summary>
    private Action? redraw;

    public void SetTruck(TruckTemplate activeTruck, TruckTemplate selectTruck) => Compare(StatsOf(activeTruck), StatsOf(selectTruck), selectTruck.unique_stat);

    /// <summary>The truck as it is against the truck with that upgrade in place of what the same part has now.</summary>
    public void SetImprovement(PlayerTruckInfo playerTruckInfo, TruckImprovement? newImprovementTemplate)
    {
        var fitted = new OrderedDictionary<int, TruckImprovement>();
        // Leaves out whatever occupies the same part, so the new upgrade replaces it instead of
        // adding to it. With no new upgrade, the comparison with null keeps everything.
        foreach (var (id, held) in playerTruckInfo.Improvements)
            if (held.template.target_detail_id != newImprovementTemplate?.template.target_detail_id) fitted[id] = held;
        // What is still in the workshop is shown as it will be.
        if (newImprovementTemplate is { template: var row }) fitted[row.id] = new(row, 0);
        // Calculated on a copy with its own set of upgrades. Without a new upgrade both sides are
        // the same truck and no change shows.
        var then = newImprovementTemplate == null ? StatsOf(playerTruckInfo) : StatsOf(new PlayerTruckInfo(playerTruckInfo, fitted));
        Compare(StatsOf(playerTruckInfo), then, playerTruckInfo.Template.unique_stat);
    }

    public void SetTruckStat(List<IStat> activeTruckStats, List<IStat> selectTruckStats, int uniqueStat)
    {
        foreach (var slot in Slots)
        {
            var active = activeTruckStats.Find(s => s.GetStatEnum() == slot.stat);
            // The active truck decides: a stat it lacks leaves the slot empty even if the other
            // truck has it.
            if (active == null) { slot.SetEmptyValue(); continue; }
            slot.SetText(active);
            slot.SetValue(active, selectTruckStats.Find(s => s.GetStatEnum() == slot.stat));
            slot.SetUnique(uniqueStat == slot.stat.GetId());
        }
    }

    public void SetEmptyStat() { foreach (var slot in Slots) slot.SetEmptyValue(); }

    protected override void OnEnable() => Observe();

    protected override void OnDisable() => disposables.Disposable = null;

    private void Compare(List<IStat> active, List<IStat> selected, int uniqueStat)
    {
        redraw = () => SetTruckStat(active, selected, uniqueStat);
        redraw();
        // While not running it only draws; OnEnable subscribes later.
        if (IsRunning) Observe();
    }

    /// <summary>Units and language may change while it is open.</summary>
    private void Observe()
    {
        if (redraw == null) return;
        // The removal must name the very delegate that was added, and by then redraw may already
        // hold that of a later comparison.
        var again = redraw;
        Localization.instance.UpdateLanguage.Add(again);
        disposables.Disposable = Disposable.Combine(SettingsData.Scale.Subscribe(_ => again()), Disposable.Create(() => Localization.instance.UpdateLanguage.Remove(again)));
    }

    /// <summary>
    /// An owned truck is judged with its upgrades, any other by its template.
    /// </summary>
    private static List<IStat> StatsOf(TruckTemplate truck) => PlayerTrucksList.GetTruck(truck.id) is { } owned ? StatsOf(owned) : truck.GetStatContainer().GetStats();

    private static List<IStat> StatsOf(PlayerTruckInfo truck)
    {
        // An upgrade may have left the workshop since the last message.
        truck.GetStatContainer().CalculateStats();
        return truck.GetStatContainer().GetStats();
    }
}

public sealed class UITruckCharacteristicSlot : CharacteristicSlot
{
    private const float KilometresPerMile = 1.60934f;

    public Rgba colorUniqueStat = Rgba.White;

    public void SetText(IStat stat) => Write(textName, Localization.GetText(stat.GetName()));

    /// <param name="selectStat">Null: that truck has none of it, which counts as the least.</param>
    public void SetValue(IStat activeStat, IStat? selectStat)
    {
        float now = activeStat.GetValueUI(), then = selectStat?.GetValueUI() ?? activeStat.GetMinValueUI();
        Write(textCount, Rounded(InUnits(now), 1));
        // Taken from the unrounded values. In miles, going from 90 to 100 writes 55.9 and a change
        // of +6.2.
        var change = MathF.Round(InUnits(then - now), 1);
        Write(textDelta, change > 0 ? $"(+{Rounded(change, 1)})" : change < 0 ? $"({Rounded(change, 1)})" : "");
        // The bar runs from the least to the greatest value: with 20 and 120, a value of 70 fills
        // half. It stays in the unconverted unit, so changing units does not move it.
        float least = activeStat.GetMinValueUI(), range = activeStat.GetMaxValueUI() - least;
        float Share(float value) => range > 0 ? (value - least) / range : 0;
        var color = Fill(Share(now), Share(then));
        if (textDelta == null) return;
        textDelta.Color = color;
        // A change that rounds to zero hides the label, though the bar may still be coloured by
        // the exact shares.
        textDelta.Object.SetActive(change != 0);
    }

    /// <summary>What this truck is known for stands out.</summary>
    public void SetUnique(bool isUnique) { if (textName != null) textName.Color = isUnique ? colorUniqueStat : colorNormal; }

    public void SetEmptyValue()
    {
        Write(textName, "");
        Write(textCount, "?");
        Write(textDelta, "");
        SetUnique(false);
        // Two equal shares of zero empty both layers and restore the normal colour.
        Fill(0, 0);
    }

    /// <summary>
    /// Only the speed limiter is converted, and only in miles. Being a plain division, it suits
    /// differences as well as values.
    /// </summary>
    private float InUnits(float value) => stat == StatEnum.speed_limiter && SettingsData.Scale.Value == SettingsData.ScaleOfNotation.MPH ? value / KilometresPerMile : value;
}
