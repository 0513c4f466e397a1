/*
 * Takes the player into the garage and out again, with a road scene and the garage beside each
 * other and the emulator answering. Enter builds that world and leaves the player on the road; a
 * test then switches the garage with SetGarageActive or presses the same keys as a player. Frames
 * must run after each switch, since views, sounds, answers and the camera need time to follow. The
 * tests cover the hour of the day, travel, music and rain, the camera, the angles of parts and the
 * furnished layout.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Content.Garage;
using Haulvane.Content.Screens;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Garage;
using Haulvane.Game.Tests.Emulator;
using Haulvane.Game.UI;
using Haulvane.Game.World;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Tests.Garage;

/// <summary>The way into the garage and out of it, and its camera.</summary>
public sealed class LobbyTests : EmulatorFixture
{
    private void Enter(bool hasSky = false)
    {
        EnterGame();
        // Set before the scenes are entered, so that the game begins on the road and a test
        // chooses when to go inside.
        LobbyController.StartsInGarage = false;
        TestRoad.Enter(package: TestScreens.Packed, beside: () => [.. GarageScene.Make(), .. GarageScreens.Make(), .. hasSky ? [Skies.Make()] : Array.Empty<SceneObject>()]);
        Pause.AddListener();
    }

    /// <summary>
    /// Looked up at each use, so it always belongs to the scene that is loaded now.
    /// </summary>
    private static LobbyController Lobby => Objects.Find<LobbyController>()!;
    private static LobbyCamera Eye => Lobby._lobbyCamera!;
    private static Transform Lens => Eye._camera!.Transform;

    [Fact]
    public void Inside_it_is_noon_and_outside_as_late_as_before()
    {
        Enter();
        GameTime.SetTimeSpan(TimeSpan.FromHours(20));
        Lobby.SetGarageActive(true);
        // The second call must not take the garage's noon for the hour to return to; 20 has to
        // remain saved.
        Lobby.SetGarageActive(true);
        TestRoad.Run(3);
        Assert.Equal((12, 20, true, WindowType.LOBBY_MAIN), (GameTime.Hour, GameTime.GetSavedTime().Hours, GameHooks.IsGarageActive(), ActiveWindowType.Value));
        Assert.False(DayNightTool.Instance?.Object.Active ?? false);

        // A travel that is declined leaves the player where he is, and the button alive.
        Player.accountVars.setVarInteger(RegionCampaign.UnlockedKey, RegionCampaign.ReleasedWorlds);
        // Makes the choice of France fail. Closing the selection must then leave noon, the garage
        // and a start key that opens a new selection.
        WorldTravel.IsUnlocked = _ => false;
        Lobby.StartDriving();
        var selection = Objects.Find<UIWorldSelection>()!;
        selection.Select(PatcheType.France);
        selection.Close();
        Loop.Step();
        Assert.Equal((12, true, null), (GameTime.Hour, Lobby.IsGarageActive, Objects.Find<UIWorldSelection>()));
        Lobby.StartDriving();
        // Choosing the world where the player already is needs no travel: the garage closes and 20
        // o'clock returns.
        Objects.Find<UIWorldSelection>()!.Select(WorldInfo.CurrentPatch);
        TestRoad.Run(2);
        Assert.Equal((20, false, WindowType.ROAD, 1f), (GameTime.Hour, GameHooks.IsGarageActive(), ActiveWindowType.Value, Time.Scale));
    }

    [Theory]
    [InlineData(PatcheType.Switzerland, true)]
    [InlineData(PatcheType.FTUE, false)]
    public void The_start_key_offers_the_worlds_or_goes_on_in_the_one_that_is_not_among_them(PatcheType world, bool isAsked)
    {
        Enter();
        WorldInfo.CurrentPatch = world;
        Lobby.SetGarageActive(true);
        TestRoad.Run(3);
        Objects.Find<UILobbyBottomBar>()!.StartBtn();
        TestRoad.Run(2);
        // If the world is among those offered, the selection opens over the garage. In FTUE
        // neither is left after the key, because the drive begins at once.
        Assert.Equal((isAsked, isAsked), (UIWorldSelection.IsOpen, Lobby.IsGarageActive));
    }

    [Theory]
    [InlineData(true, 0.2f)]
    [InlineData(false, 5.2f)]
    public void A_travel_that_is_refused_or_never_answered_is_told_and_can_be_asked_for_again(bool isAnswered, float seconds)
    {
        Enter();
        var world = PatchTemplates.Instance.GetPatch(PatcheType.France)!;
        // An empty scene under the name of the world, so that a travel would find something to
        // load.
        Scenes.Register("Scenes/" + world.PatchScene, () => []);
        var garage = GaragePointsTemplates.Instance.GaragesOnPatch(world.id)[0];
        // The world is locked; a garage that isn't his the service passes over in silence.
        if (isAnswered) Player.garagesStorage.add(garage.id, new(garage, PersistentState.NEW));
        // One piece of hard currency, which must still be there after each refusal.
        InstanceManager<ICurrencyService>.GetInstance().increase(Player, Game.Emulator.CurrencyType.HARD, 1);
        TestRoad.Run(0.1f);
        var notice = UISystemMessage.instance._uiInTheDevelopment!;
        UIHooks.TravelToGarage!(garage, true);
        // The second round shows that a failed travel leaves nothing pending that would swallow
        // the next request.
        foreach (var _ in new[] { "first", "again" })
        {
            // Hidden first, so that a notice seen below was raised by this round.
            notice.Hide();
            Objects.Find<UIConfirmationToLobbyWindow>()!.ClickToLobby();
            // A refusal arrives within 0.2 s. Without any answer the wait has to run out first,
            // which 5.2 s allow for.
            TestRoad.Run(seconds);
            Assert.Equal((true, Localization.GetText("travel.refused"), 1), (notice.Object.Active, notice._message!.Text, Balance.Hard.Value));
        }
    }

    [Fact]
    public void Music_is_heard_in_the_garage_alone_and_as_loud_as_it_is_set()
    {
        Enter();
        Folders.Packaged = SmallPackage.Make([.. SoundItems.All.Where(item => item.Path == "Sounds/Garage")]);
        var loudest = 0f;
        // Takes the place of the real output and keeps the highest peak, whatever its sign.
        Audio.Pretend(frames => { foreach (var f in frames) loudest = MathF.Max(loudest, MathF.Abs(f)); });
        AudioSoundsController.Instance.Initialize();
        float Loudest(float volume)
        {
            SettingsData.MusicVolume.Value = volume;
            Lobby.SetGarageActive(true);
            // Reset after entering and read after leaving, so the peak covers one stay including
            // its end.
            loudest = 0;
            TestRoad.Run(1);
            Assert.Contains("Music", Audio.Playing);
            Lobby.SetGarageActive(false);
            TestRoad.Run(0.5f);
            Assert.DoesNotContain("Music", Audio.Playing);
            return loudest;
        }
        // Twice the volume must give about twice the peak; the margin leaves room for rounding and
        // mixing.
        Assert.InRange(Loudest(0.8f) / Loudest(0.4f), 1.9f, 2.1f);
        // At zero the music still plays, as the check inside demands, but adds nothing to the
        // output.
        Assert.Equal(0, Loudest(0));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0.12f)]
    public void Rain_is_heard_after_each_stay_in_the_garage_and_in_a_tunnel_from_afar(bool isInTunnel, float strength)
    {
        Enter(hasSky: true);
        Folders.Packaged = SmallPackage.Make([.. SoundItems.All.Where(item => item.Path == "Sounds/Weather")]);
        Audio.Pretend();
        SettingsData.Quality.Value = SettingsData.Qualities.Medium;
        GameTime.IsActive = false;
        GameTime.SetWeather(WeatherType.Rainy);
        WorldEvents.TunnelTrigger(isInTunnel);
        // Two stays, because rain that is stopped at the door must start again each time, and as
        // one sound, not two.
        foreach (var isInside in new[] { true, false, true, false })
        {
            Lobby.SetGarageActive(isInside);
            TestRoad.Run(2);
            Assert.Equal(isInside ? 0 : 1, Audio.Playing.Count(name => name == "Rain"));
            // Under the open sky the strength is 1, in a tunnel 0.12.
            if (!isInside) Assert.Equal(strength, Audio.GetParameter("rain"), 0.01f);
        }

        // Behind the opening titles it isn't.
        var titles = CanvasLoading.AreTitlesShown;
        CanvasLoading.AreTitlesShown = () => true;
        Loop.Step();
        // The hook is static and would outlast the test, so the former one is put back before the
        // check can fail.
        CanvasLoading.AreTitlesShown = titles;
        Assert.Equal(0, Audio.GetParameter("rain"));
    }

    [Fact]
    public void The_camera_flies_turns_by_a_drag_and_comes_back_without_a_jump()
    {
        Enter();
        Lobby.SetGarageActive(true);
        TestRoad.Run(2.5f);
        var home = Lobby.lobbyView!._lobbyPoints!.GetCameraPosition(WindowType.LOBBY_MAIN);
        // After 2.5 s the flight is over and the lens rests at the point of the main view.
        Assert.True(Vector3.Distance(home.Position, Lens.Position) < 0.01f);
        var farthest = 0f;
        var last = Lens.Position;

        // A finger that slips off a key.
        Swipe(-60, 6, new SceneObject("Key").Add<UiButton>().Object);
        // The gesture began over a button, so it belongs to the button and not to the camera.
        Assert.False(Eye.IsRotate);
        Swipe(-60, 6);
        Assert.True(Eye.IsRotate);
        Watch(1.5f);
        Assert.True(Vector3.Distance(home.Position, Lens.Position) > 2);
        Eye.StopRotation();
        Watch(3);
        // Three seconds after the stop the camera must be at rest: half a second more may move it
        // by less than a centimetre.
        var still = Lens.Position;
        Watch(0.5f);
        Assert.True(Vector3.Distance(still, Lens.Position) < 0.01f);

        // Twice, and another screen asks for the camera before it has arrived.
        Objects.Find<UILobbyWindow>()!.ShowInterfaceAfterRotatation();
        Watch(0.2f);
        // The flight back has run for 0.2 s only. The new target must take over from where the
        // lens is.
        Lobby.SetView(WindowType.SHOP_UPGRADE);
        Watch(2.5f);
        Assert.True(Vector3.Distance(Lobby.lobbyView._lobbyPoints.GetCameraPosition(WindowType.SHOP_UPGRADE).Position, Lens.Position) < 0.01f);
        Swipe(60, 3);
        // The upgrade view has its own fixed place, and a drag doesn't turn it.
        Assert.False(Eye.IsRotate);
        // Covers each frame watched so far, including the change of target in mid-flight.
        Assert.True(farthest < 1.2f, $"The camera jumped {farthest} m in a frame.");

        Lobby.SetView(WindowType.LOBBY_MAIN);
        Watch(2.5f);
        Lobby.StartDriving();
        Swipe(60, 3);
        // The selection lies over the garage and holds the camera still. Once it is closed and a
        // frame has passed, the same drag works again.
        Assert.False(Eye.IsRotate);
        Objects.Find<UIWorldSelection>()!.Close();
        Loop.Step();
        Swipe(60, 3);
        Assert.True(Eye.IsRotate);
        Lobby.SetGarageActive(false);
        Assert.False(Lens.Object.Active);

        // One gesture for each frame. A negative way counts as a swipe to the left.
        void Swipe(float way, int times, SceneObject? over = null)
        {
            for (var i = 0; i < times; i++)
            {
                Eye.OnSwipe(new Gesture(0, default, new(way, 0), way < 0 ? SwipeDirection.Left : SwipeDirection.Right, 0, over));
                Watch(1 / 30f);
            }
        }

        // Steps frames of a thirtieth of a second and notes the longest way the lens made in one.
        // Movement outside it would be charged to the next frame watched.
        void Watch(float seconds)
        {
            for (var t = 0f; t < seconds; t += 1 / 30f)
            {
                Loop.Step();
                farthest = MathF.Max(farthest, Vector3.Distance(last, Lens.Position));
                last = Lens.Position;
            }
        }
    }

    /// <summary>
    /// The allowed arc runs from 325 through 0 to 50. At 51 turning on is refused, while 59 may
    /// turn back by -1. 314 is refused even though +1 leads towards 325.
    /// </summary>
    [Theory]
    [InlineData(340, 1, true)]
    [InlineData(20, 1, true)]
    [InlineData(51, 1, false)]
    [InlineData(59, -1, true)]
    [InlineData(200, -1, false)]
    [InlineData(314, 1, false)]
    public void A_part_turns_within_its_angles(float yaw, int direction, bool allowed) => Assert.Equal(allowed, new RotationLimit(50, 325, true).IsInDiapason(yaw, direction));

    [Fact]
    public void Every_part_can_be_turned_to_both_sides()
    {
        var pivot = GarageScene.Make()[0].AllInChildren<LobbyStylingRotation>(true).Single();
        foreach (var part in Enum.GetValues<StylingType>())
            foreach (var form in Enum.GetValues<TruckForm>())
                foreach (var side in new[] { -1, 1 })
                    Assert.True(pivot.GetStylingRotationLimit(part, form)?.IsInDiapason(pivot.Transform.LocalEuler.Y, side) ?? true, $"{part} {form} {side}");
    }

    [Fact]
    public void The_furnished_layout_is_taken_back_whole()
    {
        Folders.Packaged = TestScreens.Packed;
        var moved = new SceneObject("Lobby_Camera");
        moved.Transform.LocalPosition = Vector3.One;
        // One object is off from the start and the other on. Restore must bring back each one's
        // former state and not simply switch both on.
        SceneObject hidden = new("ReflectionPlane"), basin = new("Garage_UI_Basin");
        hidden.SetActive(false);
        var layout = new FurnishedGarageLayout(moved.Scene);
        layout.Apply();
        Assert.Equal((false, false), (hidden.ActiveSelf, basin.ActiveSelf));
        layout.Restore();
        Assert.Equal((false, true, Vector3.One), (hidden.ActiveSelf, basin.ActiveSelf, moved.Transform.LocalPosition));
    }
}
