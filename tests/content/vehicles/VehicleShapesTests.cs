/*
 * Holds the generated vehicles to their triangle budgets and checks that their measures fit
 * together. Trucks and trailers are drawn by name at three grades and passed through Check, which
 * wants more triangles at each higher grade within fixed limits. Traffic cars are built as whole
 * rigs and counted per level, and the last test pairs each truck with each trailer by arithmetic
 * alone, without drawing them.
 */
using Haulvane.Content.Vehicles;
using Haulvane.Engine;

namespace Haulvane.Content.Tests;

public class VehicleShapesTests
{
    /// <summary>
    /// Names are passed instead of the trucks themselves, so each case shows up under a readable
    /// name; the test looks the truck up again.
    /// </summary>
    public static TheoryData<string> AllTrucks => [.. Trucks.All.Select(t => t.Name)];
    public static TheoryData<string> AllTrailers => [.. Trailers.All.Select(t => t.Name)];

    [Theory, MemberData(nameof(AllTrucks))]
    public void Trucks_keep_to_their_triangles(string name) =>
        Check(grade => TruckLooks.Draw(Trucks.All.First(t => t.Name == name), grade).TriangleCount);

    [Theory, MemberData(nameof(AllTrailers))]
    public void Trailers_keep_to_their_triangles(string name) =>
        Check(grade => TrailerLooks.Draw(Trailers.All.First(t => t.Name == name), grade).TriangleCount);

    /// <summary>Each painted part of a car must be there at every distance, and each wheel under the hull.</summary>
    [Fact]
    public void Traffic_cars_are_whole()
    {
        foreach (var looks in CarLooks.All)
        {
            var car = new CarRig(looks);
            Assert.Equal(3, car.Bodies.Count);
            Assert.Equal(looks.Axles.Length * 2, car.Root.AllInChildren<SimpleWheel>(true).Count());
            Assert.Single(car.Root.AllInChildren<Collider>(true));
            // Positions are relative to the car, so a wheel's centre must lie less than half the
            // hull's size from the middle, sideways and lengthwise.
            Assert.All(car.FrontWheels.Concat(car.BackWheels), w => Assert.True(MathF.Abs(w.Transform.LocalPosition.X) < car.Hull.Size.X / 2 && MathF.Abs(w.Transform.LocalPosition.Z) < car.Hull.Size.Z / 2));
            var triangles = car.Levels.Select(level => level.Sum(o => o.AllInChildren<MeshRenderer>(true).Sum(r => r.Mesh!.Indices.Count / 3))).ToArray();
            // Level 0 is the most detailed. Level 1 must be strictly simpler, while level 2 may
            // equal level 1 if it stays below 3500.
            Assert.True(triangles[0] < 9500 && triangles[1] < triangles[0] && triangles[2] <= triangles[1] && triangles[2] < 3500, $"{looks.Name}: {string.Join(", ", triangles)}");
        }
    }

    /// <summary>The front corners of a trailer swing past the cab, and a cooling unit past the stacks.</summary>
    [Fact]
    public void Every_trailer_turns_behind_every_cab()
    {
        foreach (var truck in Trucks.All)
            foreach (var trailer in Trailers.All)
            {
                var ahead = trailer.Front - trailer.Kingpin;
                // In a bend the front corner moves on a circle around the coupling, with half the
                // width, 1.25, as one leg. With the front 1 ahead of the kingpin the radius is
                // 1.60, not 1, and 0.05 must still remain to the cab.
                Assert.True(truck.Coupling + MathF.Sqrt(ahead * ahead + 1.25f * 1.25f) < truck.CabBack - 0.05f, $"{trailer.Name} hits {truck.Name} in a bend.");
                // Its lamps swing past the neck of a low-loader.
                var behind = truck.Coupling - truck.Tail + 0.1f;
                // The same circle for the truck's tail: with behind at 1.2 the radius is 1.53, so
                // the neck must begin more than 1.73 behind the kingpin.
                if (trailer.Kind == TrailerKind.LowLoader) Assert.True(MathF.Sqrt(behind * behind + 0.95f * 0.95f) < trailer.Kingpin - trailer.Neck - 0.2f, $"The tail of {truck.Name} sticks into the neck.");
                // The unit reaches 0.48 beyond the trailer's front. Stacks behind the cab raise
                // the gap needed from 0.05 to 0.27.
                if (trailer.Kind == TrailerKind.Reefer) Assert.True(truck.Coupling + ahead + 0.48f < truck.CabBack - (truck.Stacks > 0 ? 0.27f : 0.05f), $"{truck.Name} has no room for a cooling unit.");
            }
    }

    private static void Check(Func<Grade, int> triangles)
    {
        int low = triangles(Grade.Low), medium = triangles(Grade.Medium), high = triangles(Grade.High);
        Assert.True(low is > 200 and < 2600, $"Low has {low} triangles.");
        Assert.True(medium > low && medium < 5500, $"Medium has {medium} triangles.");
        Assert.True(high > medium && high < 9500, $"High has {high} triangles.");
    }
}
