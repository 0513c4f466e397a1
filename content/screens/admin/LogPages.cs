/*
 * Makes two views of each log, a full page with filters and details and a small list over the
 * game, for events and for errors. Both views of a kind share one LogController, which reaches
 * them through a line controller each: _lineController for the page and _gameLineController for
 * the small list. Rows come from a hidden "Entry" that the line controller gets as its prototype.
 * The small list is also where the log itself becomes a component, so the page depends on that
 * list being built too.
 */
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.UI;
using static Haulvane.Content.Screens.AdminPieces;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The last messages, and the whole of one below them; and the same in small, over the game.</summary>
internal static class LogPages
{
    private const int SmallHeight = 128;

    public static Piece[] Events(UIAdminWindow window) => Make("Event", new EventLogController(), window, UIAdminWindow.AdminWindows.EventLog);

    public static Piece[] Errors(UIAdminWindow window) => Make("Log", new ErrorLogController(), window, UIAdminWindow.AdminWindows.ErrorLog);

    /// <summary>
    /// Callers pick by index: the page is first, the small list second.
    /// </summary>
    private static Piece[] Make(string name, LogController log, UIAdminWindow window, UIAdminWindow.AdminWindows tab) => [Page(name + "Page", log), Small(name + "List", log, window, tab)];

    /// <summary>
    /// The two lists are placed at +68 and -68 from the same edge point. With a height of 128 that
    /// leaves 8 between them.
    /// </summary>
    private static Piece Small(string name, LogController log, UIAdminWindow window, UIAdminWindow.AdminWindows tab) => new()
    {
        Name = name, IsHidden = true, Plate = "glass", Place = Place.Hung(Edge.Left, 12, tab == UIAdminWindow.AdminWindows.EventLog ? SmallHeight / 2 + 4 : -SmallHeight / 2 - 4, 400, SmallHeight),
        Children = [new Scroller { Name = "Lines", Place = Place.Inset(6), Spacing = 0, Rows = [Line(new GameLogLine { _log = log, _uiAdminWindow = window, _window = tab }, 22)] }],
        Logic = p => [log._gameLineController = Lines(p), log],
    };

    /// <summary>
    /// Expects a scroller named "Lines" and a row named "Entry" inside the given piece. The
    /// prototype is fetched as LogLine, the shared base, so this serves page rows and small rows
    /// alike.
    /// </summary>
    private static LogLineController Lines(Piece p) => new()
    {
        _scrollRect = p.Get<UiScroll>("Lines"), _prototype = p.Get<LogLine>("Entry"),
        _errorSprite = Skin.Icon("close"), _warningSprite = Skin.Icon("info"), _logSprite = Skin.Icon("next"),
    };

    private static Piece Page(string name, LogController log) => new()
    {
        Name = name, IsHidden = true,
        Children =
        [
            new Column
            {
                // The switch and key names are looked up again in the logic below, so the two must
                // match.
                Name = "Head", Place = Place.Across(0, 44), Stretches = true,
                Children = [Across(Switch("Collect"), Switch("Errors"), Switch("Warnings"), Switch("Messages"), Key("Clear"))],
            },
            new Scroller { Name = "Lines", Place = Place.Inset(0, 54, 12, 190), Spacing = 2, Rows = [Line(new AdminLogLine { _log = log }, 30)] },
            new Piece { Name = "Detail", Place = Place.AcrossBottom(0, 180), Plate = "well-10", Children = [new Text { Name = "Info", Place = Place.Inset(14, 10, 14, 10), Style = TypeStyle.Caption, Wraps = true, AlignV = TextAlignV.Top }] },
        ],
        Logic = p =>
        {
            // Each toggle is turned on before it is wired. Setting it therefore cannot reach
            // ChangeToggle while the log's own toggle fields are still unassigned.
            foreach (var toggle in new[] { "Errors", "Warnings", "Messages" })
            {
                p.Get<UiToggle>(toggle).IsOn = true;
                p.Get<UiToggle>(toggle).Wired.To(log.ChangeToggle);
            }
            (log._errorToggle, log._warningToggle, log._logToggle, log._info) = (p.Get<UiToggle>("Errors"), p.Get<UiToggle>("Warnings"), p.Get<UiToggle>("Messages"), p.Get<UiLabel>("Info"));
            log._lineController = Lines(p);
            // "Collect" is kept out of the loop because it goes to a component of its own rather
            // than to ChangeToggle.
            var collects = new UIAdminSetActiveLog { _toggle = p.Get<UiToggle>("Collect"), _logController = log };
            collects._toggle.Wired.To(collects.OnValueChange);
            p.Press("Clear", log.Clear);
            return [log._lineController, collects];
        },
    };

    /// <summary>
    /// The caller chooses the kind of line and with it what a click does; the look and the wiring
    /// are the same, only the height differs (30 on the page, 22 in the small list).
    /// </summary>
    private static Piece Line(LogLine line, float height) => new()
    {
        Name = "Entry", Place = Place.Sized(0, height), IsHidden = true, Parts = [new UiImage { Color = Rgba.Clear }, new UiButton()],
        Children = [new Icon("next") { Name = "Kind", Place = Place.Hung(Edge.Left, 6, 0, 18, 18), Color = Palette.Sand }, new Text { Name = "Message", Place = Place.Inset(32, 0, 8, 0), Style = TypeStyle.Caption }],
        Logic = p =>
        {
            (line._image, line._text) = (p.Get<UiImage>("Kind"), p.Get<UiLabel>("Message"));
            p.Get<UiButton>("Entry").Wired.To(line.OnClick);
            return [line];
        },
    };
}
