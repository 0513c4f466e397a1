using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>A label of either kind.</summary>
public interface TextAdapter
{
    void SetText(string text);
    string GetText();
    UiRect GetRectTransform();

    /// <summary>Gives the label a font that can write the player's language.</summary>
    void ApplyLanguage();
}

/// <summary>A label that shows its text as it stands.</summary>
public class TextTextAdapter(UiLabel _text) : TextAdapter
{
    public void SetText(string text) => _text.Text = text;
    public string GetText() => _text.Text;
    public UiRect GetRectTransform() => _text.Rect;
    public void ApplyLanguage() => LanguageCatalog.Apply(_text);
}

/// <summary>A label that reads tags.</summary>
public sealed class RichTextAdapter(UiLabel _text) : TextTextAdapter(_text);
