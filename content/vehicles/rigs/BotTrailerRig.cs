/*
 * Builds a trailer under a lorry: a physical root with hull, coupling and six wheels, and three
 * bodies of which none is switched on here. The constructor makes the root first, since wheels and
 * bodies hang on it, and hands the bodies to TruckBotTrailerSelect. MakeBody draws a body twice,
 * and WithFar keeps the simpler mesh for the distance.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;

namespace Haulvane.Content.Vehicles;

/// <summary>What the long lorries of the traffic pull: one of three bodies on the same wheels. It stays switched off until its lorry couples it.</summary>
internal sealed class BotTrailerRig
{
    private static readonly TrailerPlan plan = new() { Name = "Curtain", Kind = TrailerKind.Curtain, Length = 12, Kingpin = 4.6f, Axles = [-2.0f, -3.3f, -4.6f] };

    /// <summary>
    /// Hull, coupling and wheels are made from the plan above alone, so these variants must keep
    /// its length, kingpin and axles.
    /// </summary>
    private static readonly (TrailerPlan Plan, string Skin)[] bodies =
    [
        (plan, "Curtain_KaltbruggFreight"),
        (plan with { Name = "Reefer", Kind = TrailerKind.Reefer, Color = Rgba.Hex("#F4F3EE") }, "Reefer_MaisonVarenne"),
        (plan with { Name = "Tanker", Kind = TrailerKind.Tanker, Color = Rgba.Hex("#E4E1DA"), Top = 3.7f }, "Tanker_TinajaOil"),
    ];

    public BotTrailerRig(SceneObject lorry, float coupling)
    {
        // Brings the kingpin over the lorry's coupling: with the coupling at z = -3 the root lies
        // at -7.6, and the kingpin, 4.6 ahead of it, at -3 again.
        Root = VehicleRig.Spot("Trailer", new(0, 0, coupling - plan.Kingpin), lorry);
        (Root.Tag, Root.Layer) = ("TrafficCar", GameLayers.Traffic);
        Root.SetActive(false);
        Root.Add<Body>().Mass = 9000;
        Root.Add(new CenterOfMass { emptyTruck = new(0, 1.5f, 0) });
        var hull = Root.Add<BoxCollider>();
        (hull.Center, hull.Size, hull.Grip) = (new(0, 2.5f, 0), new(2.5f, 2.8f, plan.Length), 0.3f);
        Root.Add(new Coupling { Anchor = new(0, VehicleRig.CouplingHeight, plan.Kingpin), OtherAnchor = new(0, VehicleRig.CouplingHeight, coupling) });
        // In the order of the axles, left before right.
        Wheels = [.. plan.Axles.SelectMany(axle => new[] { Wheel(axle, -1), Wheel(axle, 1) })];
        Root.Add(new TruckBotTrailerSelect { TrailersBodys = [.. bodies.Select(b => MakeBody(b.Plan, b.Skin))] });
    }

    public SceneObject Root { get; }
    public SimpleWheel[] Wheels { get; }

    private SimpleWheel Wheel(float axle, int side)
    {
        var place = VehicleRig.Spot(side < 0 ? "Left wheel" : "Right wheel", new(side * VehicleRig.HalfTrack, VehicleRig.WheelRadius, axle), Root);
        var model = WheelLooks.Make("Wheel", Disk.Steel, false, Grade.Medium);
        model.Transform.SetParent(place.Transform, false);
        // The model is a left wheel, so it is mirrored to turn its outer face to the right.
        if (side > 0) model.Transform.LocalScale = new(-1, 1, 1);
        var wheel = new SimpleWheel { Radius = VehicleRig.WheelRadius };
        place.Add(wheel);
        return wheel;
    }

    private SceneObject MakeBody(TrailerPlan body, string skin)
    {
        var o = new SceneObject(body.Name, Root.Transform);
        var paint = Looks.Paint(skin, body.Color, Grade.Medium);
        paint.Set("_SkinTex", HaulierPictures.Make(skin));
        // Both come from the same plan, so their pieces match one to one and the far mesh can use
        // the near one's materials.
        Model near = TrailerLooks.Draw(body, Grade.Medium), far = TrailerLooks.Draw(body, Grade.Low);
        var decals = new TrailerDecals(body);
        WithFar(near.ShowBody(o, paint, decals.Place), far.ShowBody(o, paint, decals.Place));
        WithFar(near.ShowChassis(o, paint), far.ShowChassis(o, paint));
        WithFar(near.ShowLampsAsOne(o), far.ShowLampsAsOne(o));
        o.SetActive(false);
        return o;
    }

    /// <summary>The simpler one stands in for the other from afar.</summary>
    private static void WithFar(MeshRenderer near, MeshRenderer far)
    {
        (near.FarMesh, near.FarDistance) = (far.Mesh, 80);
        // The far object was needed for its mesh, which the near renderer now holds.
        Objects.DestroyNow(far.Object);
    }
}
