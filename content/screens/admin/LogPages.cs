using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.UI;
using static Haulvane.Content.Screens.AdminPieces;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The last messages, and the whole of one below them.</summary>
internal static class LogPages
{
    public static Piece Events() => Make("EventPage", new EventLogController());

    public static Piece Errors() => Make("LogPage", new ErrorLogController());

    private static Piece Make(string name, LogController log) => new()
    {
        Name = name, IsHidden = true,
        Children =
        [
            new Column
            {
                Name = "Head", Place = Place.Across(0, 44), Stretches = true,
                Children = [Across(Switch("Collect"), Switch("Errors"), Switch("Warnings"), Switch("Messages"), Key("Clear"))],
            },
            new Scroller { Name = "Lines", Place = Place.Inset(0, 54, 12, 190), Spacing = 2, Rows = [Line(log)] },
            new Piece { Name = "Detail", Place = Place.AcrossBottom(0, 180), Plate = "well-10", Children = [new Text { Name = "Info", Place = Place.Inset(14, 10, 14, 10), Style = TypeStyle.Caption, Wraps = true, AlignV = TextAlignV.Top }] },
        ],
        Logic = p =>
        {
            foreach (var toggle in new[] { "Errors", "Warnings", "Messages" })
            {
                p.Get<UiToggle>(toggle).IsOn = true;
                p.Get<UiToggle>(toggle).Wired.To(log.ChangeToggle);
            }
            (log._errorToggle, log._warningToggle, log._logToggle, log._info) = (p.Get<UiToggle>("Errors"), p.Get<UiToggle>("Warnings"), p.Get<UiToggle>("Messages"), p.Get<UiLabel>("Info"));
            log._lineController = new LogLineController
            {
                _scrollRect = p.Get<UiScroll>("Lines"), _prototype = p.Get<AdminLogLine>("Entry"),
                _errorSprite = Skin.Icon("close"), _warningSprite = Skin.Icon("info"), _logSprite = Skin.Icon("next"),
            };
            p.Get<AdminLogLine>("Entry")._log = log;
            var collects = new UIAdminSetActiveLog { _toggle = p.Get<UiToggle>("Collect"), _logController = log };
            collects._toggle.Wired.To(collects.OnValueChange);
            p.Press("Clear", log.Clear);
            return [log._lineController, log, collects];
        },
    };

    private static Piece Line(LogController log) => new()
    {
        Name = "Entry", Place = Place.Sized(0, 30), IsHidden = true, Parts = [new UiImage { Color = Rgba.Clear }, new UiButton()],
        Children = [new Icon("next") { Name = "Kind", Place = Place.Hung(Edge.Left, 6, 0, 18, 18), Color = Palette.Sand }, new Text { Name = "Message", Place = Place.Inset(32, 0, 8, 0), Style = TypeStyle.Caption }],
        Logic = p =>
        {
            var line = new AdminLogLine { _log = log, _image = p.Get<UiImage>("Kind"), _text = p.Get<UiLabel>("Message") };
            p.Get<UiButton>("Entry").Wired.To(line.OnClick);
            return [line];
        },
    };
}
