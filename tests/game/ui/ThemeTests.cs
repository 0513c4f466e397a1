using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

public class ThemeTests : UITest
{
    public ThemeTests() => Folders.Packaged = TestScreens.Packed;

    [Theory]
    [InlineData(Edge.BottomRight, 1920, 1080, 1256 * 1.5f, 308 * 1.5f)]
    [InlineData(Edge.BottomRight, 1280, 960, 1256, 308)]
    [InlineData(Edge.TopLeft, 1280, 960, 1256, 548)]
    [InlineData(Edge.Top, 1600, 720, 1416, 308)]
    public void Places_of_the_reference_screen_keep_to_their_edge(Edge edge, int width, int height, float right, float top)
    {
        Screen.Pretend(width, height);
        var piece = new Piece { Place = Place.OnScreen(904, 412, 352, 80, edge) };
        Show(piece);
        UiLayout.Now();
        var corner = piece.Get<UiRect>().WorldCorners()[2];
        Assert.Equal((right, top), (corner.X, corner.Y));
    }

    [Fact]
    public void A_button_lights_up_sinks_and_fades()
    {
        var clicks = 0;
        var button = new Button("TAKE") { Kind = ButtonKind.Main, Place = Place.At(100, 100, 200, 48), Clicked = () => clicks++ };
        Show(button);
        Loop.Step();
        var (face, caption) = (button.Object.Get<UiImage>()!, button.Get<UiLabel>());
        var (plain, height) = (face.Sprite, caption.Transform.Position.Y);
        // Just outside the drawn edge: small keys reach further for the hand.
        Press(200, 98);
        Assert.NotEqual(plain, face.Sprite);
        Assert.Equal(height - 3, caption.Transform.Position.Y, 2);
        Release();
        Assert.Equal((1, plain, 1.15f), (clicks, face.Sprite, face.Color.R));

        button.Get<ButtonLook>().IsBlocked = true;
        Press(200, 120);
        Assert.Equal(0.55f, button.Get<UiGroup>().Opacity);
        Release();
        Assert.Equal(2, clicks);
        button.Get<UiButton>().Interactable = false;
        Press(200, 120);
        Release();
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_cloned_layout_works_by_itself()
    {
        var changes = new List<int>();
        var tabs = new Tabs { Name = "Tabs", Place = Place.At(0, 0, 400, 56), Items = [("ONE", "truck"), ("TWO", null)] };
        var canvas = Show(tabs);
        var copy = Objects.Clone(tabs.Object, canvas.Transform);
        tabs.Object.SetActive(false);
        var choice = copy.Get<Choice>()!;
        choice.Changed += changes.Add;
        Loop.Step();
        Press(300, 28);
        Release();
        Press(300, 28);
        Release();
        Assert.Equal([1], changes);
        Assert.Equal((1, 0), (choice.Chosen, tabs.Get<Choice>().Chosen));
        Assert.Equal([Palette.Sand, Palette.Sand, Palette.Ink], copy.AllInChildren<UiGraphic>(true).Where(g => g.Name is "Icon" or "Caption").Select(g => g.Color));
    }
}
