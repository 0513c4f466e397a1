/*
 * Checks how label text is read, broken into lines, fitted to a box, hit by a point and painted.
 * The tag tests call RichText.Read directly, and the line test asks a label that hangs on no
 * canvas. Fitting and links depend on the box, so those tests run UiLayout.Now before they read a
 * result.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class TextTests : UiTest
{
    /// <summary>
    /// A bracket is dropped only as part of a known tag with a readable value: size=big stays as
    /// written, yet its closing tag goes. A closing tag that matches nothing vanishes too.
    /// </summary>
    [Theory]
    [InlineData("<color=#FF0000><1 min</color> left", "<1 min left")]
    [InlineData("a<b, <b>c</b> and <unknown>", "a<b, c and <unknown>")]
    [InlineData("<#FF000080>short</color></b>", "short")]
    [InlineData("<size=big>x</size>", "<size=big>x")]
    [InlineData("5 < 6 > 4", "5 < 6 > 4")]
    public void Only_known_tags_are_read(string text, string shown) => Assert.Equal(shown, RichText.Read(text, true).Plain);

    [Fact]
    public void Tags_nest_and_close_apart()
    {
        var styles = RichText.Read("a<b>b<#FF0000>c</b>d</color>e", true).Styles;
        // Closing bold leaves red on, so d, at 3 in the plain text, is red but not bold.
        Assert.Equal(["False  0", "True  1", "True red 2", "False red 3", "False  4"],
            styles.Select(s => $"{s.Style.IsBold} {(s.Style.Color == new Rgba(1, 0, 0) ? "red" : "")} {s.Start}"));
        // Escape puts a zero-width space behind the bracket, so no tag is recognised and the name
        // shows as typed.
        Assert.Equal("<\u200bb>Ann", RichText.Read(UiLabel.Escape("<b>Ann"), true).Plain);
    }

    /// <summary>
    /// At size 20 a full-width character takes about 20, so three fit into 70 and a fourth would
    /// not. The no-break space holds minutes and seconds together. The Arabic row is in visual
    /// order, so its first line comes from the end of the string.
    /// </summary>
    [Theory]
    [InlineData("one two three", 70, new[] { "one two", "three" })]
    [InlineData("one two\nthree", 500, new[] { "one two", "three" })]
    [InlineData("Donaudampfschiff", 60, new[] { "Donau", "dampfs", "chiff" })]
    [InlineData("配送完了、報酬", 70, new[] { "配送完", "了、報", "酬" })]
    [InlineData("滑雪酒店 7分\u00A019秒", 110, new[] { "滑雪酒店", "7分\u00A019秒" })]
    [InlineData("\uFE94\uFEE8\uFEA3 \uFE8E\uFEB7 \uFEDF\uFE8D", 40, new[] { "\uFE8E\uFEB7 \uFEDF\uFE8D", "\uFE94\uFEE8\uFEA3" })]
    public void Lines_break_where_readers_expect_it(string text, float width, string[] lines)
    {
        var label = new UiLabel { Text = text, FontSize = 20 };
        var shaped = label.Lines.Shaped(label);
        var found = label.Lines.Block(label, width, 20).Lines.Select(l => string.Concat(shaped.Glyphs.Skip(l.First).Take(l.Count).Select(g => shaped.Plain[g.Character])));
        Assert.Equal(lines, found);
    }

    [Fact]
    public void Best_fit_shrinks_no_further_than_allowed()
    {
        // Without wrapping only a smaller size helps. At a width of 20 the size stops at 16,
        // although the word is still too wide.
        var label = new UiLabel { Text = "Rechtsabbiegegebot", FontSize = 24, BestFitMin = 16, Wraps = false };
        var rect = Box("label", 0, 0, 500, 30, null, label);
        UiLayout.Now();
        Assert.Equal(24, label.FittedSize);
        rect.SizeDelta.X = 150;
        UiLayout.Now();
        Assert.InRange(label.FittedSize, 17, 23);
        rect.SizeDelta.X = 20;
        UiLayout.Now();
        Assert.Equal(16, label.FittedSize);
    }

    [Fact]
    public void Links_are_found_under_a_point()
    {
        // Screen y counts upwards, so the box lies between 580 and 620. At x = 300 the point is
        // inside the box but past the text.
        var label = new UiLabel { Text = "See <link=\"https://example.org\">our page</link>", FontSize = 20 };
        Box("label", 100, 100, 300, 40, null, label);
        UiLayout.Now();
        Assert.Null(label.LinkAt(new Vector2(110, 600)));
        Assert.Equal("https://example.org", label.LinkAt(new Vector2(160, 600)));
        Assert.Null(label.LinkAt(new Vector2(300, 600)));
    }

    [Theory]
    [InlineData("arabic", "\uFE94\uFEE8\uFEA3\uFE8E\uFEB8\uFEDF\uFE8D 2024 \uFEB2\uFE92\uFEF3")]
    [InlineData("hindi", "ट्रक की मरम्मत पूर्ण हुई, किराया मिला")]
    [InlineData("thai", "ส่งสินค้าถึงที่หมายแล้ว น้ำมันเหลือน้อย")]
    public void Scripts_equal_stored_pictures(string name, string text)
    {
        Screen.Pretend(400, 100);
        (Canvas.Scaling, Canvas.Reference) = (CanvasScaling.Fixed, new Vector2(400, 100));
        Box("small", 8, 8, 390, 30, null, new UiLabel { Text = text, FontSize = 20 });
        Box("large", 8, 40, 390, 50, null, new UiLabel { Text = text, FontSize = 32, Wraps = false });
        var picture = PaintedPicture.Take();
        var stored = Path.Combine(AppContext.BaseDirectory, "ui", "pictures", name + ".png");
        // A missing stored picture counts as wholly different, so the test fails and leaves the
        // drawn one in the temp folder.
        var (_, different) = File.Exists(stored) ? picture.Compare(File.ReadAllBytes(stored)) : (255, int.MaxValue);
        if (different <= 20) return;
        var seen = Path.Combine(Path.GetTempPath(), $"haulvane-{name}.png");
        File.WriteAllBytes(seen, picture.Png());
        Assert.Fail($"{different} pixels differ from the stored picture. What was drawn: {seen}");
    }
}
