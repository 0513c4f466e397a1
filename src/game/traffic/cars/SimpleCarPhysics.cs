/*
 * Turns the steering, throttle and brake given by a traffic car's AI into wheel torques, and keeps
 * lamps, wheel models and engine sound in step. OnStart hands this component to the AI, which
 * answers through InitializeCarModel with the car's figures. UpdateCarSpeed has to run before
 * OnUpdateAi, since the torque limit reads the speed stored there. A contact above the driver's
 * critical value makes the car a braked wreck; a milder one is only reported.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;

namespace Haulvane.Game.Traffic;

/// <summary>Moves a traffic car on its wheels, switches its lamps, and tells a scratch from a crash.</summary>
public sealed class SimpleCarPhysics : Component, ICarController
{
    private const float KmhToMs = 0.278f, _blinkInterval = 0.3f, BrakeLampFade = 0.05f;
    private const int SoundFrames = 30;

    /// <summary>The front wheels steer, the back wheels drive, and all brake.</summary>
    public SimpleWheel[] _frontWheels = [], _backWheels = [], _aditionalBrakeWheels = [];

    public MeshRenderer[] _brakeLigths = [];
    public bool _useBrakeLights = true;
    public Particles[] _crashedSmokes = [];
    public SceneObject? _turnRightLight, _turnLeftLight;

    /// <summary>Marks the centre of mass.</summary>
    public Transform? _com;
    public AudioAutobotSound? _autobotSound;

    /// <summary>For the staff's displays alone.</summary>
    public static int RayCount { get; set; } = 12;

    private Body _body = null!;
    private TrafficCarAI? _trafficCarAi;
    private float _engineTorque = 1500, _brakeTorque = 1500, _maxSpeed = 25, _brake, _speed;
    private bool _isBadlyCrashed, areBrakeLampsOn;
    /// <summary>
    /// Must not be readonly: Blinker is a mutable struct, and Turn and Step would then change a
    /// copy.
    /// </summary>
    private Blinker left, right;
    private int soundFrame;

    public void InitializeCarModel(TrafficCarModel model)
    {
        (_engineTorque, _brakeTorque, _maxSpeed) = (model.acceleration, model.braking, model.max_speed * KmhToMs);
        _body.Mass = model.weight;
    }

    public void UpdateCarSpeed(ref float carSpeed) => carSpeed = _speed = _body.Velocity.Length();

    public float GetSpeedInKmH() => _speed * 3.6f;

    public void OnUpdateAi(float steering, float throttle, float brakeValue)
    {
        if (_isBadlyCrashed) (steering, throttle, brakeValue) = (0, 0, 1);
        var brake = _brakeTorque * brakeValue;
        // Dividing by half the wheel count gives two back wheels the full torque each, four of
        // them half. From top speed on, the throttle is ignored and each wheel gets a fifth
        // backwards, -300 for 1500, which slows the car.
        var motor = _speed < _maxSpeed ? _engineTorque * MathF.Max(0, throttle) / (_backWheels.Length * 0.5f) : _engineTorque / -5;
        foreach (var w in _frontWheels) (w.SteerAngle, w.BrakeTorque) = (steering, brake);
        foreach (var w in _backWheels) (w.MotorTorque, w.BrakeTorque) = (motor, brake);
        foreach (var w in _aditionalBrakeWheels) w.BrakeTorque = brake;
        // Braking sets this to 1 at once, and each call without it takes off 0.05, so the lamps
        // stay lit for about 20 calls after release.
        _brake = Math.Clamp(_brake + (brakeValue != 0 ? 1 : -BrakeLampFade), 0, 1);
    }

    public void OnTurnLeft(bool isTurning) => left.Turn(isTurning, _turnLeftLight);

    public void OnTurnRight(bool isTurning) => right.Turn(isTurning, _turnRightLight);

    protected override void OnWake()
    {
        _body = Get<Body>()!;
        _trafficCarAi = Get<TrafficCarAI>();
    }

    protected override void OnEnable()
    {
        _isBadlyCrashed = false;
        // LocalPosition leaves out the car's own scale, so it is multiplied in; this holds while
        // _com is a direct child of the car.
        if (_com != null) _body.CenterOfMass = _com.LocalPosition * Transform.LocalScale;
    }

    protected override void OnStart() => _trafficCarAi?.SetPhysicsController(this);

    protected override void OnFrame()
    {
        TurnWheels(_frontWheels);
        TurnWheels(_backWheels);
        TurnWheels(_aditionalBrakeWheels);
        left.Step(_turnLeftLight, _blinkInterval);
        right.Step(_turnRightLight, _blinkInterval);
        // Reads as areBrakeLampsOn != (_brake > 0), so the renderers are touched only when the
        // state changes.
        if (_useBrakeLights && areBrakeLampsOn != _brake > 0)
        {
            areBrakeLampsOn = !areBrakeLampsOn;
            foreach (var lamp in _brakeLigths) lamp.Enabled = areBrakeLampsOn;
        }
        if (++soundFrame % SoundFrames == 0) _autobotSound?.SetSpeed(GetSpeedInKmH());
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (_isBadlyCrashed || _trafficCarAi == null || contact.OtherObject.Layer == GameLayers.Road) return;
        if (ImpactOf(contact) > _trafficCarAi.Character.CriticalCollision) Crash(contact.OtherObject.Tag);
        else _trafficCarAi.ReportCollision(false);
    }

    /// <summary>Their models, while they are near enough to be shown.</summary>
    private static void TurnWheels(SimpleWheel[] wheels)
    {
        foreach (var w in wheels)
        {
            if (w.Transform.Children is not [var model] || !model.Object.Active) continue;
            model.LocalPosition = new Vector3(0, w.Rise, 0);
            model.LocalEuler = new Vector3(w.Spin, w.SteerAngle, 0);
        }
    }

    /// <summary>Speed against each other along the line of the hit.</summary>
    private static float ImpactOf(Contact contact)
    {
        // Starting from 0, negative products count as no impact. Sliding hits score low: 10 m/s at
        // 60 degrees to the normal gives 5.
        var impact = 0f;
        foreach (var point in contact.Points) impact = MathF.Max(impact, Vector3.Dot(point.Normal, contact.RelativeVelocity));
        return impact;
    }

    private void Crash(string tag)
    {
        // From here on OnContactBegin returns early, so the crash is reported once, and OnUpdateAi
        // holds full brakes until the component is enabled again.
        _isBadlyCrashed = true;
        _trafficCarAi!.ReportCollision(true);
        foreach (var smoke in _crashedSmokes)
        {
            smoke.Rate = 12;
            smoke.Play();
        }
        // Not while the hit is still being told.
        Observable.NextFrame().Subscribe(_ => ReplaceWheels()).AddTo(this);
        if (tag is "TrafficCar" or "Vehicle" or "Trailer") _autobotSound?.PlayHorn();
    }

    /// <summary>A wreck no longer rolls.</summary>
    private void ReplaceWheels()
    {
        // The additional brake wheels are left as they are; each of the others gives way to a
        // sphere of its own radius.
        foreach (var wheel in _frontWheels.Concat(_backWheels))
        {
            wheel.Enabled = false;
            wheel.Object.Add(new SphereCollider { Radius = wheel.Radius });
        }
    }

    /// <summary>A signal that goes on and off by itself while it is set.</summary>
    private struct Blinker
    {
        private bool isOn, isLit;
        private float time;

        public void Turn(bool on, SceneObject? light)
        {
            // Repeating the same signal must not restart the count, or a light set every frame
            // would never come on.
            if (isOn == on) return;
            (isOn, isLit, time) = (on, false, 0);
            light?.SetActive(false);
        }

        public void Step(SceneObject? light, float interval)
        {
            // Time adds up only while the signal is set and has a light, which first comes on one
            // interval after Turn.
            if (!isOn || light == null || (time += Time.Delta) < interval) return;
            (time, isLit) = (0, !isLit);
            light.SetActive(isLit);
        }
    }
}
