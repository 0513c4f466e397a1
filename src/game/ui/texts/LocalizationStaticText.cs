using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>Turns the key that stands on a label into the text of the player's language, and follows the language.</summary>
public class LocalizationStaticText : Component
{
    public bool IsUpperCase;

    /// <summary>What stood on the label at first.</summary>
    public string key = "";

    protected TextAdapter? _thisText;
    private bool _isInitialize;

    public virtual void Initialize()
    {
        if (_isInitialize || Get<UiLabel>() is not { } label) return;
        _isInitialize = true;
        _thisText = label.Rich ? new RichTextAdapter(label) : new TextTextAdapter(label);
        // The copy of a label in use brings its key along; what it shows is translated already.
        if (key.Length == 0) key = _thisText.GetText();
    }

    public virtual void UpdateLanguage()
    {
        _thisText?.ApplyLanguage();
        _thisText?.SetText(Localization.GetText(key, IsUpperCase, ""));
    }

    protected override void OnWake() => Initialize();

    protected override void OnEnable()
    {
        Localization.instance.UpdateLanguage.Add(UpdateLanguage);
        UpdateLanguage();
    }

    protected override void OnDisable()
    {
        Localization.instance.UpdateLanguage.Remove(UpdateLanguage);
        _thisText?.SetText(key);
    }
}

/// <summary>For containers that are as wide as their text: they follow at once.</summary>
public sealed class LocalizationStaticTextWithRebuild : LocalizationStaticText
{
    public UiFit? _contentSizeFitter;

    public override void UpdateLanguage()
    {
        base.UpdateLanguage();
        if (_contentSizeFitter != null) _contentSizeFitter.Width = FitKind.Preferred;
        UiLayout.Now();
    }
}
