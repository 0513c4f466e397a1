/*
 * Shows a trailer's stats at one level, or at two levels side by side. SetTrailer chooses the two
 * rows and finds each slot's stat in both, then calls the slot's SetValue with one or two stats.
 * The slot writes texts from the UI values, while the bar gets plain values divided by the maximum
 * and passed to the shared Fill.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Garage;

/// <summary>What the next level of a trailer would bring, or what the last one has brought.</summary>
public sealed class UITrailerCharacteristic : Component
{
    public UiLabel? textName;
    public UITrailerCharacteristicSlot[] Slots = [];

    /// <param name="showDelta">With <paramref name="prevLevel"/>: the level before against the present one.</param>
    public void SetTrailer(TrailerTemplate trailer, bool showDelta, bool prevLevel)
    {
        if (textName != null) textName.Text = Localization.GetText(trailer.title);
        // Null when the player does not own the trailer.
        var owned = PlayerTrailerList.GetTrailer(trailer.id)?.Level.Value;
        // For an owned trailer at level 3, this compares 3 with 4, or 2 with 3 when both flags are
        // set.
        var level = (owned ?? trailer.GetMinLevel()) - (showDelta && prevLevel ? 1 : 0);
        var current = trailer.GetLevel(level);
        // A trailer not yet owned is compared with itself. At the top level there is no further
        // row, so the current one stands in and the slots show a single value.
        var next = trailer.GetLevel(owned == null ? level : level + 1) ?? current;
        foreach (var slot in Slots)
        {
            IStat? Of(TrailerLevel? row) => row?.GetStatContainer().GetStats().Find(s => s.GetStatEnum() == slot.stat);
            var (now, then) = (Of(current), Of(next));
            // A stat that neither level has hides its slot; one found in only one of them is shown
            // alone.
            slot.Object.SetActive(now != null || then != null);
            if (now != null && then != null && current != next) slot.SetValue(slot.stat, now, then, showDelta);
            else if ((now ?? then) is { } only) slot.SetValue(slot.stat, only);
        }
    }
}

public sealed class UITrailerCharacteristicSlot : CharacteristicSlot
{
    private const float Tonne = 1000;

    /// <summary>The value after the change.</summary>
    public UiLabel? textCountNew;

    /// <summary>Holds the bar.</summary>
    public SceneObject? slider;

    public void SetText(string text) => Write(textName, text);

    public void SetText(StatEnum stat) => SetText(Localization.GetText($"truck_stats.{stat.GetId()}.stat_name"));

    public void SetValue(StatEnum stat, IStat currentValue)
    {
        SetText(stat);
        SetCount(stat, currentValue.GetValueUI());
        var (most, value) = (currentValue.GetMaxValue(), currentValue.GetValue());
        // A single value of 6 out of 10 goes in as 0 and 6, which draws the bar in the positive
        // colour up to 0.6. At the maximum both numbers are equal, so the full bar has the normal
        // colour.
        ShowBar(most, value == most ? most : 0, value);
    }

    public void SetValue(StatEnum stat, IStat currentValue, IStat nextValue, bool showDelta)
    {
        SetText(stat);
        SetCount(stat, currentValue.GetValueUI(), nextValue.GetValueUI(), showDelta);
        // Without the delta the bar gets the same value twice and shows no change, though
        // textCountNew still tells the next value.
        ShowBar(currentValue.GetMaxValue(), currentValue.GetValue(), showDelta ? nextValue.GetValue() : currentValue.GetValue());
    }

    public void SetCount(StatEnum stat, float currentValue)
    {
        // With a separate label for the new value, the old one gets dashes, as there is nothing to
        // compare.
        Write(textCount, textCountNew == null ? ConvertValue(stat, currentValue) : "--");
        Write(textCountNew, ConvertValue(stat, currentValue));
        textDelta?.Object.SetActive(false);
    }

    public void SetCount(StatEnum stat, float currentValue, float nextValue, bool showDelta)
    {
        Write(textCount, ConvertValue(stat, currentValue));
        Write(textCountNew, ConvertValue(stat, nextValue));
        if (textDelta == null) return;
        textDelta.Object.SetActive(showDelta);
        var change = nextValue - currentValue;
        // The sign is written apart because ConvertValue gets the absolute change. A capacity
        // going from 20000 to 22500 gives "(+2.5T)".
        textDelta.Text = change == 0 ? "" : $"({(change > 0 ? '+' : '-')}{ConvertValue(stat, MathF.Abs(change))})";
        textDelta.Color = change > 0 ? colorPositive : colorNegative;
    }

    /// <summary>
    /// A maximum of zero or less empties the bar instead of dividing by it.
    /// </summary>
    public void SetFill(float maxValue, float currentValue, float nextValue) => Fill(maxValue > 0 ? currentValue / maxValue : 0, maxValue > 0 ? nextValue / maxValue : 0);

    /// <summary>What a trailer carries is kept in kilograms and told in tonnes.</summary>
    public static string ConvertValue(StatEnum stat, float value) => stat == StatEnum.Capacity ? Rounded(value / Tonne, 2) + "T" : Rounded(value, 2);

    private void ShowBar(float most, float now, float then)
    {
        if (slider == null) return;
        slider.SetActive(true);
        SetFill(most, now, then);
    }
}
