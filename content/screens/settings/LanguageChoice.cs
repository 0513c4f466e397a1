/*
 * Describes a language key and a sheet with a grid of entries, which the owner puts in its window
 * and builds; nothing here calls Build. The constructor sizes the entries so that their rows fill
 * the sheet. Wire then joins the key, the sheet's scroll component and the Close key. The
 * controller it returns sits on the key, since the sheet starts hidden.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The key with the name of the language, and the sheet with all of them that it lays over the window.</summary>
internal sealed class LanguageChoice
{
    private const float Above = 92, Below = 24, Gap = 8;
    private const int Columns = 4;
    /// <summary>
    /// Rounds up, so a row that is only partly filled counts: 9 languages in 4 columns give 12 / 4
    /// = 3 rows, and 8 give 11 / 4 = 2.
    /// </summary>
    private static readonly int Rows = (LanguageCatalog.All.Length + Columns - 1) / Columns;

    private readonly Text name = new() { Name = "Name", Place = Place.Inset(12, 4, 12, 8), Style = TypeStyle.Button, Align = TextAlign.Center };
    private readonly Button close = new() { Name = "Close", Place = Place.Hung(Edge.TopRight, 24, 16, 56, 56), Icon = "close" };

    /// <param name="height">Of the sheet, which the languages fill.</param>
    public LanguageChoice(Place sheet, float height)
    {
        Key = new Button { Name = "Language", Children = [name] };
        // Rows have one gap fewer than their number, so a gap is added before the division and
        // taken off after it. A height of 492 with 3 rows gives (376 + 8) / 3 - 8 = 120, and 3 ×
        // 120 + 2 × 8 = 376. The width is fixed: four columns with their gaps take 912.
        var size = new Vector2(222, (height - Above - Below + Gap) / Rows - Gap);
        var cell = new Piece
        {
            Name = "Entry", Place = Place.Sized(size.X, size.Y), Parts = [new UiImage { Sprite = Skin.Plate("button-plain") }, new UiButton { Highlighted = Palette.Pointed, PressedColor = new Rgba(1.3f, 1.3f, 1.3f) }],
            Children =
            [
                new Piece { Name = "Chosen", Plate = "option-chosen" },
                new Text { Name = "Name", Place = Place.Inset(8, 6, 8, 4), Style = TypeStyle.Button, Align = TextAlign.Center },
            ],
            Logic = p => [new UiSettingsLanguageButton { _name = p.Get<UiLabel>("Name"), _selection = p.Object.Child("Chosen") }],
        };
        // The sheet's Logic reads the component that the entry's Logic adds, so the Logic of a
        // child has to run before that of its parent.
        Sheet = new Piece
        {
            Name = "Languages", Place = sheet, Plate = "window", IsHidden = true,
            Children =
            [
                new Text(Words.Capitals("label.settings.language")) { Name = "Title", Place = Place.Across(16, 56, 24, 96), Style = TypeStyle.Title }, close,
                new Piece { Name = "List", Place = Place.Inset(24, Above, 24, Below), Parts = [new UiGrid { Columns = Columns, Cell = size, Spacing = new(Gap, Gap) }], Children = [cell] },
            ],
            Logic = _ => [new UiSettingsLanguageScroll { _template = cell.Get<UiSettingsLanguageButton>() }],
        };
    }

    public Button Key { get; }

    /// <summary>The last child of the window, over everything else.</summary>
    public Piece Sheet { get; }

    /// <summary>When both are built.</summary>
    public UiSettingsLanguageController Wire()
    {
        var scroll = Sheet.Object.Get<UiSettingsLanguageScroll>()!;
        close.Get<UiButton>().Wired.To(scroll.Close);
        var controller = new UiSettingsLanguageController { _languageScroll = scroll, _languageButton = Key.Object.Get<UiButton>(), _languageShortText = name.Get<UiLabel>() };
        Key.Object.Add(controller);
        return controller;
    }
}
