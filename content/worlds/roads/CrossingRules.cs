using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>Who may go first: the lights of a crossing, or the stop lines of one without, with the volumes by which they know their cars.</summary>
internal sealed class CrossingRules(SceneObject cell, Vector3 corner)
{
    /// <summary>Cars stop about three metres before what they see: so they come to stand at the painted line.</summary>
    private const float CarsKeepAway = 2.4f;

    private static readonly Rgba[] shine = [Rgba.Hex("FF4A36"), Rgba.Hex("FFC23A"), Rgba.Hex("4CF08A")];

    public void Make(Crossing crossing)
    {
        if (crossing.Place.Crossing == CrossingKind.Lights) Lights(crossing);
        else if (crossing.Place.Crossing == CrossingKind.Signs) Signs(crossing);
        else if (crossing.Place.Crossing == CrossingKind.Roundabout) Ring(crossing);
    }

    private void Lights(Crossing crossing)
    {
        var lights = crossing.Arms.Select(arm => Light(crossing, arm)).ToArray();
        for (var i = 0; i < lights.Length; i++)
        {
            // Both directions of a street are green together.
            var turned = MathF.Abs(MathF.IEEERemainder(crossing.Arms[i].Heading - crossing.Arms[0].Heading, 180));
            lights[i]._type = turned < 45 ? TrafficLightType.cross01_1 : TrafficLightType.cross01_2;
            if (Towards(crossing, i, 180) is not { } opposite) continue;
            lights[i]._oppositeLight = lights[opposite];
            lights[i].ExitTrigger = Across(crossing.Arms[opposite], crossing.Throat + 3, 1, GameLayers.Trigger, "Exit").Add<TrafficLightTrigger>();
        }
    }

    private TrafficLight Light(Crossing crossing, Arm arm)
    {
        var (foot, heading) = CrossingFurniture.Post(crossing, arm);
        var o = new SceneObject("TrafficLight", cell.Transform);
        o.Transform.LocalPosition = foot - corner;
        o.Transform.LocalEuler = new(0, heading, 0);
        var light = o.Add<TrafficLight>();
        (light._redLight, light._yellowLight, light._forwardGreenLight) = (Lamp(o, 0), Lamp(o, 1), Lamp(o, 2));
        light.EnterTrigger = StopLine(arm, crossing.Throat + CarsKeepAway);
        return light;
    }

    /// <summary>One colour in both heads of a post.</summary>
    private static SceneObject Lamp(SceneObject light, int number)
    {
        var group = new Group("Lamp", hasFar: false);
        foreach (var head in CrossingFurniture.Heads)
        {
            var lens = head + CrossingFurniture.Lens(number) - Vector3.UnitZ * 0.012f;
            group.Near(Surface.Lamp, 60).Cylinder(lens, lens - Vector3.UnitZ * 0.01f, 0.125f, 0.125f, 10, shine[number]);
        }
        var lamp = group.Build(light, Layers.Default).First();
        lamp.Get<MeshRenderer>()!.CastsShadow = false;
        return lamp;
    }

    private void Signs(Crossing crossing)
    {
        var containers = crossing.Arms.Select(_ => Child("Approach").Add<CrossroadSignContainer>()).ToArray();
        var exits = crossing.Arms.Select(arm => Exit(arm, crossing.Throat - 8)).ToArray();
        for (var i = 0; i < containers.Length; i++)
        {
            var arm = crossing.Arms[i];
            containers[i].Transform.LocalPosition = arm.At(crossing.Throat).Middle - corner;
            containers[i]._stoplineCollider = StopLine(arm, crossing.Throat + CarsKeepAway);
            containers[i]._crossroadEnterCollider = Across(arm, crossing.Throat, -1, GameLayers.Trigger, "Enter").Add<CrossroadGate>();
            containers[i]._exitTriggers = exits;

            // Clockwise is to the left of who comes in.
            containers[i]._leftSideSign = Towards(crossing, i, 90) is { } left ? containers[left] : null;
            containers[i]._forwardtSideSign = Towards(crossing, i, 180) is { } forward ? containers[forward] : null;
            containers[i]._rightSideSign = Towards(crossing, i, 270) is { } right ? containers[right] : null;
        }
    }

