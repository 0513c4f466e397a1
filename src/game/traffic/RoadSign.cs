using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Traffic;

/// <summary>A direction board whose texts and symbol stand in the tables, in the player's language. Without a row there it stays as it was made.</summary>
public sealed class RoadSign : Component
{
    private const int NoSymbol = 1;
    private const float Wide = 2.1f, WideBesideSymbol = 1.5f;

    /// <summary>Its place in the world when it was made, as text.</summary>
    public string _id = "";
    public TextRenderer? _bigText, _smallText;
    public SpriteRenderer? _pointerImage;

    /// <summary>Holds both texts: beside the symbol, or in the middle when there is none.</summary>
    public Transform? _textContainer;

    private RoadPointerTemplate? _thisPointer;

    protected override void OnWake()
    {
        _thisPointer = RoadPointerTemplates.Instance.GetPointer(_id);
        if (_thisPointer == null) return;
        Localization.instance.UpdateLanguage.Add(UpdateLanguage);
        UpdateLanguage();
        if (_thisPointer.sign == NoSymbol)
        {
            _pointerImage?.Object.SetActive(false);
            if (_textContainer != null) _textContainer.LocalPosition = _textContainer.LocalPosition with { X = 0 };
        }
        else if (_pointerImage != null) _pointerImage.Sprite = RoadSignTemplates.Instance.GetSign(_thisPointer.sign)?.GetIcon();
    }

    protected override void OnDestroy() => Localization.instance.UpdateLanguage.Remove(UpdateLanguage);

    private void UpdateLanguage()
    {
        Write(_bigText, _thisPointer?.header_text);
        Write(_smallText, _thisPointer?.footer_text);
    }

    /// <summary>A long text becomes smaller, so that it stays on the board.</summary>
    private void Write(TextRenderer? line, string? key)
    {
        if (line == null) return;
        line.Text = Localization.GetText(key);
        line.Room = _thisPointer?.sign == NoSymbol ? Wide : WideBesideSymbol;
    }
}
