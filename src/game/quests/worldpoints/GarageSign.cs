/*
 * Shows on a garage's board either the player's firm or the text for a garage that is not his.
 * OnStart finds the garage by the sign's ID, and UpdateGargeSign then runs at once, on each change
 * of that garage and on each change of language. Set writes the texts and switches the materials.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>The board of a garage bears the player's firm as soon as it is his.</summary>
public sealed class GarageSign : Component
{
    public enum GarageSignState { None = 0, Default = 1, Buy = 2 }

    private const string _playerFirmName = "HAULVANE";

    /// <summary>Garages name it.</summary>
    public int ID;
    public TextRenderer? _text1, _text2;
    public SceneObject? _defaultMaterials, _buyMaterials;

    private GarageSignState _state;
    [NotScene] private GaragePointTemplate? _currentGarageTemplate;

    public void UpdateGargeSign()
    {
        var isOwned = PlayerGarage.HasGarage(_currentGarageTemplate!);
        Set(isOwned ? GarageSignState.Default : GarageSignState.Buy, isOwned ? _playerFirmName : Localization.GetText("point.garage.firmname"));
    }

    protected override void OnStart()
    {
        _currentGarageTemplate = PlayerGarage.GetTemplateBySignID(ID);
        // A sign without a garage stops here and keeps its look; UpdateGargeSign needs the
        // template.
        if (_currentGarageTemplate == null) { Log.Temp($"------ Для указателя с ID {ID} нет гаража!"); return; }
        UpdateGargeSign();
        PlayerGarage.UpdateGarages.Where(id => id == _currentGarageTemplate.id).Subscribe(_ => UpdateGargeSign()).AddTo(this);
        Localization.instance.UpdateLanguage.Add(UpdateGargeSign);
    }

    protected override void OnDestroy() => Localization.instance.UpdateLanguage.Remove(UpdateGargeSign);

    private void Set(GarageSignState state, string text)
    {
        // Texts are written even when the state stays the same, because a new language changes the
        // words alone.
        foreach (var label in new[] { _text1, _text2 }) if (label != null) label.Text = text;
        // _state begins as None, which UpdateGargeSign never passes, so the first call does switch
        // the materials.
        if (_state == state) return;
        _state = state;
        _defaultMaterials?.SetActive(state == GarageSignState.Default);
        _buyMaterials?.SetActive(state == GarageSignState.Buy);
    }
}
