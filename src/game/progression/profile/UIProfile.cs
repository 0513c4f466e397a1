/*
 * Shows the level in the top bar and opens the profile window. Enabling draws the present state at
 * once and then watches the experience, whose changes go through LevelProgressTween; disabling
 * drops the watch and stops the tween.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Progression;

/// <summary>The player's level in the top bar. A press opens his profile.</summary>
public sealed class UIProfile : Component
{
    private const string ProfileScene = "UI_Profile";

    public UiLabel? _textPlayerLevel;
    public UiImage? _imgLevelProgress;
    private readonly SerialDisposable _disposables = new();
    [NotScene] private LevelProgressTween? progress;

    [AtStart(StartPhase.First)]
    private static void OfferProfile() => UIHooks.OpenProfile = Open;

    public void Initialize()
    {
        ShowPlayerLevel();
        // R3 hands over the current value on subscribing, and Update then finds nothing new. The
        // serial disposable drops the former watch, so a repeated Initialize leaves only one.
        _disposables.Disposable = Observable.EveryValueChanged(this, static _ => Profile.Experience.Value).Subscribe(_ => UpdatePlayerLevel());
    }

    /// <summary>
    /// Creates the tween on first use, so it has to run before UpdatePlayerLevel.
    /// </summary>
    public void ShowPlayerLevel() => (progress ??= new(_textPlayerLevel!, share => _imgLevelProgress!.Fill = share)).Show();

    public void UpdatePlayerLevel() => progress!.Update();

    public void Click()
    {
        AudioSoundsController.Instance.PlayClick1("profile");
        Open();
    }

    protected override void OnEnable() => Initialize();

    protected override void OnDisable()
    {
        _disposables.Disposable = null;
        progress?.Stop();
    }

    private static void Open()
    {
        if (Objects.Find<UIProfileWindow>(true) is not { } window) SceneLoader.instance.LoadScene(ProfileScene, LoadMode.Additive);
        else if (!window.IsShown) window.Show();
    }
}
