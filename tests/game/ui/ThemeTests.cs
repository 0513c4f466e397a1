/*
 * Tests the themed interface pieces: placement, buttons, tabs, dropdowns, text fields, pages and
 * lists. A typical test describes a Piece, builds it with Show, steps the loop or forces a layout,
 * and sends synthetic presses before it reads the built objects. Press counts from the upper left
 * corner, whereas WorldCorners counts from the lower left, so expected heights are often 720 minus
 * a distance. Several tests clone a built layout to prove that the copy reacts by itself and
 * leaves the source alone.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

public class ThemeTests : UITest
{
    /// <summary>
    /// Runs after the base constructor, whose Folders.Reset would come too late if it followed this
    /// assignment.
    /// </summary>
    public ThemeTests() => Folders.Packaged = TestScreens.Packed;

    /// <summary>
    /// The piece ends at 904 + 352 = 1256 from the left, and its top lies 720 - 412 = 308 above the
    /// bottom. The scale is the smaller of width / 1280 and height / 720, so 1920 by 1080 gives
    /// 1.5. At 1280 by 960 the top edge keeps its distance: 960 - 412 = 548. At 1600 by 720 the
    /// centre moves by 160, which gives 1416.
    /// </summary>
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
        // Corner 2 is the upper right one; corner 0, used further down, is the lower left.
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
        // The pointer still rests on the button after the release, so the face stays brightened at
        // 1.15 although the sprite is back.
        Assert.Equal((1, plain, 1.15f), (clicks, face.Sprite, face.Color.R));

        // IsBlocked changes the look, but the click still arrives and the count goes to 2.
        // Interactable is what stops clicks, so the count stays there afterwards.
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
        // Copy and source share one place on the canvas, so the source is hidden to leave the
        // press to the copy.
        tabs.Object.SetActive(false);
        var choice = copy.Get<Choice>()!;
        choice.Changed += changes.Add;
        Loop.Step();
        Press(300, 28);
        Release();
        // The second press hits the tab that is already chosen and must not raise Changed again.
        Press(300, 28);
        Release();
        Assert.Equal([1], changes);
        Assert.Equal((1, 0), (choice.Chosen, tabs.Get<Choice>().Chosen));
        // Three graphics for two tabs: the second has no icon. Its caption carries the ink of the
        // chosen tab.
        Assert.Equal([Palette.Sand, Palette.Sand, Palette.Ink], copy.AllInChildren<UiGraphic>(true).Where(g => g.Name is "Icon" or "Caption").Select(g => g.Color));
    }

    [Fact]
    public void A_long_caption_shrinks_and_leaves_icon_and_price_their_place()
    {
        // A single long word cannot wrap, so next to the price it has to shrink. The currency icon
        // and the amount must keep their sizes of 26 and 20.
        var key = new PriceButton("GESCHWINDIGKEIT") { Place = Place.At(0, 0, 230, 56) };
        Show(key);
        key.Get<UIButtonCurrency>().Set(Price.Hard(1200));
        UiLayout.Now();
        Assert.Empty(LabelRules.Check(key.Object));
        Assert.InRange(key.Get<UiLabel>("Caption").FittedSize, 16, 19);
        Assert.Equal((26, 20), (key.Get<UiRect>("Currency").Size.X, key.Get<UiLabel>("Amount").FittedSize));
        Assert.True(key.Get<UiRect>("Content").WorldCorners()[0].X >= 0 && key.Get<UiRect>("Amount").WorldCorners()[2].X <= 262);
    }

    [Fact]
    public void A_dropdown_in_a_scrolled_list_opens_whole_and_follows_its_options()
    {
        var dropdown = new Dropdown("One", "Two") { Name = "Choice", Place = Place.Sized(0, 56) };
        Show(new Scroller { Place = Place.AcrossBottom(20, 100), Rows = [dropdown, new Piece { Name = "More", Place = Place.Sized(0, 400) }] });
        Loop.Step();
        // The scroller covers 600 to 700 counted from the top, and the field fills its first 56
        // units, so 630 hits the field.
        Press(640, 630);
        Release();
        var list = dropdown.Get<UiDropdown>();
        Assert.True(list.IsOpen);
        // Added while the list is open, so the rows on display have to follow the options.
        list.Options.Add("Three");
        Loop.Step();
        Loop.Step();
        var rows = list.List!.AllInChildren<UiLabel>().ToArray();
        Assert.Equal(["One", "Two", "Three"], rows.Select(r => r.Text));
        Assert.All(rows, r => Assert.InRange(r.Rect.WorldCorners()[0].Y, 0, 720 - 24));
        // The list above the field lies outside of the scrolled view.
        var third = 720 - rows[2].Rect.WorldCorners()[0].Y - 10;
        Assert.True(third < 590);
        Press(640, third);
        Release();
        Assert.Equal((2, "Three", false), (list.Value, dropdown.Get<UiLabel>("Caption").Text, list.IsOpen));
    }

    [Fact]
    public void A_text_field_keeps_long_text_inside_and_lets_in_what_it_should()
    {
        var field = new TextField("Name") { Name = "Field", Place = Place.At(0, 0, 200, 56), Filter = TextFilter.LatinAndDigits, MaxLength = 60 };
        Show(field);
        Loop.Step();
        var (hint, text) = (field.Get<UiLabel>("Hint"), field.Get<UiLabel>("Text"));
        Assert.True(hint.Object.Active);
        Press(190, 28);
        Release();
        // The filter drops the underscore, the space and the accented letter, which leaves "Anna9"
        // with 5 characters. MaxLength 60 then has room for 55 of the 80 x's.
        SyntheticInput.Type("Anna_9 \u00e9" + new string('x', 80));
        Run(0.1f);
        Assert.Equal("Anna9" + new string('x', 55), text.Text);
        Assert.False(hint.Object.Active);
        var caret = text.Object.Child("Caret")!.Get<UiRect>()!.WorldCorners()[2].X;
        // The text is wider than the field, so it must scroll to keep the caret inside the 200
        // units. Home brings the start back into view.
        Assert.InRange(caret, 100, 200);
        SyntheticInput.Down(Key.Home);
        Run(0.1f);
        Assert.InRange(text.Object.Child("Caret")!.Get<UiRect>()!.WorldCorners()[0].X, 0, 100);
    }

    [Fact]
    public void Pages_of_a_copied_screen_turn_by_themselves()
    {
        var pages = new Pages(new Tabs { Place = Place.Across(0, 56), Items = [("ONE", null), ("TWO", null)] })
        {
            Place = Place.At(0, 0, 400, 300), Items = [new Piece { Name = "First" }, new Piece { Name = "Second" }],
        };
        var canvas = Show(pages);
        // The copy lies exactly over the source and takes the press at 300, in the right half
        // where the second tab is. The source must stay on its first page.
        var copy = Objects.Clone(pages.Object, canvas.Transform);
        Loop.Step();
        Press(300, 28);
        Release();
        Assert.Equal((false, true), (copy.Child("First")!.Active, copy.Child("Second")!.Active));
        Assert.Equal((true, false), (pages.Object.Child("First")!.Active, pages.Object.Child("Second")!.Active));
    }

    [Fact]
    public void A_list_that_is_shown_again_keeps_its_rows_and_what_stands_behind_them()
    {
        var (row, last) = (new Text("row") { Name = "Row", Place = Place.Sized(100, 20) }, new Piece { Name = "Add", Place = Place.Sized(100, 20) });
        Show(new Column { Children = [row, last] });
        var made = 0;
        var rows = new UiRows<UiLabel>(row.Get<UiLabel>(), _ => made++);
        // The largest count is 4, so four rows are made in all and smaller counts reuse them. At
        // the end two rows and the "Add" piece are active, which makes 3.
        foreach (var count in new[] { 3, 1, 4, 2 }) rows.Show(Enumerable.Range(1, count), (label, number) => label.Text = "row " + number);
        Assert.Equal((4, "row 1 row 2"), (made, string.Join(' ', rows.Shown.Select(r => r.Text))));
        Assert.Equal(last.Object.Transform, last.Object.Transform.Parent!.Children[^1]);
        Assert.Equal(3, last.Object.Transform.Parent.Children.Count(c => c.Object.Active));
    }

    [Fact]
    public void Rows_out_of_sight_cost_next_to_nothing()
    {
        static Piece Row(int i) => new ListSlot
        {
            Name = "Row " + i, Place = Place.Sized(0, 60),
            Children = [new Icon("truck") { Place = Place.At(8, 8, 40, 40) }, new Text("Row " + i) { Place = Place.At(60, 0, 200, 30) }, new Text("more") { Place = Place.At(60, 30, 200, 30) }, new Button("BUY") { Name = "Buy", Place = Place.Hung(Edge.Right, 8, 0, 120, 48) }],
        };
        var list = new Scroller { Place = Place.At(0, 0, 600, 600), Rows = [.. Enumerable.Range(0, 1000).Select(Row)] };
        Show(list);
        // Five steps let the change of clipping settle before measuring. Both costs come from the
        // same run and are compared as a ratio, so the speed of the machine matters little.
        double Cost(bool clips)
        {
            list.Get<UiClip>().Enabled = clips;
            for (var i = 0; i < 5; i++) Loop.Step();
            return Yardstick.Of(() => Loop.Step());
        }
        var (all, seen) = (Cost(false), Cost(true));
        Assert.True(seen < all / 2, $"{seen} of {all}");

        // And they are whole as soon as they come into sight.
        list.Get<UiScroll>().Position = Vector2.Zero;
        var clicks = 0;
        var last = list.Rows[^1];
        last.Get<UiButton>("Buy").OnClick(() => clicks++);
        Loop.Step();
        Press(530, 570);
        Release();
        Assert.Equal(1, clicks);
    }
}
