/*
 * Puts trucks through four trials on the test road and prints a line of figures for each truck or
 * train: steering at speed, braking, hitting a trunk, and getting up after being tipped over. Run
 * picks the trials by argument, or takes all four without one. Each trial calls Start for every
 * single attempt, which resets the services and enters the road anew, so nothing carries over from
 * the attempt before. The game is global state, so a truck from an earlier Start must not be used
 * after the next.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Tests;
using Haulvane.Game.Truck;

namespace Haulvane.Playthrough.Road;

/// <summary>Drives every truck on a plain, alone and with trailers, and tells how they handle.</summary>
public static class HandlingMeter
{
    /// <summary>
    /// Order matters: Trains skips the first two, which it pairs with all trucks itself.
    /// </summary>
    private static readonly string[] trailers = ["", "Curtain", "Flatbed", "Tipper", "Timber", "Tanker", "LowLoader"];

    public static int Run(string[] args)
    {
        var all = args.Length == 0;
        if (all || args.Contains("steer")) foreach (var (truck, trailer) in Trains()) Steer(truck, trailer);
        if (all || args.Contains("brake")) foreach (var truck in Trucks()) Brake(truck);
        if (all || args.Contains("trunks")) Trunks();
        if (all || args.Contains("tipped")) foreach (var (truck, trailer) in Trains()) Tipped(truck, trailer);
        return 0;
    }

    private static int[] Trucks()
    {
        Start(1, "");
        return [.. TruckTemplates.Instance.Templates.Where(t => t.type != TruckType.UNDER_DEVELOPMENT).Select(t => t.id)];
    }

    /// <summary>
    /// Each truck alone, each with the curtain trailer, and truck 1 with the other five: 4 trucks
    /// would give 4 + 4 + 5 = 13 trains.
    /// </summary>
    private static IEnumerable<(int, string)> Trains() =>
        Trucks().Select(t => (t, "")).Concat(Trucks().Select(t => (t, "Curtain"))).Concat(trailers.Skip(2).Select(t => (1, t)));

    private static VehicleController Start(int truck, string trailer)
    {
        Services.ResetAll();
        TestRoad.Enter(truck);
        if (trailer.Length > 0) TestRoad.Trailers.AttachTrailerByName(trailer, "", "");
        TestRoad.Run(1);
        return TestRoad.Truck;
    }

    private static void Steer(int id, string trailer)
    {
        var line = $"{Name(id, trailer),-24}";
        foreach (var speed in new[] { 5, 30, 60, 80, 90 })
        {
            var truck = Start(id, trailer);
            SyntheticInput.Down(Key.W);
            TestRoad.Roll(speed);
            TestRoad.Run(0.3f);
            SyntheticInput.Down(Key.D);
            var (half, lean, way) = (0f, 0f, 0f);
            var full = truck.steering.LimitAt(speed);
            // 240 frames are 8 s: right for the first 151 of them, then left until the end.
            for (var i = 0; i < 240; i++)
            {
                // The speed stays.
                if (truck.SpeedKPH > speed) { SyntheticInput.Up(Key.W); } else SyntheticInput.Down(Key.W);
                Loop.Step();
                // Taken once, at the first frame with half the full angle: i = 8 gives 0.30 s. It
                // stays 0 if that angle is never reached.
                if (half == 0 && truck.steering.Angle >= full / 2) half = (i + 1) / 30f;
                lean = MathF.Max(lean, MathF.Max(Lean(truck), truck.TrailerVC is { } t ? Lean(t) : 0));
                // And at once the other way.
                if (i == 150) { SyntheticInput.Up(Key.D); SyntheticInput.Down(Key.A); }
                // After 60 steps, hence the "in 2 s" of the report.
                if (i == 59) way = MathF.Abs(Turn.ToEuler(truck.Transform.Rotation).Y);
            }
            line += $" | {speed,2}: half {half:F2} s, {full,4:F1} deg, {way,3:F0} in 2 s, lean {lean,3:F0}{(lean > 60 ? " TIPPED" : "")}";
        }
        Console.WriteLine(line);
    }

    /// <summary>
    /// Degrees of roll, either side alike: 90 lying on the side. Upside down it adds 90 to the
    /// remaining slope, so a roll of 178 gives 2 + 90 = 92, enough to count as tipped. The clamp
    /// keeps a rounding error beyond 1 from turning the arcsine into NaN.
    /// </summary>
    private static float Lean(VehicleController v) => MathF.Abs(MathF.Asin(Math.Clamp(v.Transform.Right.Y, -1, 1))) * 180 / MathF.PI + (v.Transform.Up.Y < 0 ? 90 : 0);

    private static void Brake(int id)
    {
        var line = $"{Name(id, ""),-24}";
        foreach (var (speed, hand) in new[] { (30, false), (60, false), (85, false), (50, true) })
        {
            var truck = Start(id, "");
            TestRoad.Roll(speed);
            TestRoad.Run(0.2f);
            var controls = Objects.Find<MobileInputManager>()!;
            if (hand) controls.HandBrakeDownProcess(1); else controls.BrakeDownProcess(1);
            var (from, pitch, rear) = (truck.Transform.Position, 0f, 0f);
            // Gives up after 10 s if the truck has not come down to 1 km/h.
            for (var i = 0; i < 300 && truck.SpeedKPH > 1; i++)
            {
                Loop.Step();
                // Positive with the nose down; rising above level is not recorded.
                pitch = MathF.Max(pitch, -MathF.Asin(truck.Transform.Forward.Y) * 180 / MathF.PI);
                rear = MathF.Max(rear, truck.Transform.ToWorldPoint(new Vector3(0, 0, -2.1f)).Y);
            }
            line += $" | {(hand ? "hand " : "")}{speed}: {Vector3.Distance(from, truck.Transform.Position),3:F0} m, pitch {pitch:F1}, rear up {rear:F2} m";
        }
        Console.WriteLine(line);
    }

    private static void Trunks()
    {
        var (thrown, worst, drives) = (0, 0f, 0);
        foreach (var id in new[] { 1, 3, 9 })
            foreach (var trailer in new[] { "", "Curtain" })
                for (var n = 0; n < 40; n++)
                {
                    // Speeds from 20 to 80, up to 1.3 m aside, turned by -16 to 16 degrees, and
                    // every third with the pedal down. Drive 8 goes at 30, 0.94 m to the negative
                    // side, turned by 8 degrees, without the pedal.
                    var speed = 20 + n % 7 * 10;
                    var over = HitTrunk(Start(id, trailer), speed, (n * 0.37f % 2.6f) - 1.3f, n % 5 * 8 - 16, n % 3 == 0);
                    drives++;
                    worst = MathF.Max(worst, over);
                    if (over > 3) thrown++;
                }
        Console.WriteLine($"{drives} drives into a trunk: {thrown} thrown, at most {worst:F0} km/h faster than before");
    }

    /// <summary>How much faster it ever is afterwards, in km/h; with the pedal down upwards only.</summary>
    public static float HitTrunk(VehicleController truck, float speed, float aside, float turn, bool pressOn)
    {
        var trunk = TestRoad.AddTrunk(new Vector3(aside, 0, 12));
        truck.Transform.Rotation = Turn.FromEuler(0, turn, 0);
        TestRoad.Roll(speed);
        if (pressOn) SyntheticInput.Down(Key.W);
        var fastest = 0f;
        for (var i = 0; i < 240; i++)
        {
            Loop.Step();
            // With the pedal down the truck gains speed by itself, so only its rise counts, less 8
            // km/h: rising at 3 m/s gives 10.8 - 8 = 2.8, just under the 3 that Trunks calls
            // thrown.
            fastest = MathF.Max(fastest, pressOn ? speed + truck.Velocity.Y * 3.6f - 8 : truck.Velocity.Length() * 3.6f);
            if (i == 150) SyntheticInput.Up(Key.W);
        }
        // Takes away the trunk it laid itself, so a caller can go on with the road.
        Objects.DestroyNow(trunk);
        return fastest - speed;
    }

    private static void Tipped(int id, string trailer)
    {
        var line = $"{Name(id, trailer),-24}";
        foreach (var (what, turn) in new[] { ("left", new Vector3(0, 0, 92)), ("right", new Vector3(0, 0, -92)), ("roof", new Vector3(0, 0, 178)), ("nose", new Vector3(85, 0, 0)) })
        {
            var truck = Start(id, trailer);
            if (what == "nose" && trailer != "") continue;
            TestRoad.Tip(turn, what == "nose" ? 4 : 2.6f);
            var seconds = 0f;
            // Done once truck and trailer stand within about 14 degrees of upright, on the ground,
            // and more than 1 s has passed; a missing trailer counts as upright. After 30 s the
            // report says NEVER.
            for (; seconds < 30 && !(seconds > 1 && truck.Transform.Up.Y > 0.97f && (truck.TrailerVC?.Transform.Up.Y ?? 1) > 0.97f && truck.IsGrounded()); seconds += 1f / 30) Loop.Step();
            line += $" | {what} {(seconds < 30 ? $"{seconds:F1} s" : "NEVER")}";
        }
        Console.WriteLine(line);
    }

    private static string Name(int id, string trailer) => $"{TruckTemplates.Instance.GetTruck(id)!.truck_prefab} {trailer}";
}
