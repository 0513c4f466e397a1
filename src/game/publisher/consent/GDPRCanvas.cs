using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;
using Pellmark.Publisher;

namespace TARNOQ.GDPR;

/// <summary>What the player has said about his data, on this device.</summary>
public static class Settings
{
    private const string SelectKey = "GDPR_SETTINGS_FIRST", ConsentKey = "GDPR_SETTINGS_CONSENT";

    /// <summary>He has answered.</summary>
    public static bool ConsentIsSelect { get => Preferences.GetInt(SelectKey) == 1; set => Write(SelectKey, value); }

    /// <summary>He agrees.</summary>
    public static bool Consent { get => ConsentIsSelect && Preferences.GetInt(ConsentKey) == 1; set => Write(ConsentKey, value); }

    private static void Write(string key, bool value)
    {
        Preferences.SetInt(key, value ? 1 : 0);
        Preferences.Save();
    }
}

/// <summary>Asks whether the player's data may be processed. He can always go on; only the look of the key follows his tick.</summary>
public sealed class GDPRCanvas : Component
{
    public SceneObject? imageAccept, btnOkEnable;

    /// <summary>What is switched on and off; the component itself stays awake.</summary>
    public SceneObject? _screen;
    public UiLabel? _textHead;
    private static bool isShow, needShow;
    private static Action? actionAfterClose;

    static GDPRCanvas() => Services.OnReset(() => (isShow, needShow, actionAfterClose) = (false, false, null));

    /// <param name="force">Also when he has answered already.</param>
    /// <param name="calback">Runs when the screen is left, or at once when there is nothing to ask.</param>
    public void Show(bool force, Action? calback)
    {
        if (isShow) return;
        (actionAfterClose, needShow) = (calback, !Settings.ConsentIsSelect);
        if (!force && !needShow) { ClickBtnOk(); return; }
        isShow = true;
        _screen!.SetActive(true);
        PellmarkStartupIntro.MarkReady();
        ShowAnswer();
        _textHead!.Text = Localization.Join($"{Text(1)} {Text(2)} {Text(3)} \n{Text(4)}");

        static string Text(int part) => Localization.GetText("gdpr.head_" + part);
    }

    public void ClickBtnAccept()
    {
        var agrees = !Settings.Consent;
        Settings.ConsentIsSelect = true;
        Settings.Consent = agrees;
        ShowAnswer();
    }

    public void ClickBtnOk()
    {
        isShow = false;
        _screen!.SetActive(false);
        var after = actionAfterClose;
        actionAfterClose = null;
        after?.Invoke();
    }

    public void OpenHref() => OpenPolicy();

    /// <summary>The studio's page, when the build names one.</summary>
    public static void OpenPolicy()
    {
        if (!Platform.OpenLink(BuildSettings.Get.PrivacyPolicyURL)) UISystemMessage.instance.ShowInTheDevelopment(Localization.GetText("label.settings.privacy"));
    }

    protected override void OnFrame() { if (isShow && Input.TakePressed(Key.Escape)) ClickBtnOk(); }

    protected override void OnDestroy() { if (isShow) (isShow, actionAfterClose) = (false, null); }

    private void ShowAnswer()
    {
        imageAccept!.SetActive(Settings.Consent);
        btnOkEnable!.SetActive(Settings.Consent);
    }
}

/// <summary>Any link in the text leads to the policy.</summary>
public sealed class OpenUrlRichText : Component
{
    public GDPRCanvas? _GDPR;

    protected override void OnWake()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Click += e => { if (Get<UiLabel>()?.LinkAt(e.Position) is { Length: > 0 }) _GDPR!.OpenHref(); };
    }
}
