/*
 * Checks the traffic lights and the signs that decide which turn a car may take at a crossing. The
 * tests of lights bind a freshly loaded table to the scene's container and then step the loop, 30
 * steps to the second. The tests of signs link approaches with each other and register cars on one
 * of them to see what another still allows, and one test drives a car through an exit gate.
 * Services are shared, so they are reset before and after each test.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Tests.Traffic;

/// <summary>Who may go at a crossing.</summary>
public sealed class CrossingRuleTests : IDisposable
{
    public CrossingRuleTests()
    {
        Services.ResetAll();
        RealTables.Use(RealTables.Packed);
    }

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void The_lights_of_both_streets_turn_green_and_never_together()
    {
        new SceneObject("Rules").Add<CrossroadsInstaller>();
        Scenes.Active.Container.Bind(Loaded());
        var (a, b) = (Light(TrafficLightType.cross01_1), Light(TrafficLightType.cross01_2));
        var (greenA, greenB) = (0, 0);
        // These are 41 seconds, in which either street is green for about 16. Looking in each step
        // also shows that the rule and the forward lamp agree and that exactly one lamp is lit.
        for (var i = 0; i < 30 * 41; i++)
        {
            Loop.Step();
            var (goA, goB) = (a.CanMove(TurnType.Forward), b.CanMove(TurnType.Forward));
            Assert.False(goA && goB);
            Assert.Equal(goA, a._forwardGreenLight!.ActiveSelf);
            Assert.Equal(1, new[] { a._forwardGreenLight, a._yellowLight, a._redLight }.Count(lamp => lamp!.ActiveSelf));
            (greenA, greenB) = (greenA + (goA ? 1 : 0), greenB + (goB ? 1 : 0));
        }
        Assert.InRange(greenA / 30f, 15.8f, 16.2f);
        Assert.InRange(greenB / 30f, 15.8f, 16.2f);
    }

    /// <summary>A phase may leave the lamps for straight on as they were. Without arrows the turns speak through the forward green.</summary>
    [Theory]
    [InlineData(false, TrafficLightColor.R, false)]
    [InlineData(false, TrafficLightColor.G, true)]
    [InlineData(true, TrafficLightColor.R, true)]
    public void Without_an_arrow_the_forward_green_shows_who_may_turn(bool hasArrow, TrafficLightColor left, bool isGreen)
    {
        var types = Loaded();
        // The collection was loaded for this test alone, so its phases can be replaced. Both
        // phases keep the same left section, so a change of phase does not change what the case
        // says about the left turn.
        types.GeTypeData(TrafficLightType.cross01_1)!.traffic_light_phases =
        [
            new() { phase_id = 0, left_section_status = left, forward_section_status = TrafficLightColor.Gb, duration = 60 },
            new() { phase_id = 1, left_section_status = left, forward_section_status = TrafficLightColor.G, duration = 1 },
        ];
        Scenes.Active.Container.Bind(types);
        var light = Light(TrafficLightType.cross01_1);
        if (hasArrow) light._leftGreenLight = light._rightGreenLight = new("Arrow", light.Transform);
        Loop.Step();
        Assert.True(light._forwardGreenLight!.ActiveSelf);
        // After the first step the lamp is lit in every case; the cases part only within these 40
        // steps, some 1.3 seconds.
        for (var i = 0; i < 40; i++) Loop.Step();
        Assert.Equal(isGreen, light._forwardGreenLight.ActiveSelf);
    }

    /// <summary>Seen from one approach: who is on the crossing, and which turns that leaves free.</summary>
    [Theory]
    [InlineData("left", TurnType.Forward, "")]
    [InlineData("left", TurnType.Left, "Right")]
    [InlineData("left", TurnType.Right, "Forward Right Left")]
    [InlineData("opposite", TurnType.Forward, "Forward Right")]
    [InlineData("opposite", TurnType.Left, "")]
    [InlineData("right", TurnType.Forward, "Right")]
    [InlineData("right", TurnType.Left, "Right")]
    [InlineData("right", TurnType.Right, "Right Left")]
    public void Nobody_cuts_off_who_is_on_the_crossing(string from, TurnType turn, string free)
    {
        var (own, others) = Approaches();
        others[from].CrossroadSign.AddCar(Car(turn));
        // A car from the left going straight blocks all three turns, while one from the opposite
        // side going straight leaves forward and right and bars only the left turn across its
        // path.
        Assert.Equal(free, string.Join(' ', new[] { TurnType.Forward, TurnType.Right, TurnType.Left }.Where(own.CrossroadSign.CanMove)));
    }

    [Fact]
    public void A_long_row_lets_somebody_in_who_waits()
    {
        var (own, others) = Approaches();
        var (patient, other) = (own.CrossroadSign, others["left"].CrossroadSign);
        var first = Car(TurnType.Forward);
        Assert.True(other.LetIn(first));
        for (var i = 0; i < 30 * 7; i++)
        {
            // The car is registered anew in each step while the other side keeps asking and is
            // refused. After 7 seconds the busy side refuses its own next car, and the waiting one
            // gets in once the first has left.
            other.AddCar(first);
            Assert.False(patient.LetIn(Car(TurnType.Forward)));
            Loop.Step();
        }
        Assert.False(other.LetIn(Car(TurnType.Forward)));
        other.RemoveCar(first);
        Assert.True(patient.LetIn(Car(TurnType.Forward)));
    }

    [Theory]
    [InlineData("Saloon")]
    [InlineData("LorryTrailer")]
    public void Who_leaves_the_crossing_is_gone_when_its_trailer_is_too(string model)
    {
        var lane = new TestLane();
        var gate = TestLane.Across(100, "Exit", GameLayers.Trigger);
        // As a trigger the gate notices who passes without stopping him.
        gate.Get<BoxCollider>()!.IsTrigger = true;
        var approach = new CrossroadSignContainer { _exitTriggers = [gate.Add<CrossroadGate>()] };
        new SceneObject("Approach").Add(approach);
        var car = lane.Add(60, model, 8);
        approach.CrossroadSign.AddCar(car);
        for (var i = 0; i < 600 && !approach.CrossroadSign.IsForwardFree; i++) Loop.Step();
        Assert.True(approach.CrossroadSign.IsForwardFree);
        // The crossing becomes free only when the tail is through the gate at 100: the position
        // measured is the trailer's, or the car's own if it has none.
        Assert.InRange((car.Trailer ?? car.Transform).Position.Z, 96, 125);
    }

    private static TrafficLightCollection Loaded()
    {
        var lights = new TrafficLightCollection();
        lights.Load(Game.Data.ModelManager.DeployPath);
        return lights;
    }

    private static TrafficLight Light(TrafficLightType type)
    {
        var o = new SceneObject("Light");
        SceneObject Lamp() => new("Lamp", o.Transform);
        return (TrafficLight)o.Add(new TrafficLight { _type = type, _forwardGreenLight = Lamp(), _yellowLight = Lamp(), _redLight = Lamp() });
    }

    private static (CrossroadSignContainer Own, Dictionary<string, CrossroadSignContainer> Others) Approaches()
    {
        CrossroadSignContainer Approach() => new SceneObject("Approach").Add<CrossroadSignContainer>();
        var (own, left, opposite, right) = (Approach(), Approach(), Approach(), Approach());
        (own._leftSideSign, own._forwardtSideSign, own._rightSideSign) = (left, opposite, right);
        // Only the left approach gets a link back, through which it can learn that somebody waits
        // at `own`.
        left._rightSideSign = own;
        return (own, new() { ["left"] = left, ["opposite"] = opposite, ["right"] = right });
    }

    /// <summary>
    /// The car stands in no lane: the turn of its path's node edge is what the signs have to judge
    /// by.
    /// </summary>
    private static TrafficCarAI Car(TurnType turn)
    {
        var car = new SceneObject("Car").Add<TrafficCarAI>();
        Waypoint Point() => new(Guid.NewGuid(), 0, 0, 0, false, PointType.NodePoint, CrossroadType.Uncontrolled, AccessType.PlayerAndBot, CarSize.All);
        car.Path = new NavigationPath { NodeEdge = TestLane.Edge(Point(), Point(), turn) };
        return car;
    }
}
