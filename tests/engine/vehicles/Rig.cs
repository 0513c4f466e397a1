/*
 * Builds a drivable truck, with or without a trailer, from bare scene objects and steps it as part
 * of the physics loop. Rig.Make creates and builds the vehicles, couples them and switches the
 * truck on last, which switches the trailer on too. From then on OnFixed steps the truck and then
 * the trailer, while tests set the input through Drive and read speed and gap. A vehicle that is
 * built but not active stays kinematic.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

/// <summary>A vehicle whose owner calls the parts in their order, with limiter and standstill lock as a game has them.</summary>
internal sealed class TestVehicle : Vehicle
{
    /// <summary>
    /// Cleared by tests in which brakes or physics alone must hold the vehicle.
    /// </summary>
    public bool locks = true;

    /// <summary>
    /// Only a change has an effect, so a vehicle whose active field is already true cannot be
    /// started through here. Speeds are cleared both ways, so nothing carries over a pause, and a
    /// waking vehicle starts frozen until Lock decides in its first step. A coupled trailer
    /// follows.
    /// </summary>
    public override bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            if (value) engine.Start(); else engine.Stop();
            vehicleRigidbody.Velocity = vehicleRigidbody.AngularVelocity = default;
            vehicleRigidbody.Kinematic = !value;
            vehicleRigidbody.Freeze = value ? (Freeze)122 : Freeze.None;
            foreach (var w in wheels) w.SetBrakeIntensity(value ? 0 : 0.2f);
            if (trailer.trailerVC != null) trailer.trailerVC.Active = value;
        }
    }

    /// <summary>
    /// Fills wheels axle by axle, left before right, so indices 0 and 1 are the front pair of the
    /// truck. Tests rely on that order.
    /// </summary>
    public void Build()
    {
        LinkParts();
        for (var i = 0; i < axles.Count; i++)
        {
            axles[i].Initialize(this, i);
            foreach (var w in new[] { axles[i].leftWheel, axles[i].rightWheel }) wheels.Add(w!);
        }
        effects.Initialize(this);
        vehicleRigidbody.Kinematic = true;
    }

    /// <summary>
    /// The motion is read first because limiter and lock judge by it. The limiter cuts the power
    /// after the parts have run and before the wheels use it.
    /// </summary>
    public void Step(float dt)
    {
        ReadMotion(dt);
        // Stands before the check of Active, so that the engine of a vehicle switched off can
        // still run down.
        if (engine.IsStarting || engine.IsStopping) engine.Update(dt);
        if (!Active) return;
        StepParts(dt);
        var limit = transmission.Gear > 0 ? speedLimiterForward : speedLimiterBack;
        // A limit of 0 means none. At 25.1 m/s the speed is 90.4 km/h, so a limit of 90 cuts the
        // power.
        if (limit != 0 && MathF.Abs(forwardVelocity) * 3.6f > limit) engine.TcsPowerReduction = 1;
        flipOver.Update(dt);
        Lock();
        StepWheels(dt);
        effects.Update(dt);
    }

    private void Lock()
    {
        // One wheel in the air still allows the lock, two do not. With the engine running, a pedal
        // pressed by a tenth or more releases it.
        var stands = MathF.Abs(forwardVelocity) * 3.6f < 1 && (!engine.IsRunning || MathF.Abs(input.Vertical) < 0.1f) && wheels.Count(w => !w.IsGrounded) < 2;
        // A flipped vehicle gets its own freeze even when locks is off.
        vehicleRigidbody.Freeze = flipOver.flippedOver ? (Freeze)10 : stands && locks ? (Freeze)122 : Freeze.None;
    }
}

/// <summary>A truck, and if wanted a trailer of 20 t, driven like the game drives them.</summary>
internal sealed class Rig : Component
{
    public TestVehicle Truck = null!;
    public TestVehicle? Towed;

    protected internal override void OnFixed()
    {
        Truck.Step(0.02f);
        Towed?.Step(0.02f);
    }

    /// <summary>
    /// In km/h, negative when rolling backwards.
    /// </summary>
    public float Speed => Truck.forwardVelocity * 3.6f;

    /// <summary>
    /// Reads 0 without a joint, so a small gap alone does not prove that a trailer is coupled.
    /// </summary>
    public float Gap => Truck.trailer.Joint?.Gap ?? 0;

    /// <summary>
    /// The values stay until the next call.
    /// </summary>
    public void Drive(float vertical, float horizontal = 0) => (Truck.input.vertical, Truck.input.horizontal) = (vertical, horizontal);

    public static Rig Make(Vector3 place, bool trailer, float yaw = 0)
    {
        var turn = Turn.FromEuler(0, yaw, 0);
        // Axles at 1.6 and -2.1 give a wheelbase of 3.7 m, which the steering test counts on.
        var truck = Vehicle("Truck", 8000, new Vector3(0, 1, 0.6f), [(1.6f, true, false), (-2.1f, false, true)]);
        truck.Object.Tag = "Vehicle";
        Hull(truck, new Vector3(0, 0.9f, -0.4f), new Vector3(2.4f, 0.6f, 6));
        Hull(truck, new Vector3(0, 2.2f, 1.6f), new Vector3(2.4f, 2, 2));
        truck.trailer.attachmentPoint = Stage.Put("Plate", new Vector3(0, 1.15f, -1.6f), truck.Transform);
        truck.speedLimiterForward = 90;
        truck.speedLimiterBack = 20;
        truck.Build();
        truck.Transform.Pose = new Pose(place, turn);
        var rig = new SceneObject("Rig").Add<Rig>();
        rig.Truck = truck;
        if (trailer)
        {
            var towed = Vehicle("Trailer", 20000, new Vector3(0, 1.8f, 0), [(-1.9f, false, false), (-3.2f, false, false), (-4.5f, false, false)]);
            Hull(towed, new Vector3(0, 2.4f, 0), new Vector3(2.5f, 2.6f, 13.4f));
            towed.trailer.isTrailer = true;
            towed.brakes.maxTorque = 12000;
            // Plate and pin are both 1.15 m high, so the coupled trailer stands level.
            towed.trailer.attachmentPoint = Stage.Put("Pin", new Vector3(0, 1.15f, 5.3f), towed.Transform);
            towed.airDrag = 1.5f;
            towed.Build();
            truck.trailer.AttachTrailer(towed);
            rig.Towed = towed;
        }
        truck.Active = true;
        return rig;
    }

    private static TestVehicle Vehicle(string name, float mass, Vector3 center, (float Z, bool Steered, bool Driven)[] axles)
    {
        var o = new SceneObject(name);
        var body = o.Add<Body>();
        body.Mass = mass;
        o.Add<CenterOfMass>().emptyTruck = center;
        // Both centres are equal, so coupling does not shift the truck's balance.
        o.Get<CenterOfMass>()!.truckWithTrailer = center;
        o.Get<CenterOfMass>()!.SetEmptyTruck();
        o.Add<GroundDetection>();
        var vehicle = o.Add<TestVehicle>();
        foreach (var (z, steered, driven) in axles)
            vehicle.axles.Add(new Axle { left = Wheel(o, -1.02f, z), right = Wheel(o, 1.02f, z), steered = steered, driven = driven });
        return vehicle;
    }

    private static WheelController Wheel(SceneObject o, float x, float z) => Stage.Put("Wheel", new Vector3(x, 0.5f, z), o.Transform).Add<WheelController>();

    private static void Hull(Vehicle v, Vector3 center, Vector3 size)
    {
        var box = v.Object.Add<BoxCollider>();
        (box.Center, box.Size) = (center, size);
    }
}