    /// <summary>Before the lane that leads away: until others are here, who passes it is gone. It is wide, since many come round a corner.</summary>
    private CrossroadGate Exit(Arm arm, float away)
    {
        var exit = Across(arm, away, 1, GameLayers.Trigger, "Exit");
        Widen(exit, 4);
        return exit.Add<CrossroadGate>();
    }

    /// <summary>To the right of who looks away from the crossing, or to the left.</summary>
    private static void Widen(SceneObject line, float metres)
    {
        var box = line.Get<BoxCollider>()!;
        (box.Center, box.Size) = (new(metres / 2, 0, 0), box.Size + new Vector3(MathF.Abs(metres), 0, 0));
    }

    /// <summary>Who comes around goes first: a sign of its own on the ring counts who passes an approach.</summary>
    private void Ring(Crossing crossing)
    {
        const float before = 55, behind = -30;
        foreach (var arm in crossing.Arms)
        {
            var ring = Child("Ring").Add<CrossroadSignContainer>();
            ring._crossroadEnterCollider = OnRing(crossing, arm.Heading + before, "Enter");
            ring._exitTriggers = [OnRing(crossing, arm.Heading + behind, "Exit")];
            var approach = Child("Approach").Add<CrossroadSignContainer>();
            approach._leftSideSign = ring;
            approach._stoplineCollider = StopLine(arm, crossing.OuterRadius + 1);
            // Here the way swings out to the right already.
            Widen(approach._stoplineCollider.Object, -3);
        }
    }

    private CrossroadGate OnRing(Crossing crossing, float heading, string name)
    {
        var o = Child(name);
        o.Layer = GameLayers.Trigger;
        var out_ = WorldPlan.Forward(heading);
        o.Transform.LocalPosition = crossing.Middle + new Vector3(out_.X * crossing.LaneRadius, 1.15f, out_.Y * crossing.LaneRadius) - corner;
        o.Transform.LocalEuler = new(0, heading, 0);
        var box = o.Add<BoxCollider>();
        (box.IsTrigger, box.Size) = (true, new(0.4f, 1.7f, crossing.OuterRadius - crossing.InnerRadius));
        return o.Add<CrossroadGate>();
    }

    private TrafficLightTrigger StopLine(Arm arm, float away)
    {
        var line = Across(arm, away, -1, GameLayers.TrafficLight, "StopLine");
        line.Tag = "TrafficLight";
        return line.Add<TrafficLightTrigger>();
    }

    /// <summary>A low wall of air across one lane: 1 for the cars that leave the crossing, -1 for those that come.</summary>
    private SceneObject Across(Arm arm, float away, int hand, int layer, string name)
    {
        var spot = arm.At(away);
        var o = Child(name);
        o.Layer = layer;
        o.Transform.LocalPosition = spot.Beside(hand * spot.HalfWidth / 2, 1.15f) - corner;
        o.Transform.LocalEuler = new(0, MathF.Atan2(spot.Forward.X, spot.Forward.Y) * (180 / MathF.PI), 0);
        var box = o.Add<BoxCollider>();
        (box.IsTrigger, box.Size) = (true, new(spot.HalfWidth - 0.4f, 1.7f, 0.4f));
        return o;
    }

    private SceneObject Child(string name) => new(name, cell.Transform);

    /// <summary>The arm that lies so many degrees clockwise of another, if one does.</summary>
    private static int? Towards(Crossing crossing, int arm, float turn)
    {
        for (var i = 0; i < crossing.Arms.Count; i++)
            if (i != arm && MathF.Abs(MathF.IEEERemainder(crossing.Arms[i].Heading - crossing.Arms[arm].Heading - turn, 360)) < 44) return i;
        return null;
    }
}
