/*
 * Builds the driver's profile window and returns its canvas as the only root object of a scene.
 * The name has two states: a plain label with an edit button, and a hidden editor that lies over
 * them with a field, an accept and a cancel button. All presses go to the window logic, which gets
 * the labels, the level bar and the editor after the build. The controller on the canvas holds the
 * window.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The driver's papers: name, level, and the worth of his garage.</summary>
internal static class ProfileScreen
{
    public const string Scene = "UI_Profile";
    /// <summary>
    /// Width of the well around the level bar. The fill is 4 narrower, 404, and 16 high in a well
    /// of 20, which leaves a rim of 2 on every side.
    /// </summary>
    private const float BarWidth = 408;

    public static SceneObject[] Make()
    {
        // The right inset of 72 is the edit button's 56 and a gap of 16.
        var name = new Text { Name = "Name", Place = Place.Across(0, 56, 168, 72), Style = TypeStyle.Title.Sized(36) };
        var edit = new Button { Name = "Edit", Place = Place.Hung(Edge.TopRight, 0, 0, 56, 56), Icon = "edit" };
        var fill = new Piece { Name = "Fill", Place = Place.At(2, 2, BarWidth - 4, 16), Parts = [new UiImage { Sprite = Skin.Shape("fill-8"), Kind = ImageKind.Sliced, Color = Rgba.Hex("#FFCE66"), LowerColor = Palette.Amber, TakesHits = false }] };
        var level = new Text { Name = "Number", Style = TypeStyle.Title.Sized(40), Color = Palette.Ink, Align = TextAlign.Center };
        // The sum fills the strip and is set to the right, 24 from the edge. The words beside it
        // stop 280 from that edge, so the sum has 256 before it runs into them.
        var worth = new Text { Name = "Worth", Place = Place.Inset(0, 0, 24, 0), Style = TypeStyle.Title.Sized(36), Color = Palette.Money, Align = TextAlign.Right };
        // A new name can have at most 16 characters. The right inset of 136 leaves room for two
        // buttons: accept reaches 64 + 56 = 120, and 16 remain as a gap.
        var field = new TextField { Name = "New name", Place = Place.Across(0, 56, 168, 136), MaxLength = 16, Style = TypeStyle.Heading };
        var accept = new Button { Name = "Accept", Place = Place.Hung(Edge.TopRight, 64, 0, 56, 56), Kind = ButtonKind.Main, Icon = "check" };
        var cancel = new Button { Name = "Cancel", Place = Place.Hung(Edge.TopRight, 0, 0, 56, 56), Icon = "close" };
        // Over the name, while it is being written.
        var editor = new Piece { Name = "Editor", Place = Place.Across(0, 56), Children = [new Piece { Place = Place.Inset(168, -4, 0, -4), Parts = [new UiImage { Color = Palette.Panel.Upper }] }, field, accept, cancel], IsHidden = true };
        // The editor comes after name and edit button in the content, so it covers them when
        // shown. Its backing begins at 168 and leaves the portrait free.
        var frame = new Window(Words.Capitals("profile.title"), 712, 400)
        {
            Name = "Profile",
            Content =
            [
                new Piece { Name = "Portrait", Place = Place.At(0, 0, 144, 144), Plate = "card", Children = [new Icon("driver") { Place = Place.Inset(24), Color = Palette.Sand }] },
                name, edit,
                new Piece { Name = "Level", Place = Place.At(168, 76, 72, 64), Plate = "level", Children = [level] },
                new Text(Words.Key("profile.level")) { Name = "Word", Place = Place.At(256, 76, 240, 28), Color = Palette.Sand },
                new Piece { Name = "Well", Place = Place.At(256, 112, BarWidth, 20), Plate = "well-10", Children = [fill] },
                editor,
                new Piece
                {
                    Name = "Garage", Place = Place.AcrossBottom(0, 88), Plate = "inset",
                    Children = [new Icon("garage") { Place = Place.Hung(Edge.Left, 24, 0, 44, 44) }, new Text(Words.Key("profile.garage")) { Place = Place.Inset(88, 0, 280, 0), Style = TypeStyle.Body.Sized(20), Color = Palette.Sand }, worth],
                },
            ],
        };
        var canvas = new ScreenCanvas { Name = "ProfileScreen", Order = 125, Children = [frame] };
        canvas.Build(null);

        // The bar logic goes on the same object as the fill image, and the window gets it as
        // LevelFillImage.
        var bar = new UIProfileFillImage();
        fill.Object.Add(bar);
        // The player writes this name himself, so formatting is off and its characters are shown
        // as typed instead of being read as markup.
        name.Get<UiLabel>().Rich = false;
        // NameInputObject is the whole editor, so backing, field and both buttons come and go
        // together.
        var window = new UIProfileWindow
        {
            _canvas = canvas.Get<UiCanvas>(), UsernameText = name.Get<UiLabel>(), PlayerLevelText = level.Get<UiLabel>(), GaragePriceText = worth.Get<UiLabel>(), LevelFillImage = bar,
            NameInputObject = editor.Object, NameInputField = field.Get<UiTextField>(),
        };
        frame.Object.Add(window);
        frame.Get<UiButton>("Close").Wired.To(window.BackButtonPressed);
        edit.Get<UiButton>().Wired.To(window.EditNameButtonPressed);
        accept.Get<UiButton>().Wired.To(window.ChangeNameButtonPressed);
        cancel.Get<UiButton>().Wired.To(window.CancelEditNameButtonPressed);
        canvas.Object.Add(new UIProfileController { _uiProfileWindow = window });
        return [canvas.Object];
    }
}
