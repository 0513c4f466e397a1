/*
 * Turns a TruckPlan into a scene object in two stages: Draw fills a Model with the chassis and one
 * of three cabs, then Make shows that model under a root and hooks up styling, cab springs and
 * lights. Cab meshes hang below Cabin so they can move on its springs, while chassis meshes hang
 * on the root and stay still. Drawing has to be finished before the Show calls, which take their
 * meshes from the filled model.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>The exterior of a truck: chassis, a cab on springs, lamps, and the places for styling parts.</summary>
internal static class TruckLooks
{
    public static Model Draw(TruckPlan plan, Grade grade)
    {
        var model = new Model(grade);
        Draw(model, plan);
        return model;
    }

    public static void Draw(Model model, TruckPlan plan)
    {
        new Chassis(model, plan).Build();
        // IsCovered is asked first, so a covered truck shows the cloth whether or not it has a
        // bonnet.
        if (plan.IsCovered) new CoveredCab(model, plan).Build();
        else if (plan.HasBonnet) new AmericanCab(model, plan).Build();
        else new EuropeanCab(model, plan).Build();
    }

    public static SceneObject Make(TruckPlan t, Grade grade)
    {
        var root = new SceneObject($"{t.Name}_Exterior_{grade}");
        var model = Draw(t, grade);
        var paint = Looks.Paint(t.Name + " Paint", Rgba.Hex(t.Color.Hex), grade);

        var hinge = new Vector3(0, 1.1f, t.Nose - 0.3f);
        var cabin = new SceneObject("Cabin", root.Transform);
        // Minus the hinge cancels the offset of a cabin standing at the hinge, so cab meshes can
        // keep truck coordinates.
        var inCab = VehicleRig.Spot("Cab", -hinge, cabin);
        var decals = new TruckDecals(t);
        var body = model.ShowBody(inCab, paint, decals.Place);
        var chassis = model.ShowChassis(root, paint, decals.Place);

        // On the root, so that skirts and tanks of the chassis take the cab's paint.
        var styling = root.Add<StylingObjects>();
        (styling._painting._targetObject, styling._vinil._targetObject, styling._skin._targetObject) = (body, body, body);
        styling._stripes = model.ShowStripes(inCab);
        styling._bullbar.ParentObject = VehicleRig.Spot("Bullbar", new(0, 0.78f, t.Nose + (t.HasBonnet ? 0.24f : 0.12f)), root);
        styling._roof._parentObject = VehicleRig.Spot("Roof", RoofMount(t), inCab);

        var exterior = new ExteriorController { _meshRenderer = [chassis, body] };
        exterior.cabineController = CabinRig.Make(cabin, hinge, new Vector3(2.4f, t.Roof - 1.1f, t.Bonnet + t.CabLength - 0.3f), styling);
        AddLights(exterior.lights, model, root, inCab, t);
        root.Add(exterior);
        return root;
    }

    /// <summary>On the flat of the roof, or just before a deflector.</summary>
    private static Vector3 RoofMount(TruckPlan t) =>
        t.Deflector > 0 ? new(0, t.Roof - 0.04f, t.RoofFront + 0.06f) : new(0, t.Roof, MathF.Min(t.CabBack + t.CabLength * 0.55f, t.RoofFront - 0.15f));

    private static void AddLights(Lights lights, Model model, SceneObject root, SceneObject inCab, TruckPlan t)
    {
        Looks.Wire(lights, model.ShowLamps(root));
        Looks.Wire(lights, model.ShowLamps(inCab, true));
        // These points follow the lenses the cabs draw: 1.08 and 0.88 across with a bonnet, about
        // 0.98 and 0.77 without, hence the 0.2 step inwards for full beam. Move a lens and this
        // must move too.
        var lamp = t.HasBonnet ? new Vector3(1.08f, 1.08f, t.Axles[0] + 0.95f) : new Vector3(0.97f, 0.85f, t.Nose + 0.12f);
        Looks.AddBeams(lights.headLights, root, lamp, false);
        Looks.AddBeams(lights.fullBeams, root, lamp - new Vector3(0.2f, 0, 0), true);
        Looks.AddFlares(lights.headLights, root, lamp, Rgba.Hex("#FFF0CF"), 0.7f);
        Looks.AddFlares(lights.stopLights, root, new(0.70f, 0.80f, t.Tail - 0.14f), Rgba.Hex("#FF2A14"), 0.35f);
    }
}
