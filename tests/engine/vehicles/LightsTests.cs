/*
 * Follows the lamps of a coupled truck and trailer from the driver's input to the lit state. Pedal
 * and switches are set on the truck alone, and the trailer's lamps must agree because both
 * vehicles share one input. A scene object and a styling light stand for lamps added later.
 */
namespace Haulvane.Engine.Tests;

public class LightsTests
{
    public LightsTests() => Stage.Clear();

    [Fact]
    public void Lamps_follow_pedals_and_switches_and_blinkers_keep_their_beat()
    {
        Stage.Ground(-150, -150, 300, (_, _) => 0);
        var rig = Rig.Make(default, true);
        var (truck, towed) = (rig.Truck.effects.lights, rig.Towed!.effects.lights);
        var lamp = new SceneObject("Lamp");
        lamp.SetActive(false);
        truck.leftBlinkers.objects.Add(lamp);
        rig.Truck.Object.Add<VehicleBlinker>();
        // Build has already initialized the effects, so this runs again once the lamp and the
        // blinker component are there.
        rig.Truck.effects.Initialize(rig.Truck);
        var roof = new Lights.VehicleLight();
        truck.SetStylingLight(null, roof);
        Stage.Steps(60);
        Assert.False(truck.stopLights.active || truck.headLights.active || lamp.ActiveSelf);

        rig.Drive(-0.5f);
        rig.Truck.input.lowBeamLights = true;
        rig.Truck.input.leftBlinker = true;
        Stage.Steps(2);
        Assert.True(truck.stopLights.active && towed.stopLights.active && truck.headLights.active && towed.rearLights.active && roof.active);
        Assert.False(truck.fullBeams.active || truck.rightBlinkers.active);

        var changes = 0;
        // 400 steps are 8 s, and 20 changes make one every 0.4 s. The trailer is compared in each
        // step, so it may not lag behind by even one.
        for (var (i, was) = (0, lamp.ActiveSelf); i < 400; i++)
        {
            Stage.Steps(1);
            if (lamp.ActiveSelf != was) changes++;
            was = lamp.ActiveSelf;
            Assert.Equal(was, towed.leftBlinkers.active);
        }
        Assert.Equal(20, changes);

        // Everything goes dark at once, without a further step.
        truck.TurnOffAllLights();
        Assert.False(truck.stopLights.active || truck.headLights.active || roof.active || lamp.ActiveSelf);
    }
}
