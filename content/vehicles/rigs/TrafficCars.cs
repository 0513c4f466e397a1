/*
 * Assembles a whole traffic car under one root object from a set of looks. Make lets CarRig build
 * the visible parts and, where the looks name a coupling, BotTrailerRig the trailer. It then hangs
 * the game's components on the root and hands them the rig's parts. The AI and the sound come
 * before the collider and the physics, which take references to them.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Vehicles;

/// <summary>Cars with their drivers: the models that the traffic tables name.</summary>
internal static class TrafficCars
{
    /// <summary>Metres up to which each level of detail is shown.</summary>
    private static readonly float[] reach = [60, 150, 500];

    public static SceneObject Make(CarLooks looks)
    {
        var rig = new CarRig(looks);
        var root = rig.Root;
        var trailer = looks.Coupling is { } coupling ? new BotTrailerRig(root, coupling) : null;
        if (trailer != null) root.Add(new TruckBotTrailerConnect { Trailer = trailer.Root });
        // Without a trailer Append adds a null, which OfType drops. Except leaves out the brake
        // lights, which go to the physics, and drops repeats too, so a renderer found under two
        // levels is listed once.
        var ai = new TrafficCarAI { Renderers = [.. rig.Levels.SelectMany(level => level).Append(trailer?.Root).OfType<SceneObject>().SelectMany(part => part.AllInChildren<MeshRenderer>(true)).Except(rig.BrakeLights)] };
        // The body's shadow hides those of the wheels.
        foreach (var wheel in rig.FrontWheels.Concat(rig.BackWheels))
            foreach (var part in wheel.Object.AllInChildren<MeshRenderer>(true)) part.CastsShadow = false;
        root.Add(ai);
        root.Add(new TrafficCarCollider { Car = ai });
        root.Add(new TunnelsLightSwitcherRenderers { AutobotsRenderers = [.. rig.Bodies] });
        var sound = new AudioAutobotSound { _AutobotEngine = looks.IsBig ? "EngineLorry" : "EngineCar", _AutobotHorn = looks.IsBig ? "HornLorry" : "HornCar" };
        root.Add(sound);
        root.Add(new SimpleCarPhysics
        {
            _frontWheels = rig.FrontWheels, _backWheels = rig.BackWheels, _aditionalBrakeWheels = trailer?.Wheels ?? [], _brakeLigths = [.. rig.BrakeLights], _crashedSmokes = [rig.Smoke],
            _turnLeftLight = rig.LeftTurn, _turnRightLight = rig.RightTurn, _com = rig.CenterOfMass.Transform, _autobotSound = sound,
        });
        root.Add(new AutobotPainter { Lod = [.. rig.Bodies], ColorMaterial = CarColors.Picks });
        root.Add(new TrafficLodGroup { LOD = [.. Enum.GetValues<SettingsData.Qualities>().Select(quality => Details(quality, rig))] });
        return root;
    }

    /// <summary>
    /// Level i gets reach[i]: the first counts up to 60 m, the third up to 500 m, and a fourth
    /// level would run past the array and throw. The distances are the same for each quality.
    /// </summary>
    private static TrafficLodGroupSettings Details(SettingsData.Qualities quality, CarRig rig) => new()
    {
        Quality = quality,
        Lods = [.. rig.Levels.Select((parts, i) => new TrafficLod { Distance = reach[i], Childs = [.. parts] })],
    };
}
