/*
 * Shows the language in use on a button and lets the player pick another from a list that the
 * button opens and shuts. A pick closes the list, puts up the loading screen and writes
 * SettingsData.Language after a wait of one unscaled second. The button's label hears of the new
 * language through Localization.instance.UpdateLanguage, not from the list. Label and rows both
 * write names through the static Write, so text and look go together.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;

namespace Haulvane.Game.UI;

/// <summary>The language in use, by its own name; pressed it opens the list of all.</summary>
public sealed class UiSettingsLanguageController : Component
{
    public UiSettingsLanguageScroll? _languageScroll;
    public UiButton? _languageButton;
    public UiLabel? _languageShortText;

    public void SetLanguage() => UiSettingsLanguageScroll.Write(_languageShortText!, SettingsData.Language.Value);

    public void Toggle()
    {
        AudioSoundsController.Instance.PlayClick1();
        _languageScroll!.Show();
    }

    protected override void OnEnable()
    {
        _languageButton!.OnClick(Toggle);
        Localization.instance.UpdateLanguage.Add(SetLanguage);
        // The list starts closed whenever the settings appear. SetLanguage is then called by hand,
        // since a change made while this was disabled wasn't heard.
        _languageScroll!.Close();
        SetLanguage();
    }

    protected override void OnDisable()
    {
        _languageButton!.RemoveClick(Toggle);
        Localization.instance.UpdateLanguage.Remove(SetLanguage);
    }
}

/// <summary>All languages, each in its own script.</summary>
public sealed class UiSettingsLanguageScroll : Component
{
    private const float SwitchSeconds = 1;

    public UiSettingsLanguageButton? _template;
    private UiRows<UiSettingsLanguageButton>? _languageButtons;
    private readonly SerialDisposable _loading = new();

    /// <summary>
    /// Flips the list: called while it is open, it closes it. The marks are set anew on opening, so
    /// they fit a language changed in the meantime.
    /// </summary>
    public void Show()
    {
        Object.SetActive(!Object.ActiveSelf);
        if (Object.ActiveSelf) UpdateSelection(SettingsData.Language.Value);
    }

    public void Close() => Object.SetActive(false);

    public void UpdateSelection(SettingsData.Languages language)
    {
        // The rows' holder is made once, at the first opening. The handler reads row.Language at
        // the press, so a row filled again with another language chooses that one.
        _languageButtons ??= new(_template!, row => row.Get<UiButton>()!.OnClick(() => Choose(row.Language)));
        _languageButtons.Show(LanguageCatalog.All, (row, entry) => row.Fill(entry.Language, entry.Language == language));
    }

    /// <summary>A second choice within the second takes the place of the first.</summary>
    public void Delay(SettingsData.Languages language)
    {
        CanvasLoading.instance.StartLoading("", 1, true);
        CanvasLoading.instance.SetHeader("Applying...");
        // A new timer in the SerialDisposable disposes the one still waiting, so only the last
        // choice is written.
        _loading.Disposable = Clocks.Unscaled.After(SwitchSeconds, () =>
        {
            SettingsData.Language.Value = language;
            CanvasLoading.instance.EndLoading(1, true);
        });
    }

    /// <summary>The name of a language in its own letters.</summary>
    internal static void Write(UiLabel label, SettingsData.Languages language)
    {
        label.Text = LanguageCatalog.Format(LanguageCatalog.Get(language).NativeName, language);
        LanguageCatalog.Apply(label, language);
    }

    protected override void OnFrame() { if (Input.TakePressed(Key.Escape)) Close(); }

    /// <summary>
    /// The timer ends here and not on disable, because Choose closes the list just before starting
    /// it.
    /// </summary>
    protected override void OnDestroy() => _loading.Dispose();

    private void Choose(SettingsData.Languages language)
    {
        // The language in use changes nothing: no click is heard and the list stays open.
        if (language == SettingsData.Language.Value) return;
        AudioSoundsController.Instance.PlayClick1();
        Close();
        Delay(language);
    }
}

public sealed class UiSettingsLanguageButton : Component
{
    public UiLabel? _name;
    public SceneObject? _selection;

    public SettingsData.Languages Language { get; private set; }

    public void Fill(SettingsData.Languages language, bool isChosen)
    {
        Language = language;
        UiSettingsLanguageScroll.Write(_name!, language);
        _selection!.SetActive(isChosen);
    }
}
