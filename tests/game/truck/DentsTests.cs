/*
 * Hits a truck at chosen places and reads from its paint material which damage textures are set.
 * Hit turns a place on the truck into a contact in the world, and Shown lists the textures for
 * front, left and right, with a dash for none. The durability has to be lowered before a hit,
 * because the kind of damage is taken from it at that moment.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;
using static Haulvane.Game.Truck.CollisionHandler;

namespace Haulvane.Game.Tests;

/// <summary>Marks on the truck's body.</summary>
public sealed class DentsTests : IDisposable
{
    public DentsTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void Dents_show_where_it_was_hit_and_go_when_it_is_mended()
    {
        var truck = TestRoad.Enter(prepare: () => (SettingsData.Quality.Value, WorldInfo.Status.Value) = (SettingsData.Qualities.High, PlayerStatus.ROAD));
        var durability = PlayerResourceData.DurabilityResource!;
        durability.SetValueClamped(durability.MaxValue * 0.5f);
        Hit(truck, new(1, 1, -0.1f));
        // In the middle of the rear: none of the three sides gets a mark from it.
        Hit(truck, new(0, 1, -3));
        Assert.Equal("- - Damage_Right_Small", Shown(truck));

        // A new coat of paint hides nothing.
        truck.vehicleQualityController!.StylingInstal([]);
        Hit(truck, new(0.2f, 1, 3));
        Assert.Equal("Damage_Straight_Small - Damage_Right_Small", Shown(truck));

        durability.Add(durability.MaxValue, true, true);
        Assert.Equal("- - -", Shown(truck));
    }

    /// <summary>
    /// The normal is the same for every hit, so only the place can make the difference between the
    /// sides.
    /// </summary>
    private static void Hit(VehicleController truck, Vector3 place) =>
        truck.Get<CollisionVisual>()!.CollisionDamage(new ContactPoint(truck.Transform.ToWorldPoint(place), Vector3.UnitX, null!, null!), PlayerResourceData.DurabilityResource!.GetDamageType(), 5);

    private static string Shown(VehicleController truck)
    {
        // Fetched anew at each call, so that a material changed by styling is the one examined.
        var paint = truck.vehicleQualityController!.ExteriorController()!.cabineController!.StylingObjects!._painting._targetObject!.SharedMaterial!;
        return string.Join(" ", new[] { CollisionSide.FRONT, CollisionSide.LEFT, CollisionSide.RIGHT }.Select(side => paint.Texture(CollisionVisual.GetShaderTextureName(side))?.Name ?? "-"));
    }
}
