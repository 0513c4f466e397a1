/*
 * Assembles the staff's panel and their map as two separate canvases and returns the root object
 * of each. The panel comes together in stages: the window and the pages that refer to it are made
 * first, then the canvas is built, and only then are objects parented, tabs attached and buttons
 * wired, because those steps read Object from the pieces. One UIAdminWindow is shared by the tabs,
 * the log lists and the canvas components. The damage cubes and the free camera are made inactive
 * here and handed to the world page, whose cards work with them.
 */
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The panel of the staff, its button, and its places on the map. Their texts are those of the tools themselves and are not translated.</summary>
public static class AdminScreens
{
    /// <summary>
    /// The log question and report use order 190, which lies between these two.
    /// </summary>
    private const int AboveWindows = 240, AboveMap = 120;

    public static SceneObject[] Make() => [Panel(), Map()];

    private static SceneObject Panel()
    {
        // The window exists before its frame does, so that pages can hold it while they are being
        // described; it joins the frame's object further down.
        var (window, cubes, eye) = (new UIAdminWindow(), DamageCubes(), FreeCamera());
        // Each call returns two pieces: index 0 is the full page for the tabs, index 1 the small
        // list that sits directly on the canvas, outside the frame.
        var (events, errors) = (LogPages.Events(window), LogPages.Errors(window));
        var (open, lights) = (Movable("AdminButton", "ADMIN", 0), Movable("LightButton", "LIGHTS", 110));
        // Position is the link between a page, its name and its tab: entry i here must belong to
        // entry i of names, since ShowWindow receives that i.
        Piece[] pages = [PlayerPage.Make(window), WorldPage.Make(cubes, eye, open, lights), ShopPage.Make(window), events[0], errors[0]];
        string[] names = ["PLAYER", "WORLD", "SHOP", "EVENTS", "LOG"];
        // Tabs are 140 wide and start every 146, so the fifth runs from 600 to 740 and leaves room
        // for the close key at 754. A sixth would run into it.
        var keys = names.Select((name, i) => new Piece
        {
            Name = name + " tab", Place = Place.At(16 + i * 146, 14, 140, 48), Children = [AdminPieces.Option(name)],
        }).ToArray();
        var speed = new Piece
        {
            Name = "Speed", Place = Place.At(830, 14, 360, 48),
            Children = [.. new[] { "Now", "Most", "Least", "Average" }.Select((name, i) => new Text { Name = name, Place = Place.At(i * 90, 0, 88, 48), Style = TypeStyle.Caption, Color = Palette.Sand })],
            Logic = p => [new FPSCounter { _textFps = p.Get<UiLabel>("Now"), _textFpsMax = p.Get<UiLabel>("Most"), _textFpsMin = p.Get<UiLabel>("Least"), _textFpsAvg = p.Get<UiLabel>("Average") }],
        };
        var close = new Button { Name = "Close", Place = Place.At(754, 12, 56, 52), Icon = "close" };
        var frame = new Piece
        {
            Name = "Panel", Place = Place.Inset(14), Plate = "window", IsHidden = true,
            Children = [.. keys, speed, close, new Piece { Name = "Pages", Place = Place.Inset(16, 74, 16, 14), Children = pages }],
        };
        // The logic of the Switches card reads the objects of open and lights, so both belong to
        // this canvas and are listed ahead of the frame.
        var canvas = new ScreenCanvas { Name = "AdminPanel", Order = AboveWindows, Children = [open, lights, events[1], errors[1], frame] };
        canvas.Build(null);
        cubes.Transform.SetParent(canvas.Object.Transform);
        eye.Transform.SetParent(canvas.Object.Transform);

        frame.Object.Add(window);
        // The tab made here for key i is the same instance that is added to that key's object just
        // below.
        window._windows = [.. keys.Select((key, i) => new UIAdminTab { _window = pages[i].Object, _tab = key.Get<UiImage>() })];
        for (var i = 0; i < keys.Length; i++)
        {
            keys[i].Object.Add(window._windows[i]);
            keys[i].Get<UiButton>().Wired.To(window.ShowWindow, i);
        }
        close.Get<UiButton>().Wired.To(window.Hide);
        open.Get<UIMoveBtn>().Pressed.To(window.ClickOpen);

        var controller = new UIAdminController { _uiAdminWindow = window };
        foreach (var part in new Component[]
        {
            controller, new UIAdminInstaller { _controller = controller }, new UIAdminActivate { _btnAdmin = open.Object }, new UIAdminArea { _adminWindow = window }, new UIAdminSessionTimer(),
        }) canvas.Object.Add(part);
        return canvas.Object;
    }

    /// <summary>At the upper edge, until somebody pulls it elsewhere.</summary>
    private static Piece Movable(string name, string caption, float x) => new()
    {
        Name = name, Place = Place.Hung(Edge.Top, x, 0, 96, 36), Plate = "glass", IsHidden = true, Parts = [new UIMoveBtn()],
        Children = [new Text(caption) { Style = TypeStyle.Caption, Align = TextAlign.Center }],
    };

    /// <summary>Ahead of the truck, side by side: light, heavier, heavy.</summary>
    private static SceneObject DamageCubes()
    {
        // The cubes are children of one inactive object, so activating the parent brings out all
        // three. Their x is 4 * (i - 1), giving -4, 0 and 4, and the mass grows tenfold from 40 to
        // 4000. The tag also serves as object and mesh name.
        var cubes = new SceneObject("DamageCubes");
        cubes.SetActive(false);
        foreach (var (i, tag, mass, color) in new[] { (0, "LightObject", 40, "#E8C65A"), (1, "MediumObject", 400, "#E07B39"), (2, "HeavyObject", 4000, "#B23A32") })
        {
            var cube = new SceneObject(tag, cubes.Transform) { Tag = tag, Transform = { LocalPosition = new(4 * (i - 1), 1, 14) } };
            var shape = new MeshBuilder();
            shape.Box(default, new(1.5f), MeshBuilder.Paint(color), 0.05f);
            cube.Add(new MeshRenderer { Mesh = shape.Build(tag), SharedMaterial = new Material("Lit") });
            cube.Add(new BoxCollider { Size = new(1.5f) });
            cube.Add(new Body { Mass = mass });
        }
        return cubes;
    }

    private static SceneObject FreeCamera()
    {
        var eye = new SceneObject("FreeCamera");
        eye.SetActive(false);
        // The inverted mask leaves out the interface, map and minimap layers and keeps the rest.
        eye.Add(new Camera { Far = 4000, Depth = 5, LayerMask = ~(1 << Layers.UI | 1 << GameLayers.Map | 1 << GameLayers.MiniMap) });
        eye.Add(new FlyCamera());
        return eye;
    }

    private static SceneObject Map()
    {
        var point = new UIAdminMapPoint { Height = 20 };
        // The offsets from -10 to 10 make a sign of 20 by 20 around its anchor. It stays hidden
        // because it is the template that UIAdminMap receives, not a place of its own.
        var sign = new Piece { Name = "Point", Place = new(default, default, new(0.5f), new(-10, -10), new(10, 10)), IsHidden = true, Parts = [new UiImage { Sprite = Skin.Shape("disc"), HitMargin = 8 }, new UiButton(), point] };
        var canvas = new ScreenCanvas { Name = "AdminMap", Order = AboveMap, Children = [sign] };
        canvas.Build(null);
        point._pointImage = sign.Get<UiImage>();
        sign.Get<UiButton>().Wired.To(point.Teleport);
        canvas.Object.Add(new UIAdminMap { UIPointTemplate = point });
        return canvas.Object;
    }
}
