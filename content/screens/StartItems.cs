/*
 * Supplies what is read by name at the very start: build settings, the list of scenes, the first
 * scene, the loading screen and the overlays. Each item pairs a path with a function, and Resource
 * marks it as a resource. The first scene holds the project updater and the controller for
 * entering the game, and the remaining methods build objects in code that are returned ready
 * wired.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;
using Haulvane.Game.World;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>What the program reads by name before any table is there: the build's settings, the first scene, the loading screen.</summary>
public static class StartItems
{
    private const string Source = "screens";

    /// <summary>
    /// Includes the Overlays list below, so an overlay added there appears here as well. The start
    /// scene is the one entry whose kind is changed to Scene.
    /// </summary>
    public static IEnumerable<ContentItem> All =>
    [
        Resource(BuildSettings.fileName, Build),
        Resource(SceneCollection.fileName, () => new SceneCollection { scenesInfo = [.. Worlds.Select(w => new SceneInfo { sceneName = w + "Occlusion", childs = [new() { sceneName = LevelUpScreen.Scene }] })] }),
        // All content comes with the program: there is nothing to fetch in packets.
        Resource("Contents", () => """{"Packets": []}"""),
        Resource("Scenes/" + SceneLoader.StartScreen, FirstScene) with { Kind = ContentKind.Scene },
        Resource("Prefabs/CanvasLoading", LoadingScreen.Make),
        .. Overlays,
        .. LoadingPictures.All,
    ];

    /// <summary>Made once, and kept above every scene.</summary>
    public static IEnumerable<ContentItem> Overlays =>
    [
        Resource("Prefabs/UIBlackout", Blackout),
        Resource("Prefabs/UIConnectionError", Screens.Overlays.Connection),
        Resource("Prefabs/UISystemMessage", Screens.Overlays.Messages),
        Resource("Prefabs/UILogCatcher", LogScreens.Catcher),
        Resource("Prefabs/UISyncError", LogScreens.SyncError),
        Resource("Prefabs/BackGroundCamera", Background),
    ];

    /// <summary>
    /// Each name gets "Occlusion" appended in the scene collection, as in "FranceOcclusion", and
    /// has the level-up scene as its child. A new world needs its name here to be listed.
    /// </summary>
    private static readonly string[] Worlds = ["Switzerland", "France", "Arizona", "FTUE"];

    /// <summary>
    /// Takes a function and not a finished object, so listing the items builds none of them.
    /// </summary>
    private static ContentItem Resource(string path, Func<object> make) => new(path, make, Source) { IsResource = true };

    private static BuildSettings Build()
    {
        // T picks the store's own settings type, while the shared values are written once. The
        // bundle name doubles as the prefix for purchases, so changing it changes both.
        static T Market<T>(string bundle) where T : MarketInfo, new() => new()
        {
            ProductName = "Haulvane", CompanyName = "Haulvane", Bundle = bundle, IAP_Prefix = bundle, Version = "1.0.0", BuildVersion = 1,
        };
        // The market field names Google as the target; the other entries are filled in as well,
        // each with its own bundle name.
        return new()
        {
            DeployURL = "", AssetBundlesMode = AssetBundlesMode.DEBUG, EmulatorEnabled = true, EmulatorOffline = true,
            markets = new()
            {
                market = TargetMarket.GOOGLE,
                GooglePlay = Market<MarketInfoGooglePlay>("game.haulvane"),
                GooglePlayTest = Market<MarketInfoGooglePlay>("game.haulvane.test"),
                GooglePlayPremium = Market<MarketInfoGooglePlay>("game.haulvane.premium"),
                Ios = Market<MarketInfoIOS>("game.haulvane.ios"),
                IosTest = Market<MarketInfoIOS>("game.haulvane.ios.test"),
            },
        };
    }

    private static SceneObject[] FirstScene()
    {
        var start = new SceneObject("ProjectUpdater");
        // The controller is added first because the updater on the same object needs a reference
        // to it.
        var enter = start.Add<EnterGameController>();
        start.Add<ProjectUpdater>()._enterGameController = enter;
        return [start];
    }

    private static SceneObject Background()
    {
        var o = new SceneObject("BackGroundCamera");
        // An empty layer mask means that this camera draws no objects and only clears to a colour.
        // Its depth of -100 is lower than the -20 of the small map and the 50 of the large one.
        var camera = new Camera { Clear = ClearKind.Color, LayerMask = 0, Depth = -100, OrthographicSize = 1, PostEffects = false, SeesFog = false };
        o.Add(camera);
        o.Add(new BackGroundCamera { _camera = camera });
        return o;
    }

    private static SceneObject Blackout()
    {
        UiImage Cover(Rgba color) => new() { Color = color };
        var wheel = new Icon("tyre") { Name = "Tyre", Place = Place.Hung(Edge.Center, 0, -28, 56, 56), Color = Palette.Orange };
        var text = new Text { Name = "Text", Place = Place.Hung(Edge.Center, 0, 36, 900, 44), Style = TypeStyle.Body.Sized(26), Align = TextAlign.Center };
        // The wheel and text share a group, so they can be faded or hidden together. The piece is
        // a child of Obscure below, and so is not visible while that is hidden.
        var journey = new Piece { Name = "Journey", Parts = [new UiGroup()], Children = [wheel, text] };
        // The overlay is created before the canvas, which takes its sorting order and both cover
        // images from it.
        var overlay = new UIBlackout { _windowBack = Cover(Palette.DimRoad), _obscure = Cover(Rgba.Black) };
        var canvas = new ScreenCanvas
        {
            Name = "UIBlackout", Order = overlay._windowSortingOrder,
            Children = [new Piece { Name = "WindowBack", IsHidden = true, Parts = [overlay._windowBack] }, new Piece { Name = "Obscure", IsHidden = true, Parts = [overlay._obscure], Children = [journey] }],
            Parts = [overlay],
        };
        // Canvas, group and label can be fetched only from a built tree, so the overlay's last
        // three references are filled in after this call.
        canvas.Build(null);
        (overlay._blackoutCanvas, overlay._journey, overlay._journeyText) = (canvas.Get<UiCanvas>(), journey.Get<UiGroup>(), text.Get<UiLabel>());
        // Unscaled, so the wheel keeps turning when game time is slowed or stopped.
        wheel.Object.Add(new SimpleRotation { _direction = new(0, 0, -360), _speed = 1.6f, _transforms = [wheel.Object.Transform], _unscaled = true });
        return canvas.Object;
    }
}
