/*
 * Tests decisions that settings and small windows make on their own, from the window size to the
 * resolution of the world's picture. The tests build scene objects by hand, call a component or
 * step the loop, and read the outcome from the objects or from static state such as Settings,
 * Camera.All and UIHooks. The constructor points storage at a fresh temporary folder and collects
 * page hosts in a list in place of opening a browser. Disposal puts both back after the shared
 * reset, so stored values stay out of the previous folder.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.UI;
using Haulvane.Game.World;
using Haulvane.Protocol;
using TARNOQ.GDPR;

namespace Haulvane.Game.Tests.UI;

/// <summary>What the settings and the small windows decide by themselves.</summary>
public sealed class SettingsPartsTests : UITest, IDisposable
{
    /// <summary>
    /// Field initializers run before the base constructor, so this remembers the folder as it was
    /// before UITest calls Folders.Reset.
    /// </summary>
    private readonly string before = Folders.Persistent, folder = Directory.CreateTempSubdirectory("haulvane-settings").FullName;
    private readonly Action<Uri> browser = Links.Browser;
    private readonly List<string> opened = [];

    public SettingsPartsTests()
    {
        Folders.Persistent = folder;
        RealTables.Use(RealTables.Packed);
        Links.Browser = page => opened.Add(page.Host);
    }

    /// <summary>
    /// The class lists IDisposable again, so disposing through the interface lands here and not in
    /// UITest. The plain Dispose call inside is the public method inherited from UITest, so there
    /// is no recursion.
    /// </summary>
    void IDisposable.Dispose()
    {
        Links.Browser = browser;
        Dispose();
        Folders.Persistent = before;
        // Deleted last, when Folders.Persistent no longer points to it.
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// With nothing usable stored (zero or below) the size is 1600 by 900 times the density. The
    /// limit is 85 percent of the display: 1920 x 0.85 = 1632 and 1080 x 0.85 = 918. On the tall
    /// display the width of 850 decides, and 850 x 9 / 16 gives 478. A stored size is not
    /// multiplied by the density, as 1000 by 700 shows.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1, 0, 0, 1600, 900)]
    [InlineData(1920, 1080, 1, 1000, 700, 1000, 700)]
    [InlineData(1920, 1080, 1, 3000, 2000, 1632, 918)]
    [InlineData(1280, 720, 1, -5, 0, 1088, 612)]
    [InlineData(1000, 2000, 1, 0, 0, 850, 478)]
    [InlineData(3840, 2160, 2, 0, 0, 3200, 1800)]
    [InlineData(3840, 2160, 2, 1000, 700, 1000, 700)]
    public void A_window_leaves_the_edges_of_the_display_free(int displayWidth, int displayHeight, float density, int storedWidth, int storedHeight, int width, int height)
    {
        Preferences.SetInt(DesktopDisplaySettings.WidthKey, storedWidth);
        Preferences.SetInt(DesktopDisplaySettings.HeightKey, storedHeight);
        Assert.Equal((width, height), DesktopDisplaySettings.WindowSize(displayWidth, displayHeight, density));
    }

    [Fact]
    public void The_question_about_data_takes_any_answer_and_keeps_it()
    {
        SceneObject Part() => new("Part");
        var consent = new SceneObject("Consent").Add<GDPRCanvas>();
        (consent._screen, consent.imageAccept, consent.btnOkEnable, consent._textHead) = (Part(), Part(), Part(), new SceneObject("Text").Add<UiLabel>());
        var left = new List<string>();
        consent.Show(false, () => left.Add("first"));
        // The first question is still open here, so this callback must be missing from the list at
        // the end.
        consent.Show(true, () => left.Add("never"));
        Assert.False(consent.imageAccept.ActiveSelf);
        // OK without a choice closes the screen but leaves ConsentIsSelect false, which is why the
        // next Show asks again.
        consent.ClickBtnOk();
        Assert.Equal((false, false), (Settings.ConsentIsSelect, consent._screen.ActiveSelf));
        consent.Show(false, () => left.Add("second"));
        consent.ClickBtnAccept();
        Assert.True(Settings.Consent && consent.btnOkEnable.ActiveSelf);
        // Accept is a toggle: the click before set Consent to true, this one takes it back. OK
        // then records the refusal as a full answer.
        consent.ClickBtnAccept();
        consent.ClickBtnOk();
        Assert.Equal((true, false), (Settings.ConsentIsSelect, Settings.Consent));
        // No click follows, so the callback has to run inside Show itself.
        consent.Show(false, () => left.Add("nothing to ask"));
        Assert.Equal(["first", "second", "nothing to ask"], left);
    }

    [Theory]
    [InlineData(CurrencyType.Soft, CurrencyType.Soft)]
    [InlineData(CurrencyType.Hard, CurrencyType.Hard)]
    [InlineData(CurrencyType.None, CurrencyType.Hard)]
    public void Who_cannot_pay_stands_before_the_right_counter(CurrencyType price, CurrencyType counter)
    {
        CurrencyType? shown = null;
        UIHooks.OpenBank = currency => shown = currency;
        var window = new SceneObject("Not to be had").Add<UIInsufficientlyWindow>();
        window.Show(price, "buy_truck");
        // The hook is static. Clearing it before the assertion keeps a failure from leaving this
        // lambda behind.
        UIHooks.OpenBank = null;
        Assert.Equal((counter, false), (shown, window.Object.ActiveSelf));
    }

    [Fact]
    public void Only_the_network_of_the_players_language_earns_a_reward_and_only_once()
    {
        var rewards = 0;
        Events.instance.AddListener<ShowReward>(_ => rewards++);
        var social = new UISettingsSocialController { _rewardGroup = new SceneObject("Reward") };
        new SceneObject("Social").Add(social);
        SettingsData.Language.Value = SettingsData.Languages.DE;
        // Comes before the addresses are set below: it notes no press and opens nothing, as the
        // list of hosts begins with the VK page.
        UISettingsSocialController.OpenFB();
        Assert.False(UISettingsSocialController.IsSocialPressed);
        (BuildSettings.Get.SocialLinks.Facebook.Web, BuildSettings.Get.SocialLinks.VK.Web) = ("https://one.test/", "https://two.test/");
        // Under German the VK page opens without counting, and under Russian the Facebook page
        // does too. Facebook under German is the pair that sets IsSocialPressed.
        UISettingsSocialController.OpenVK();
        SettingsData.Language.Value = SettingsData.Languages.RU;
        UISettingsSocialController.OpenFB();
        Assert.False(UISettingsSocialController.IsSocialPressed);
        SettingsData.Language.Value = SettingsData.Languages.DE;
        UISettingsSocialController.OpenFB();
        Assert.True(UISettingsSocialController.IsSocialPressed);
        Assert.Equal(["two.test", "one.test", "one.test"], opened);

        // Granted already: the page may be opened again, and brings nothing.
        PlayerVars.PacketRecived(new SM_EVENT_CALL_DATA { EventId = 1, EventResponse = "OK" });
        social.ReturnFromPage();
        social.ReturnFromPage();
        Assert.Equal((0, false), (rewards, UISettingsSocialController.IsSocialPressed));
        // Called directly, this raises ShowReward once, which also proves that the listener was
        // alive while the count stayed at zero.
        social.checkVkReward("", 0);
        Assert.Equal(1, rewards);
    }

    [Fact]
    public void The_background_camera_steps_aside_for_every_other()
    {
        var o = new SceneObject("Background");
        var own = o.Add<Camera>();
        o.Add(new BackGroundCamera { _camera = own });
        Loop.Step();
        Assert.Equal([own], Camera.All);
        var eye = new SceneObject("Eye").Add<Camera>();
        Loop.Step();
        Assert.Equal([eye], Camera.All);
        // Removed at once, so the next step already finds no other camera and brings the
        // background one back.
        Objects.DestroyNow(eye.Object);
        Loop.Step();
        Assert.Equal([own], Camera.All);
    }

    [Fact]
    public void The_ways_to_draw_a_scene_come_round()
    {
        SceneObject full = new("Full"), half = new("Half");
        OptimizationChanger changer = new() { labelText = new SceneObject("Label").Add<UiLabel>() };
        new SceneObject("Button").Add(changer);
        Loop.Step();
        Assert.Equal("Скрипт UI_Settings не найден!", changer.labelText!.Text);
        changer.ui_Settings = new() { OptimalVariants = [new() { variantObjects = [full], Label = "full" }, new() { variantObjects = [half], Label = "half" }] };
        // The changer starts at the first variant, so the first call moves on to the second and
        // the next one wraps round to the first. The objects of the variant left behind are
        // switched off.
        changer.OptimizationChangeVersionId();
        Assert.Equal(("half", false, true), (changer.labelText.Text, full.ActiveSelf, half.ActiveSelf));
        changer.OptimizationChangeVersionId();
        Assert.Equal(("full", true, false), (changer.labelText.Text, full.ActiveSelf, half.ActiveSelf));
    }

    /// <summary>
    /// Low draws 480 lines in the 1280 by 720 window, and 1280 x 480 / 720 gives 853 columns. Zero
    /// stands for no target at all: the camera then draws straight to the window.
    /// </summary>
    [Theory]
    [InlineData(SettingsData.Qualities.Low, 853, 480)]
    [InlineData(SettingsData.Qualities.Medium, 0, 0)]
    [InlineData(SettingsData.Qualities.Ultra, 0, 0)]
    public void The_world_is_drawn_with_as_many_points_as_the_quality_says(SettingsData.Qualities quality, int width, int height)
    {
        var cabin = new SceneObject("Cabin").Add<Camera>();
        cabin.Enabled = false;
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Object.Add(new GetTempRT { _overlayCamera = cabin });
        SettingsData.Quality.Value = quality;
        Loop.Step();
        Assert.Equal((width, height), (eye.Target?.Width ?? 0, eye.Target?.Height ?? 0));
        // A camera beyond the two made here is needed only while the world is drawn into a target
        // and the cabin is off, to bring that picture to the window.
        var output = Camera.All.SingleOrDefault(c => c != eye && c != cabin);
        Assert.Equal(width > 0, output != null);
        // The cabin lies over the world's picture, so it has to be there first.
        cabin.Enabled = true;
        Loop.Step();
        // With the cabin on, it copies the picture after its clear and takes over from the extra
        // camera. Destroying the eye must withdraw that copy again.
        Assert.Equal(width > 0 ? 1 : 0, cabin.CopiedAfterClear.Count);
        Assert.DoesNotContain(Camera.All, c => c != eye && c != cabin);
        Objects.DestroyNow(eye.Object);
        Assert.Empty(cabin.CopiedAfterClear);
    }
}
