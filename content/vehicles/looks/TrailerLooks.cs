/*
 * Puts together a trailer's exterior. Draw makes only the geometry, and Make turns it into
 * renderers, gives them paint and the plain skin, wires the lamps and adds the cargos. Body and
 * chassis take the same paint and the same decal mapping.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>The exterior of a trailer: frame, load, lamps, and the cargos that it can show.</summary>
internal static class TrailerLooks
{
    public static Model Draw(TrailerPlan plan, Grade grade)
    {
        var model = new Model(grade);
        new TrailerFrame(model, plan).Build();
        // Kinds not named here, new ones included, get OpenBodies.
        if (plan.Kind is TrailerKind.Curtain or TrailerKind.Reefer) new BoxBody(model, plan).Build(); else new OpenBodies(model, plan).Build();
        return model;
    }

    public static SceneObject Make(TrailerPlan t, Grade grade)
    {
        var root = new SceneObject($"{t.Name}_Exterior_{grade}");
        var model = Draw(t, grade);
        var paint = Looks.Paint(t.Name + " Skin", t.Color, grade);
        paint.Set("_SkinTex", HaulierPictures.Make(t.Name + "_Plain"));
        // The first renderer is the one that wears the haulier's skin.
        var exterior = new ExteriorController { _meshRenderer = [model.ShowBody(root, paint, new TrailerDecals(t).Place), model.ShowChassis(root, paint, new TrailerDecals(t).Place)] };
        Looks.Wire(exterior.lights, model.ShowLamps(root));
        // Z grows towards the front, so taking 0.12 off Back sets the flares behind the trailer;
        // AddFlares mirrors 0.64 to the other side.
        Looks.AddFlares(exterior.lights.stopLights, root, new(0.64f, 0.93f, t.Back - 0.12f), Rgba.Hex("#FF2A14"), 0.35f);
        root.Add(exterior);
        AddCargos(t, new SceneObject("Cargo", root.Transform));
        return root;
    }

    /// <summary>All are there and hidden; the game shows one.</summary>
    private static void AddCargos(TrailerPlan t, SceneObject place)
    {
        foreach (var name in Cargos.On(t.Kind))
        {
            // A new builder for each cargo keeps one load out of the next one's mesh.
            var b = new MeshBuilder();
            Cargos.Draw(name, b, t);
            var cargo = new SceneObject(name, place.Transform);
            var renderer = cargo.Add<MeshRenderer>();
            (renderer.Mesh, renderer.SharedMaterials) = (b.Finished(name), [Looks.Own]);
            cargo.SetActive(false);
        }
    }
}
