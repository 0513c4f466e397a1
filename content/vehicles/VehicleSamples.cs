/*
 * Builds finished vehicles and parts by name, without the game's own assembly of them. Truck and
 * Trailer take the exterior for a plan, let OnWheels add wheels and hold the bodies still, then
 * dress the result with styling, a skin or cargo. Car, Wheel, Bar and Cabin do the same for single
 * looks, and the name lists tell what may be asked for. TrafficSamples instead clones a traffic
 * car into the running scene.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>Vehicles to look at, as they are packaged.</summary>
public static class VehicleSamples
{
    public static IEnumerable<string> TruckNames => Trucks.All.Select(t => t.Name);
    public static IEnumerable<string> TrailerNames => Trailers.All.Select(t => t.Name);

    /// <param name="styling">Names of parts and decals that it wears.</param>
    public static SceneObject Truck(string name, int grade = 2, params string[] styling)
    {
        // First throws on a name that no plan has, before anything is built.
        var plan = Trucks.All.First(t => t.Name == name);
        var truck = OnWheels(TruckLooks.Make(plan, (Grade)grade), plan.Axles, true, (Grade)grade);
        var places = truck.Get<StylingObjects>()!;
        // The order of the tests decides: bullbar, roof, then the prefix Damage; any other name is
        // taken for a decal. Damage pictures go to the left, right or front texture by the word in
        // their name, so "DamageLeft" would set _LeftDamageTex and a name with neither word the
        // front one.
        foreach (var part in styling)
            if (StylingShapes.Bullbars.Contains(part)) StylingLooks.Make(part).Transform.SetParent(places._bullbar.ParentObject!.Transform, false);
            else if (StylingShapes.Roofs.Contains(part)) StylingLooks.Make(part).Transform.SetParent(places._roof._parentObject!.Transform, false);
            else if (part.StartsWith("Damage", StringComparison.Ordinal)) places._vinil._targetObject!.SharedMaterial!.Set(part.Contains("Left", StringComparison.Ordinal) ? "_LeftDamageTex" : part.Contains("Right", StringComparison.Ordinal) ? "_RightDamageTex" : "_FrontDamageTex", DamagePictures.Make(part));
            else
            {
                places._vinil.Set(TruckDecalPictures.Make(part), default, Vector2.One);
                places.ShowStripes();
            }
        return truck;
    }

    /// <param name="cargo">Its number among the trailer's cargos; below 0: none.</param>
    public static SceneObject Trailer(string name, int grade = 2, int cargo = -1, string skin = "")
    {
        var plan = Trailers.All.First(t => t.Name == name);
        var trailer = OnWheels(TrailerLooks.Make(plan, (Grade)grade), plan.Axles, false, (Grade)grade);
        // The skin is set on the shared material of the first mesh renderer found; an empty skin
        // leaves it as made.
        if (skin.Length > 0) trailer.GetInChildren<MeshRenderer>()!.SharedMaterial!.Set("_SkinTex", HaulierPictures.Make(skin));
        var cargos = trailer.Child("Cargo")!.Transform.Children;
        // Numbers beyond the last cargo wrap round: with 3 cargos, 5 shows the one at index 2. A
        // trailer without cargos is left alone, which also keeps the remainder from dividing by
        // zero.
        if (cargo >= 0 && cargos.Count > 0) cargos[cargo % cargos.Count].Object.SetActive(true);
        return trailer;
    }

    public static IEnumerable<string> CarNames => CarLooks.All.Select(c => c.Name);

    public static SceneObject Car(string name, int color = 3, int grade = 2)
    {
        var rig = new CarRig(CarLooks.All.First(c => c.Name == name));
        // The levels run from fine to coarse against the grade: grade 2 shows level 0, grade 0
        // shows level 2. A grade outside 0 to 2 hides all three.
        for (var i = 0; i < 3; i++)
            foreach (var part in rig.Levels[i]) part.SetActive(i == 2 - grade);
        foreach (var body in rig.Bodies) body.SetValue("_SelectColor", CarColors.Pick(color));
        rig.Root.Get<Body>()!.Kinematic = true;
        return rig.Root;
    }

    public static IEnumerable<string> WheelNames => Enum.GetValues<Disk>().Select(WheelLooks.NameOf);
    public static IEnumerable<(string Name, bool IsRoof)> Bars => [.. StylingShapes.Bullbars.Select(name => (name, false)), .. StylingShapes.Roofs.Select(name => (name, true))];
    public static IEnumerable<string> SkinNames => TruckDecalPictures.Skins;

    /// <summary>
    /// The disk is found by comparing names, so the name has to be one of WheelNames; another makes
    /// First throw.
    /// </summary>
    public static SceneObject Wheel(string name, int grade = 2, bool isFront = true) => WheelLooks.Make(name, Enum.GetValues<Disk>().First(d => WheelLooks.NameOf(d) == name), isFront, (Grade)grade);

    public static SceneObject Bar(string name) => StylingLooks.Make(name);

    /// <summary>As the driver sees it. Answers his eyes.</summary>
    public static Vector3 Cabin(string name)
    {
        var plan = Cabins.All.First(t => t.Name == name);
        CabinLooks.Make(plan, Grade.High);
        return plan.Eye;
    }

    /// <summary>
    /// Gives every axle a left and a right wheel and returns the same vehicle. An axle is its z in
    /// the vehicle's space, and the wheel's centre is one radius above the origin, so that the tyre
    /// touches height 0.
    /// </summary>
    private static SceneObject OnWheels(SceneObject vehicle, float[] axles, bool steers, Grade grade)
    {
        foreach (var body in vehicle.AllInChildren<Body>(true)) body.Kinematic = true;
        for (var i = 0; i < axles.Length; i++)
            foreach (var side in new[] { -1, 1 })
            {
                // Just the first axle of a steering vehicle gets front wheels, so the plan must
                // list that axle first.
                var wheel = WheelLooks.Make("Wheel", Disk.Steel, steers && i == 0, grade);
                wheel.Transform.SetParent(vehicle.Transform, false);
                wheel.Transform.LocalPosition = new(side * VehicleRig.HalfTrack, VehicleRig.WheelRadius, axles[i]);
                // One wheel model serves both sides; the right one is mirrored along x.
                if (side > 0) wheel.Transform.LocalScale = new(-1, 1, 1);
            }
        return vehicle;
    }
}

/// <summary>Traffic cars ready to drive, in the running scene.</summary>
public static class TrafficSamples
{
    public static SceneObject Make(string name)
    {
        SceneObject template;
        // The template is made inside the workbench, which is closed before the clone is taken, so
        // the clone belongs to the running scene.
        using (new Workbench()) template = TrafficCars.Make(CarLooks.All.First(c => c.Name == name));
        return Objects.Clone(template);
    }
}
