using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>Makes a part of an exterior the cabin, which nods on its springs.</summary>
internal static class CabinRig
{
    /// <param name="hinge">Where it hangs on the chassis, in the truck's space; its own origin lies there.</param>
    /// <param name="size">Of the cabin; its middle lies above and behind the hinge.</param>
    public static CabineController Make(SceneObject cabin, Vector3 hinge, Vector3 size, StylingObjects styling)
    {
        cabin.Layer = GameLayers.Cabin;
        cabin.Transform.LocalPosition = hinge;
        var weight = cabin.Add<BoxCollider>();
        (weight.Center, weight.Size) = (new Vector3(0, size.Y / 2, -size.Z / 2), size);
        var body = cabin.Add<Body>();
        (body.Mass, body.Kinematic) = (900, true);
        var mount = new Mount { OtherAnchor = hinge };
        cabin.Add(mount);
        var controller = new CabineController { CabineRigidbody = body, _configurableJoint = mount, StylingObjects = styling };
        cabin.Add(controller);
        return controller;
    }
}
