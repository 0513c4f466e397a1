/*
 * Builds the profile tab of the settings: a name row with its error line, an account row, a
 * privacy row, the social buttons and a reward line. Make lays out the rows with one Build, then
 * reads the built components back from the pieces to fill two logic parts, one for the name and
 * one for the social pages. The settings controller is shared with the rest of the window: it
 * receives the social part and answers the two privacy buttons.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The driver's name, the game's pages, and what happens with his data.</summary>
internal sealed class ProfilePage(UISettingsController controller) : Piece
{
    protected override void Make(SceneObject o)
    {
        // Leaves 72 free for the tabs, as SettingsScreen.Page does for its own rows; the tabs
        // there are 62 high, so 10 remain between.
        o.Get<UiRect>()!.Stretch(0, 0, 0, 72);
        var field = new TextField { Name = "Name", Place = Place.Inset(0, 0, 128, 0), Style = TypeStyle.Heading.Sized(22) };
        // Both keys are 56 wide, Reject at the right edge and Accept 64 from it, so 8 lie between
        // them and together they fill the 120 of their container. The field's inset of 128 keeps
        // another 8 clear.
        Button accept = new() { Name = "Accept", Place = Place.Hung(Edge.Right, 64, 0, 56, 56), Icon = "check", Kind = ButtonKind.Go }, reject = new() { Name = "Reject", Place = Place.Hung(Edge.Right, 0, 0, 56, 56), Icon = "close" };
        var keys = new Piece { Name = "Yes and no", Place = Place.Hung(Edge.Right, 0, 0, 120, 56), Children = [accept, reject] };
        var error = new Text { Name = "Error", Place = Place.Sized(0, 28), Color = Palette.Alarm, Align = TextAlign.Right };
        var id = new Text { Name = "Number", Place = Place.Inset(0, 0, 160, 0), Style = TypeStyle.Body.Sized(20), Color = Palette.Sand };
        var coins = new Text("0") { Name = "Coins", Place = Place.Sized(0, 26), Style = TypeStyle.Heading, Fits = true };
        var purse = new Row { Name = "Purse", Place = Place.Hung(Edge.Right, 0, 0, 150, 56), Align = TextAlign.Right, Children = [new Icon("truck") { Name = "Icon", Place = Place.Sized(28, 28), Color = Palette.Amber }, coins] };

        // ToArray is needed: a bare Select would make new buttons at each pass, and those wired
        // below would not be those laid out.
        var pages = new[] { ("Instagram", "photo"), ("Facebook", "letter-f"), ("VK", "letters-vk"), ("Discord", "chat"), ("Telegram", "paper-plane") }
            .Select(page => new Button(page.Item1) { Name = page.Item1, Icon = page.Item2 }).ToArray();
        var reward = new Text { Name = "Reward", Place = Place.Inset(52, 0, 0, 0), Style = TypeStyle.Button, Color = Palette.Gold };
        var rewardLine = new Piece { Name = "Reward line", Place = Place.Sized(0, 40), Children = [new Icon("currency-hard") { Name = "Icon", Place = Place.Hung(Edge.Left, 10, 0, 28, 28), Color = Palette.Gold }, reward] };
        Button policy = new(Words.Key("settings.policy")) { Name = "Policy" }, consent = new(Words.Key("settings.consent")) { Name = "Consent" };
        new Column
        {
            Name = "Rows", Spacing = 0, Stretches = true,
            Children =
            [
                new SettingRow("driver", "label.settings.name", field, keys) { Name = "Name row" }, error, new SettingRow("info", "settings.account", id, purse) { Name = "Account row" },
                new SettingRow("privacy", "label.settings.privacy", Side(policy, consent)) { Name = "Privacy row" }, new Piece { Name = "Gap", Place = Place.Sized(0, 16) }, new Piece { Name = "Pages", Place = Place.Sized(0, 56), Children = [Side(pages)] }, rewardLine,
            ],
        }.Build(o.Transform);

        var name = new UiSettingsNameController
        {
            _playerNameInputField = field.Get<UiTextField>(), _playerIdText = id.Get<UiLabel>(), _truckCoinsCount = coins.Get<UiLabel>(), _nameError = error.Get<UiLabel>(), _playerInputYesNoContainer = keys.Object,
        };
        o.Add(name);
        accept.Get<UiButton>().Wired.To(name.NameChange);
        reject.Get<UiButton>().Wired.To(name.Reject);
        var social = new UISettingsSocialController { _uiSettingsController = controller, _rewardText = reward.Get<UiLabel>(), _rewardGroup = rewardLine.Object, _buttons = [.. pages.Select(p => p.Get<UiButton>())] };
        o.Add(social);
        controller._uiSettingsSocialController = social;
        // Matched to the pages by index alone, so both lists must keep one order: index 2 is VK
        // above and OpenVKClick here. A page added without its action would run past the end of
        // this array and throw.
        Action[] opens = [social.OpenInst, social.OpenFBClick, social.OpenVKClick, social.OpenDiscord, social.OpenTelegram];
        for (var i = 0; i < pages.Length; i++) pages[i].Get<UiButton>().Wired.To(opens[i]);
        policy.Get<UiButton>().Wired.To(controller.ShowGDPRCanvas);
        consent.Get<UiButton>().Wired.To(controller.ShowConsent);
    }

    /// <summary>All equally wide.</summary>
    private static Piece Side(params Piece[] keys) => new() { Name = "Keys", Parts = [new UiList { Down = false, Spacing = 8, StretchesWidth = true, StretchesHeight = true }], Children = keys };
}
