/*
 * Builds the list of deliveries with its take key, the panel about a delivery already under way,
 * and the panels for what is locked. Row and Running work in two steps: they return a piece and
 * hand out a function that wires it, which Make calls after the canvas is built.
 * PanelMissionJournal ties the three together and receives the quest points, the road screen's
 * take key and the map's controller from the caller. Rewards and WireRewards split the work in the
 * same way and serve both the rows and the running delivery.
 */
using Haulvane.Engine;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The deliveries of a place, along the left edge; beside them what is missing for one, or what is under way.</summary>
internal static class JournalScreen
{
    private const float RowWidth = 432, RowHeight = 92;

    /// <summary>
    /// Expects the points, the take key and the map controller to exist already; they are only
    /// passed on to the journal's panel.
    /// </summary>
    public static SceneObject Make(QuestPointsManager points, PanelMissionTakeEnd take, UIMapjournalController map)
    {
        var row = Row(out var rowParts);
        // The list is 592 - 76 - 194 = 322 high. A row with its spacing takes 92 + 8 = 100, so
        // three rows and part of a fourth show. The 194 at the foot keeps clear of the delivery
        // line, which reaches up to 164 + 26 = 190.
        var list = new Scroller { Name = "Scroller", Place = Place.Inset(8, 76, 4, 194), Spacing = 8, Rows = [row] };
        var title = new Text { Name = "Title", Place = Place.Across(8, 56, 65, 80), Style = TypeStyle.Title.Sized(30) };
        var delivery = new Text { Name = "Delivery", Place = Place.AcrossBottom(164, 26, 20, 20), Style = TypeStyle.Button };
        var words = new Text { Name = "Words", Place = Place.AcrossBottom(94, 68, 20, 20), Color = Palette.Sand, AlignV = TextAlignV.Top, Wraps = true };
        Button close = new() { Name = "Close", Place = Place.Hung(Edge.TopRight, 16, 10, 56, 56), Icon = "close" };
        Button takeIt = new(Words.Capitals("mission.btn.take")) { Name = "Take", Kind = ButtonKind.Main, Place = Place.AcrossBottom(16, 64, 16, 16), Style = TypeStyle.Button.Sized(26) };
        var side = new Piece { Name = "List", Place = Place.OnScreen(24, 104, 488, 592, Edge.Left), Plate = "window", Children = [new Picture(Skin.Shape("livery")) { Name = "Livery", Place = Place.At(16, 18, 43, 36) }, title, close, list, delivery, words, takeIt] };
        var running = Running(out var breaks);
        var locked = LockPanels.Make();
        var journal = new Piece { Name = "Journal", Children = [side, running, locked] };
        var canvas = new ScreenCanvas { Name = "JournalScreen", Order = 100, Children = [journal] };
        canvas.Build(null);

        // The scroller is 488 - 8 - 4 = 476 wide and a row 432. The rows keep their own width and
        // stand in the middle, which leaves room at the sides.
        var rows = list.Object.Child("View")!.Child("List")!;
        rows.Get<UiList>()!.StretchesWidth = false;
        rows.Get<UiList>()!.Align = TextAlign.Center;
        rows.Get<UiList>()!.Margins = new(0, 4, 0, 4);
        // rowParts wires the pattern row here, after the build, since it needs the row's objects.
        var scroll = new PanelMissionJournalScroll
        {
            _textHeader = title.Get<UiLabel>(), _textDelivery = delivery.Get<UiLabel>(), _textWords = words.Get<UiLabel>(), _scrollRect = list.Object.Get<UiScroll>(), _template = rowParts(row),
        };
        // Template and scroll refer to each other; the template was made first, so its way back is
        // set now.
        scroll._template._scroll = scroll;
        side.Object.Add(scroll);
        // breaks and LockPanels.Wire run inside this initializer and need their pieces built, as
        // the row did.
        var panel = new PanelMissionJournal
        {
            _canvas = canvas.Get<UiCanvas>(), _UIMapjournalController = map, _questPointsManager = points, _paneTake = take, _scroll = scroll, _btnTake = takeIt.Get<UiButton>(),
            _panelBreak = breaks(running), _panelBlock = LockPanels.Wire(locked),
        };
        journal.Object.Add(panel);
        takeIt.Get<UiButton>().Wired.To(panel.ClickTakeQuest);
        close.Get<UiButton>().Wired.To(panel.Close);
        // The two answers about the running delivery: leaving goes to ClickBreakQuest, going on to
        // ClickCloseBreak.
        running.Get<UiButton>("Leave").Wired.To(panel.ClickBreakQuest);
        running.Get<UiButton>("Go on").Wired.To(panel.ClickCloseBreak);
        return canvas.Object;
    }

    /// <summary>Signs with numbers in a line; the first is the pattern of all.</summary>
    public static Row Rewards(Place place) => new()
    {
        Name = "Rewards", Place = place, Spacing = 12,
        Children = [new Row
        {
            // The width of 0 is no mistake in the sizes: with Fits the slot, like the amount in
            // it, takes its width from what it holds, so long numbers push the next sign along.
            Name = "Reward", Place = Place.Sized(0, 28), Spacing = 6, Fits = true,
            Children = [new Icon("currency-soft") { Name = "Icon", Place = Place.Sized(24, 24) }, new Icon("crate") { Name = "BigIcon", Place = Place.Sized(26, 26) }, new Text { Name = "Amount", Place = Place.Sized(0, 26), Style = TypeStyle.Heading.Sized(20), Fits = true }],
        }],
    };

