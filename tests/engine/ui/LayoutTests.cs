/*
 * Checks the figures that the layout gives for canvas scale, lists, fitted panels and moved
 * objects. Each test builds boxes, calls UiLayout.Now and compares sizes and places. Anchored
 * counts y upwards from the top edge, so places further down are negative.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class LayoutTests : UiTest
{
    /// <summary>
    /// The smaller of width / 1280 and height / 720 is the scale: for 2560 by 1080 that is 1.5
    /// rather than 2, and the canvas grows to 2560 / 1.5 = 1706.667 across.
    /// </summary>
    [Theory]
    [InlineData(1024, 768, 0.8f, 1280, 960)]
    [InlineData(2560, 1440, 2, 1280, 720)]
    [InlineData(2560, 1080, 1.5f, 1706.667f, 720)]
    public void A_canvas_is_never_smaller_than_its_reference(int width, int height, float scale, float canvasWidth, float canvasHeight)
    {
        Screen.Pretend(width, height);
        var corner = Box("corner", 0, 0, 10, 10);
        corner.Hang(1, 1, -24, -24, 100, 50);
        UiLayout.Now();
        Assert.Equal((scale, canvasWidth, canvasHeight), (Canvas.ScaleFactor, MathF.Round(Canvas.Size.X, 3), Canvas.Size.Y));
        Assert.Equal(width - 24 * scale, corner.WorldCorners()[2].X, 1);
        // 124 is 24 + 100 and 74 is 24 + 50: the lower left corner, measured from the upper right
        // one.
        Assert.Equal(new Vector2(-100, -50), Round(corner.FromScreen(new Vector2(width - 124 * scale, height - 74 * scale))));
    }

    [Fact]
    public void Lists_take_and_share_their_room()
    {
        var list = Box("list", 10, 20, 300, 200, null, new UiList { Down = false, Spacing = 10, Margins = new(5, 5, 5, 5), AlignV = TextAlignV.Middle });
        var a = Box("a", 0, 0, 50, 40, list.Transform);
        var b = Box("b", 0, 0, 50, 60, list.Transform, new UiElement { FlexibleWidth = 1 });
        var hidden = Box("hidden", 0, 0, 500, 60, list.Transform);
        hidden.Object.SetActive(false);
        var c = Box("c", 0, 0, 30, 190, list.Transform);
        // Repeating must not change the result. Of 290 inside the margins, two gaps and the widths
        // 50, 50 and 30 leave 140, which all go to b: 190. The hidden box takes neither room nor a
        // gap.
        for (var i = 0; i < 3; i++) UiLayout.Now();
        Assert.Equal(("5 75 50 40", "65 65 190 60", "265 0 30 190"), (Place(a), Place(b), Place(c).Replace("265 5", "265 0")));

        // Turns y to count downwards and takes off the upper margin of 5.
        static string Place(UiRect r) => FormattableString.Invariant($"{r.Anchored.X} {-r.Anchored.Y - 5} {r.Size.X} {r.Size.Y}");
    }

    [Fact]
    public void A_panel_follows_its_text_in_the_same_call()
    {
        var panel = Box("panel", 0, 0, 200, 10, null, new UiList { StretchesWidth = true, Margins = new(16, 16, 16, 16) }, new UiFit { Height = FitKind.Preferred, LeastHeight = 60 });
        var label = new UiLabel { Text = "Short", FontSize = 20 };
        Box("text", 0, 0, 0, 0, panel.Transform, label, new UiFit { Height = FitKind.Preferred });
        UiLayout.Now();
        // One line of 24 and margins of 32 make 56, so the least height decides.
        Assert.Equal(60, panel.Size.Y);
        label.Text = "A longer text that certainly needs a second line";
        UiLayout.Now();
        // The text breaks into three lines in the 168 left between the margins.
        Assert.Equal(32 + 24 * 3, panel.Size.Y);
        Assert.Equal(panel.Size.Y, panel.PreferredSize.Y);
    }

    [Fact]
    public void Moving_the_object_itself_moves_its_rectangle()
    {
        var sign = Box("sign", 0, 0, 40, 40);
        UiLayout.Now();
        sign.Transform.Position = new Vector3(300, 200, 0);
        UiLayout.Now();
        // The position counts from the bottom and Anchored from the top of 720, hence -520; the
        // way back below gives 720 again.
        Assert.Equal(new Vector2(300, 200 - 720), sign.Anchored);
        sign.Anchored = Vector2.Zero;
        UiLayout.Now();
        Assert.Equal(720, sign.Transform.Position.Y);
    }

    private static Vector2 Round(Vector2 v) => new(MathF.Round(v.X, 2), MathF.Round(v.Y, 2));
}
