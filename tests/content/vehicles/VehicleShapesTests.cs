using Haulvane.Content.Vehicles;

namespace Haulvane.Content.Tests;

public class VehicleShapesTests
{
    public static TheoryData<string> AllTrucks => [.. Trucks.All.Select(t => t.Name)];
    public static TheoryData<string> AllTrailers => [.. Trailers.All.Select(t => t.Name)];

    [Theory, MemberData(nameof(AllTrucks))]
    public void Trucks_keep_to_their_triangles(string name) =>
        Check(grade => TruckLooks.Draw(Trucks.All.First(t => t.Name == name), grade).TriangleCount);

    [Theory, MemberData(nameof(AllTrailers))]
    public void Trailers_keep_to_their_triangles(string name) =>
        Check(grade => TrailerLooks.Draw(Trailers.All.First(t => t.Name == name), grade).TriangleCount);

    private static void Check(Func<Grade, int> triangles)
    {
        int low = triangles(Grade.Low), medium = triangles(Grade.Medium), high = triangles(Grade.High);
        Assert.True(low is > 200 and < 2600, $"Low has {low} triangles.");
        Assert.True(medium > low && medium < 5500, $"Medium has {medium} triangles.");
        Assert.True(high > medium && high < 9500, $"High has {high} triangles.");
    }
}
