using System.Numerics;
using Jitter2;
using Jitter2.Dynamics;

namespace Haulvane.Engine;

/// <summary>
/// Lets solids touch each other in a world of their own. The first touch has its code translated, which takes longer than a frame: better behind
/// a loading screen than at the first kerb.
/// </summary>
internal static class Rehearsal
{
    private static bool done;

    public static void Run()
    {
        if (done) return;
        done = true;
        using var bench = new Workbench();
        using var world = new World();
        MovingSolid first = MakeBox(world, new(0, 0.4f, 0)), second = MakeBox(world, new(0.3f, 1.2f, 0.2f));
        var ground = new FixedGround(first.Collider, [0, 0, 0, 0], 1, 4, 0, 0);
        ground.Place(new Pose(new(-2, 0, -2), Quaternion.Identity));
        var kerb = new FixedForm(first.Collider, new BoxForm(default, new(0.5f)));
        kerb.Place(new Pose(new(0.7f, 0, 0), Quaternion.Identity));
        for (var i = 0; i < 5; i++)
        {
            ground.Touch(world, first);
            kerb.Touch(world, first);
            kerb.Overlaps(second, second.RigidBody.Orientation, second.RigidBody.Position);
            world.Step(Time.FixedStep, false);
        }
    }

    private static MovingSolid MakeBox(World world, Vector3 place)
    {
        var o = new SceneObject("Rehearsal");
        o.Transform.Position = place;
        var collider = o.Add<BoxCollider>();
        var owner = new BodyState(o.Add<Body>(), world.CreateRigidBody());
        var solid = new MovingSolid(collider, owner);
        solid.Set(collider.FormAt(Vector3.One)!, Pose.Identity, default);
        owner.Solids.Add(solid);
        owner.Rigid.AddShape(solid, MassInertiaUpdateMode.Preserve);
        owner.ApplyMass();
        return solid;
    }
}
