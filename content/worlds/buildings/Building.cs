/*
 * Describes a building by kind, place, heading and seed, and derives its measures from these.
 * SizeOf is the common source: Ground turns the size into an oriented rectangle, Roof widens that
 * rectangle, and BuildingShapes draws to the same size. Nothing is stored besides the four values,
 * so the results are worked out anew at each call.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>
/// Shed is the one kind without a case in SizeOf and in BuildingShapes.DrawHere, where it takes the
/// default. A new kind left out there would get a shed's size and look without any error. The
/// numeric values also serve as seeds in WorldSamples, so a changed order changes the samples.
/// </summary>
public enum BuildingKind { Chalet, Cottage, TownHouse, Shop, Inn, Barn, Farm, Church, Chapel, Shed, Hotel, Adobe, StoreFront, Ranch, WaterTower, WindPump, Diner, Motel, Mission, Mansard, MansardShop, StoneHouse, Manor, StoneBarn, StoneChurch, Windmill, Calvary, GrandHotel, Warehouse, Containers, HarbourCrane, Lighthouse, BusShelter, Billboard }

/// <summary>A building and where it stands. Its front looks along its heading.</summary>
public sealed record Building(BuildingKind Kind, Vector3 Place, float Heading, int Seed)
{
    /// <summary>Across the front and from front to back.</summary>
    public static Vector2 SizeOf(BuildingKind kind, int seed)
    {
        // Two draws with different salts let width and depth vary apart. With a = b = 0.5 a chalet
        // measures 11.25 by 12. Ground and DrawHere must pass the same seed, or the walls would
        // not fit the ground. Kinds with plain numbers ignore the seed.
        float a = Noise.Chance(seed, 1, 70), b = Noise.Chance(seed, 2, 70);
        return kind switch
        {
            BuildingKind.Chalet => new(10 + 2.5f * a, 11 + 2 * b),
            BuildingKind.Cottage => new(11 + 3 * a, 8.5f + b),
            BuildingKind.TownHouse or BuildingKind.Shop => new(10 + 3 * a, 11 + b),
            BuildingKind.Inn => new(17, 13),
            BuildingKind.Hotel => new(34, 15),
            BuildingKind.Barn => new(10 + 2 * a, 14 + 4 * b),
            BuildingKind.Farm => new(22 + 4 * a, 12),
            BuildingKind.Church => new(11, 27),
            BuildingKind.Chapel => new(5, 7),
            BuildingKind.BusShelter => new(5.5f, 3),
            BuildingKind.Billboard => new(10, 2),
            BuildingKind.Adobe => new(10 + 4 * a, 9 + 2 * b),
            BuildingKind.StoreFront => new(9 + 2.5f * a, 13),
            BuildingKind.Ranch => new(17 + 4 * a, 9),
            BuildingKind.WaterTower => new(5, 5),
            BuildingKind.WindPump => new(7.5f, 4),
            BuildingKind.Mansard or BuildingKind.MansardShop => new(9.5f + 3.5f * a, 10.5f + b),
            BuildingKind.GrandHotel => new(32, 14),
            BuildingKind.StoneHouse => new(12 + 4 * a, 8 + b),
            BuildingKind.Manor => new(23 + 3 * a, 11),
            BuildingKind.StoneBarn => new(11 + 2 * a, 16 + 4 * b),
            BuildingKind.StoneChurch => new(11.5f, 28),
            BuildingKind.Windmill => new(7, 7),
            BuildingKind.Warehouse => new(13 + 3 * a, 17 + 3 * b),
            BuildingKind.Containers => new(12.5f, 5.4f),
            BuildingKind.HarbourCrane => new(10, 8),
            BuildingKind.Lighthouse => new(7, 7),
            BuildingKind.Calvary => new(3, 3),
            BuildingKind.Diner => new(16, 7.5f),
            BuildingKind.Motel => new(26 + 4 * a, 8),
            BuildingKind.Mission => new(11, 22),
            _ => new(4.5f, 4),
        };
    }

    /// <summary>The mast of a motel's sign, seen from its middle.</summary>
    public static Vector3 MastOf(Vector2 size) => new(-size.X / 2 + 1, 0, size.Y / 2 + 3);

    /// <summary>How far a porch stands out before the front: no pavement runs under it.</summary>
    public static float PorchOf(BuildingKind kind) => kind switch { BuildingKind.StoreFront => 2.6f, BuildingKind.Ranch => 2.3f, _ => 0 };

    /// <summary>Its walls up to the eaves, for what runs into them.</summary>
    public float Height => Kind switch { BuildingKind.Chapel or BuildingKind.Shed or BuildingKind.BusShelter or BuildingKind.Calvary => 3, BuildingKind.Mansard or BuildingKind.MansardShop or BuildingKind.GrandHotel or BuildingKind.TownHouse or BuildingKind.Shop or BuildingKind.Inn or BuildingKind.Hotel => 9, _ => 6 };

    /// <summary>How far its roof reaches beyond the walls.</summary>
    public float Eaves => Kind switch { BuildingKind.Chalet or BuildingKind.Inn or BuildingKind.Hotel => 1.4f, BuildingKind.Farm or BuildingKind.Barn => 1.2f, _ => 0.7f };

    /// <summary>With its eaves: no roof reaches into another.</summary>
    public LevelGround Roof
    {
        get
        {
            // A table apart from Eaves: a barn has 0.9 here and 1.2 there. For chalet, barn, inn,
            // hotel and farm these are the overhangs with which BuildingShapes draws their roofs,
            // so a change to one needs the other.
            var eaves = Kind switch { BuildingKind.Inn or BuildingKind.Hotel => 1.4f, BuildingKind.Chalet => 1.3f, BuildingKind.Farm => 1.2f, BuildingKind.Barn => 0.9f, BuildingKind.Motel => 1.2f, _ => 0.5f };
            // Grows by the same amount on all four sides. A farm of 22 by 12 has half sizes 11 and
            // 6, and with its eaves 12.2 and 7.2.
            return Ground with { HalfLength = Ground.HalfLength + eaves, HalfWidth = Ground.HalfWidth + eaves };
        }
    }

    public LevelGround Ground
    {
        get
        {
            // Length runs along the heading, so it takes the depth, size.Y, and the width takes
            // the front, size.X. A grand hotel of 32 by 14 gets half length 7 and half width 16.
            var size = SizeOf(Kind, Seed);
            return new(new(Place.X, Place.Z), WorldPlan.Forward(Heading), size.Y / 2, size.X / 2, Place.Y);
        }
    }
}
