/*
 * Lays the live instruments over the dark glasses that CabinShapes models in the dashboard. Add
 * builds the dials, the navigator and three supply gauges, each on a world canvas of its own from
 * Canvas, and hands their parts to the panels that drive them. Layouts are written in units of a
 * millimetre and shrunk to metres by the canvas. The places and sizes come from CabinShapes, so
 * glass and instrument move together.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Content.Vehicles;

using Icon = Haulvane.Game.UI.Icon;
using Place = Haulvane.Game.UI.Place;

/// <summary>What lights up on the dashboard: speed, turn signals, the way left, and what is left of the supplies.</summary>
internal static class CabinInstruments
{
    /// <summary>Metres for one unit of the layouts below.</summary>
    private const float Unit = 0.001f;

    /// <summary>
    /// Supply appends its canvas to the list as a side effect, so Instruments is filled only after
    /// all three calls; copied earlier, it would lack the gauges.
    /// </summary>
    public static void Add(VehicleSalon salon, CabinShapes shapes, SceneObject root)
    {
        List<SceneObject> canvases = [Dials(shapes, root), Navigator(shapes, root)];
        var panel = new UISalonResourcesPanel();
        (panel.FuelIndicator, salon.ResourcesPanelFuel) = Supply("fuel", -1, shapes, root, canvases);
        (panel.EnergyIndicator, salon.ResourcesPanelEnergy) = Supply("energy", 0, shapes, root, canvases);
        (panel.DurabilityIndicator, salon.ResourcesPanelDamage) = Supply("durability", 1, shapes, root, canvases);
        root.Add(panel);
        salon.Instruments = [.. canvases];
    }

    private static SceneObject Dials(CabinShapes shapes, SceneObject root)
    {
        var dial = new Dial { Place = Place.Hung(Edge.Top, 0, 12, Dial.Width, Dial.Height), Arc = 0.024f };
        Icon left = new("steer-left") { Color = Palette.Go.Upper, Place = Place.Hung(Edge.Left, 38, 0, 52, 52) }, right = new("steer-right") { Color = Palette.Go.Upper, Place = Place.Hung(Edge.Right, 38, 0, 52, 52) };
        // The canvas is built first; the labels, needle and lamps are then looked up by name in
        // the built pieces and given to the speed panel and the turn signals.
        var canvas = Canvas("Dials", shapes.Dials, CabinShapes.DialsSize, root, dial, left, right);
        // The lever's place is told by the lever here.
        dial.Get<UiRect>("Gears").Object.SetActive(false);
        dial.Object.Transform.LocalScale = new(1.2f);
        canvas.Add(new SalonSpeedPanel
        {
            SpeedText1 = dial.Get<UiLabel>("Digit 1"), SpeedText2 = dial.Get<UiLabel>("Digit 2"), SpeedText3 = dial.Get<UiLabel>("Digit 3"),
            _scaleText = dial.Get<UiLabel>("Unit"), SpeedTransform = dial.Get<UiRect>("Needle").Object, RpmImage = dial.Get<UiImage>("Arc"),
        });
        canvas.Add(new SalonTurnSignals { LeftBlinker = left.Get<UiImage>(), RightBlinker = right.Get<UiImage>() });
        return canvas;
    }

    private static SceneObject Navigator(CabinShapes shapes, SceneObject root)
    {
        // In the upper half: the pedals on the screen cover the lower one.
        var distance = new Text("") { Place = Place.Across(14, 44, 64, 8), Style = TypeStyle.Hero.Sized(34), Align = TextAlign.Center };
        var way = new Piece { Name = "Way", Children = [new Icon("finish") { Color = Palette.Orange, Place = Place.At(16, 14, 44, 44) }, distance] };
        var canvas = Canvas("Way left", shapes.Navigator, CabinShapes.NavigatorSize, root, new Icon("map") { Color = Palette.Chalk.Fade(0.14f), Place = Place.Hung(Edge.Bottom, 0, 8, 88, 88) }, way);
        // The panel receives the whole "Way" piece, so that icon and distance can be handled as
        // one, while the map icon behind them stays outside it.
        canvas.Add(new UIMiniMapDistance { DistanceText = distance.Get<UiLabel>(), TextObject = way.Object });
        return canvas;
    }

    /// <summary>
    /// Builds one gauge and returns it with the collider of its panel, which Add stores in the
    /// salon. The place is -1, 0 or 1, counted from the middle gauge.
    /// </summary>
    private static (UISalonResourceIndicator, Collider) Supply(string kind, int place, CabinShapes shapes, SceneObject root, List<SceneObject> canvases)
    {
        // The shift comes before the leaning, so it runs along the tilted panel: place -1 lies
        // 0.095 m to the left in the panel's own x. CabinShapes.Instruments uses the same product
        // for the glass.
        var at = Matrix4x4.CreateTranslation(place * CabinShapes.ResourcePitch, 0, 0) * shapes.Resources;
        var icon = new Icon(kind) { Place = Place.Hung(Edge.Top, 0, 8, 38, 38) };
        var percentage = new Text("100%") { Place = Place.AcrossBottom(22, 26), Style = TypeStyle.Heading.Sized(22), Align = TextAlign.Center };
        // The array matters: a bare Select would make new pieces each time it is read, and the
        // gauge would hold cells other than those on the canvas. The cells start at 8, 26, 44 and
        // 62 and are 15 wide, which leaves 8 free at both ends of the 85 units.
        var cells = Enumerable.Range(0, 4).Select(i => new Piece
        {
            Name = $"Cell {i + 1}", Place = Place.Hung(Edge.BottomLeft, 8 + i * 18, 10, 15, 7), Parts = [new UiImage { Color = Rgba.White, TakesHits = false }, new UIFillableCell()],
        }).ToArray();
        var canvas = Canvas(kind, at, CabinShapes.ResourceSize, root, [icon, percentage, .. cells]);
        canvases.Add(canvas);
        var gauge = new UISalonResourceIndicator { Icon = icon.Get<UiImage>(), Percentage = percentage.Get<UiLabel>(), Cells = [.. cells.Select(c => c.Get<UIFillableCell>())] };
        canvas.Add(gauge);
        return (gauge, CabinLooks.Touched(CabinLooks.Stand(kind + " panel", at, root), new(CabinShapes.ResourceSize, 0.05f)));
    }

    /// <summary>A surface just before the glass, as large as it.</summary>
    private static SceneObject Canvas(string name, Matrix4x4 place, Vector2 size, SceneObject root, params Piece[] children)
    {
        // The shift towards the driver is applied in the panel's own space, before it leans, so
        // the gap stays square to the glass.
        var stand = CabinLooks.Stand(name, Matrix4x4.CreateTranslation(0, 0, -0.004f) * place, root);
        // Size in units, then scaled back: the dials' 0.46 m become 460 units, and the scale of
        // 0.001 makes them 0.46 m again.
        var surface = new Piece { Name = "Surface", Place = Place.Hung(Edge.Center, 0, 0, size.X / Unit, size.Y / Unit), Parts = [new UiCanvas { Kind = CanvasKind.World }], Children = children }.Build(stand.Transform);
        surface.Transform.LocalScale = new(Unit);
        foreach (var o in surface.SelfAndDescendants()) o.Layer = Layers.Default;
        return stand;
    }
}