    /// <summary>
    /// Call it once for a line, after the line is built. It makes the slot named "Reward" into the
    /// pattern and attaches the logic to the line itself; a second call would add both components
    /// again.
    /// </summary>
    public static PanelJournalReward WireRewards(Row line)
    {
        var slot = line.Object.Child("Reward")!;
        slot.Add(new UIJournalRewardSlot { _imgIcon = slot.Child("Icon")!.Get<UiImage>(), _imgBigIcon = slot.Child("BigIcon")!.Get<UiImage>(), _textDescription = slot.Child("Amount")!.Get<UiLabel>() });
        var rewards = new PanelJournalReward { _template = slot };
        line.Object.Add(rewards);
        return rewards;
    }

    /// <summary>
    /// The function handed out keeps hold of the pieces made here, so it fits this one row. It must
    /// not run before the build.
    /// </summary>
    private static Piece Row(out Func<Piece, PanelMissionJournalScrollTemplate> wire)
    {
        var chosen = new Piece { Name = "Chosen", Plate = "slot-chosen" };
        var trailer = new Picture(null) { Name = "Trailer", Place = Place.Hung(Edge.Left, 10, 0, 126, 76) };
        // Name and rewards are placed from the row's middle: the name from 4 to 34 above it, the
        // rewards from 6 to 36 below. Both start at 146, 10 after the trailer's end at 10 + 126 =
        // 136.
        var name = new Text { Name = "Cargo", Place = new(new(0, 0.5f), new(1, 0.5f), new(0.5f, 0), new(146, 4), new(-48, 34)), Style = TypeStyle.Heading };
        var rewards = Rewards(new(new(0, 0.5f), new(1, 0.5f), new(0.5f, 1), new(146, -36), new(-8, -6)));
        var locked = new Disc("lock") { Name = "Locked", Place = Place.Hung(Edge.TopRight, 12, 12, 40, 40), IconColor = Palette.Amber, IconSize = 22 };
        var number = new Text { Name = "Number", Place = Place.Hung(Edge.BottomLeft, 12, 4, 80, 20), Style = TypeStyle.Caption, Color = Palette.Dust, IsHidden = true };
        wire = row =>
        {
            var template = new PanelMissionJournalScrollTemplate
            {
                _imgBack = row.Object.Get<UiImage>(), _imageSelect = chosen.Get<UiImage>(), _trailerIcon = trailer.Get<UiImage>(), _textCargoName = name.Get<UiLabel>(), _textQuestId = number.Get<UiLabel>(),
                _lockedPlate = locked.Object, _lockedPlateImage = locked.Object.Get<UiImage>(), _reward = WireRewards(rewards),
            };
            // The mark of choice covers the row, so it must let presses through, and it starts
            // faded out because no row is chosen yet.
            template._imageSelect.TakesHits = false;
            template._imageSelect.SetFade(0);
            row.Object.Add(template);
            return template;
        };
        return new Piece { Name = "Row", Place = Place.Sized(RowWidth, RowHeight), Plate = "slot", Children = [chosen, trailer, name, rewards, locked, number] };
    }

    private static Piece Running(out Func<Piece, PanelMissionBreakQuest> wire)
    {
        var target = new Text { Name = "Target", Place = Place.Across(92, 28, 24, 24), Style = TypeStyle.Heading.Sized(22) };
        var cargo = new Text { Name = "Cargo", Place = Place.Across(126, 28, 24, 24), Style = TypeStyle.Heading.Sized(22), Color = Palette.Sand };
        var rewards = Rewards(Place.Across(166, 32, 24, 24));
        // Works like the row's function: it fills the part from the pieces kept here and attaches
        // it to the panel it is given.
        wire = panel =>
        {
            var part = new PanelMissionBreakQuest { _textTargetPoint = target.Get<UiLabel>(), _textCargo = cargo.Get<UiLabel>(), _reward = WireRewards(rewards) };
            panel.Object.Add(part);
            return part;
        };
        // Each key takes one half of the 520: Leave runs from 24 to 254 and Go on from 266 to 496,
        // so both are 230 wide with 12 between them.
        return new Piece
        {
            Name = "Under way", Place = Place.OnScreen(640, 230, 520, 300, Edge.Center), Plate = "window",
            Children =
            [
                new Picture(Skin.Shape("livery")) { Name = "Livery", Place = Place.At(24, 26, 43, 36) },
                new Text(Words.Capitals("mission.break.attention")) { Name = "Question", Place = Place.Across(16, 56, 73, 24), Style = TypeStyle.Title.Sized(28) },
                target, cargo, rewards,
                new Button(Words.Capitals("label.leave_delivery")) { Name = "Leave", Place = new(new(0, 0), new(0.5f, 0), new(0.5f, 0), new(24, 24), new(-6, 80)) },
                new Button(Words.Capitals("label.go_on")) { Name = "Go on", Kind = ButtonKind.Go, Place = new(new(0.5f, 0), new(1, 0), new(0.5f, 0), new(6, 24), new(-24, 80)) },
            ],
        };
    }
}
