using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>A text in the world that is designed as its key and shown in the player's language.</summary>
public sealed class LocalizationStatic3DText : Component
{
    public string key = "";
    public TextRenderer? thisText;

    protected override void OnStart()
    {
        thisText ??= Get<TextRenderer>();
        key = thisText?.Text ?? "";
        Localization.instance.UpdateLanguage.Add(UpdateLanguage);
        UpdateLanguage();
    }

    protected override void OnDestroy() => Localization.instance.UpdateLanguage.Remove(UpdateLanguage);

    private void UpdateLanguage()
    {
        if (thisText != null) thisText.Text = Localization.GetText(key);
    }
}
