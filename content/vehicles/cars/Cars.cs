/*
 * Lists the measures of the traffic's vehicles as plain data. Cars and buses are side outlines
 * from which CarPlan derives length, belt and height and which CarBody draws; lorries are truck
 * plans, one of them copied from the player's trucks. What an entry leaves out keeps the default
 * of its record.
 */
using static Haulvane.Content.Vehicles.Outline;

namespace Haulvane.Content.Vehicles;

/// <summary>All cars and buses of the traffic. Lorries are drawn like the player's trucks.</summary>
internal static class Cars
{
    /// <summary>
    /// CarBody relies on positions in these arrays: Body[0] is the lower back, Body[2] the upper
    /// rear edge, Body[^1] the lower front, and Axles has the front one first. The windscreen's
    /// foot, Cabin[0], sets the belt and lies slightly below the top of the body, so that no gap
    /// shows between the two.
    /// </summary>
    public static readonly CarPlan[] All =
    [
        new()
        {
            // These points give a back of -2.0, a front of 2.0, a belt of 0.95 and a height of
            // 1.49. The single post makes two panes on each side.
            Name = "Hatchback", Width = 1.78f, Axles = [1.28f, -1.26f], Posts = [-0.32f],
            Body = Of((-1.93f, 0.30f), (-2.0f, 0.55f), (-1.93f, 0.95f), (0.98f, 0.96f), (1.70f, 0.80f), (1.95f, 0.62f), (2.0f, 0.42f), (1.93f, 0.26f)),
            Cabin = Of((0.98f, 0.95f), (0.22f, 1.47f), (-1.38f, 1.49f), (-1.86f, 0.95f)),
        },
        new()
        {
            Name = "Saloon", Width = 1.82f, Axles = [1.42f, -1.38f], Posts = [-0.28f],
            Body = Of((-2.22f, 0.32f), (-2.3f, 0.55f), (-2.24f, 0.96f), (-1.72f, 1.0f), (0.92f, 0.95f), (1.92f, 0.80f), (2.25f, 0.62f), (2.3f, 0.42f), (2.22f, 0.25f)),
            Cabin = Of((0.94f, 0.94f), (0.16f, 1.43f), (-0.98f, 1.44f), (-1.70f, 0.99f)),
        },
        new()
        {
            Name = "Estate", Width = 1.83f, Axles = [1.44f, -1.42f], Posts = [-0.26f, -1.22f], HasRoofRails = true,
            Body = Of((-2.26f, 0.32f), (-2.35f, 0.55f), (-2.28f, 0.98f), (0.94f, 0.95f), (1.94f, 0.80f), (2.28f, 0.62f), (2.34f, 0.42f), (2.25f, 0.25f)),
            Cabin = Of((0.96f, 0.94f), (0.18f, 1.45f), (-1.86f, 1.49f), (-2.22f, 0.97f)),
        },
        new()
        {
            Name = "Van", Width = 2.0f, Axles = [1.70f, -1.55f], WheelRadius = 0.35f, Posts = [0.62f], GlassEnd = 0.52f, HasRearWindow = false, Tumble = 0.09f, Taper = 0.07f,
            Body = Of((-2.54f, 0.38f), (-2.6f, 0.6f), (-2.58f, 1.14f), (1.78f, 1.16f), (2.42f, 0.98f), (2.58f, 0.75f), (2.62f, 0.48f), (2.54f, 0.30f)),
            Cabin = Of((1.80f, 1.14f), (1.10f, 2.02f), (-2.46f, 2.10f), (-2.56f, 1.13f)),
        },
        new()
        {
            Name = "Pickup", Width = 1.95f, Axles = [1.62f, -1.60f], WheelRadius = 0.38f, Posts = [0.10f], HasBed = true, Taper = 0.06f,
            Body = Of((-2.58f, 0.48f), (-2.65f, 0.7f), (-2.62f, 1.14f), (1.02f, 1.14f), (2.30f, 1.06f), (2.58f, 0.88f), (2.65f, 0.58f), (2.56f, 0.40f)),
            Cabin = Of((1.06f, 1.13f), (0.48f, 1.78f), (-0.72f, 1.80f), (-0.88f, 1.13f)),
        },
        new()
        {
            Name = "OffRoader", Width = 1.98f, Axles = [1.48f, -1.42f], WheelRadius = 0.40f, Posts = [-0.12f, -1.12f], HasRoofRails = true, HasSpareWheel = true, Tumble = 0.08f, Taper = 0.04f,
            Body = Of((-2.26f, 0.50f), (-2.32f, 0.7f), (-2.30f, 1.18f), (0.86f, 1.18f), (2.22f, 1.12f), (2.42f, 1.0f), (2.46f, 0.62f), (2.38f, 0.44f)),
            Cabin = Of((0.90f, 1.17f), (0.50f, 1.88f), (-2.16f, 1.92f), (-2.27f, 1.17f)),
        },
        new()
        {
            Name = "Bus", Width = 2.5f, Axles = [3.05f, -2.95f], WheelRadius = 0.48f, Posts = [4.1f, 2.72f, 1.34f, -0.04f, -1.42f, -2.8f, -4.18f], IsBus = true, Tumble = 0.04f, Taper = 0.025f,
            Body = Of((-5.68f, 0.38f), (-5.75f, 0.6f), (-5.75f, 1.36f), (5.74f, 1.26f), (5.75f, 0.6f), (5.68f, 0.32f)),
            Cabin = Of((5.73f, 1.25f), (5.42f, 3.08f), (-5.62f, 3.16f), (-5.74f, 1.35f)),
        },
    ];

    /// <summary>
    /// The last entry is a copy, so changes to Mesa reach it except where it sets its own values.
    /// First throws if no truck has that name, and as this runs while the class is initialised, the
    /// cars above would become unusable too.
    /// </summary>
    public static readonly TruckPlan[] Lorries =
    [
        new()
        {
            // The axles stand front first here as well, 5.0 apart.
            Name = "Lorry", Nose = 4.2f, CabLength = 1.75f, Axles = [2.75f, -2.25f], Overhang = 2.0f, Box = 3.4f, ScreenFoot = 1.86f, ScreenTop = 2.62f, Roof = 2.84f,
            HasStripes = false, HasVisor = false, HasSkirts = false, Grille = Grille.Mesh, Trim = Tints.Plastic, Stripe = MeshBuilder.Paint("#3F6D94", 0.5f),
        },
        new() { Name = "LorryTrailer", HasStripes = false, Deflector = 0.62f, CabLength = 2.25f, Trim = Tints.Plastic, Grille = Grille.Bars },
        new()
        {
            Name = "BonnetLorry", Nose = 4.55f, Bonnet = 1.42f, CabLength = 1.76f, Axles = [3.63f, -2.0f], Overhang = 2.0f, Box = 3.5f, ScreenFoot = 2.16f, ScreenTop = 2.90f, Roof = 3.16f, Rake = 0.22f,
            HasStripes = false, HasVisor = false, HasSkirts = false, Stripe = MeshBuilder.Paint("#A8452F", 0.5f),
        },
        Trucks.All.First(truck => truck.Name == "Mesa") with { Name = "BonnetLorryTrailer", HasStripes = false, HasVisor = false, Axles = [2.82f, -2.6f] },
    ];
}
