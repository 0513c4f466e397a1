namespace Haulvane.Engine;

public abstract partial class Vehicle
{
    /// <summary>A diesel: full torque from low revolutions on, then full power. Engines of trailers start and stop too, and give nothing.</summary>
    [Serializable]
    public sealed class Engine
    {
        /// <summary>kW.</summary>
        public float maxPower = 300;

        public float minRPM = 600, maxRPM = 2100;
        /// <summary>kg·m²; what the wheels must turn as well while a gear is in.</summary>
        public float inertia = 1.5f;

        public float startDuration = 1, stopDuration = 0.5f;

        /// <summary>Share of <see cref="maxRPM"/> from which on it gives its full power.</summary>
        public float fullPowerFrom = 0.6f;

        /// <summary>0 to 1: takes power away in the present step. Afterwards the engine gives it back smoothly, within half a second.</summary>
        [NotScene] public float TcsPowerReduction;

        [NotScene] public Vehicle? vc;

        private float transition = 1, turning, pedal, given = 1;
        private double steppedAt = -1;

        /// <summary>Changes at the call of <see cref="Start"/> and <see cref="Stop"/>; sound and revolutions take a moment.</summary>
        public bool IsRunning { get; private set; }

        public bool IsStarting => IsRunning && transition < 1;

        public bool IsStopping => !IsRunning && transition < 1;

        /// <summary>N·m at the crankshaft, as the pedal asks.</summary>
        public float Torque { get; private set; }

        public float RPM => (IsRunning, transition < 1) switch
        {
            (true, true) => transition * minRPM,
            (false, true) => (1 - transition) * minRPM,
            (true, false) => Math.Clamp(turning, minRPM, maxRPM),
            _ => 0,
        };

        public void Start()
        {
            if (IsRunning) return;
            (IsRunning, transition, turning) = (true, 0, minRPM);
        }

        public void Stop()
        {
            if (!IsRunning) return;
            (IsRunning, transition, Torque, pedal) = (false, 0, 0, 0);
        }

        public void Update(float dt)
        {
            if (transition < 1) Pass(dt);
            if (vc == null || vc.trailer.isTrailer || !IsRunning || IsStarting) { Torque = 0; return; }
            var gearbox = vc.transmission;
            var asked = gearbox.Throttle;
            // The foot of a driver, not a switch.
            pedal += Math.Clamp(asked - pedal, -6 * dt, 2.5f * dt);
            var target = gearbox.IsEngaged ? MathF.Max(gearbox.RPM, minRPM + 500 * pedal) : minRPM + 0.5f * (maxRPM - minRPM) * (gearbox.Gear == 0 ? pedal : 0);
            turning += (Math.Clamp(target, minRPM, maxRPM) - turning) * (1 - MathF.Exp(-10 * dt));
            Torque = pedal * FullTorque(turning);
        }

        /// <summary>The share of the power that is left after all cuts of this step.</summary>
        internal float TakePowerShare(float dt)
        {
            given = MathF.Min(given + 2 * dt, 1 - Math.Clamp(TcsPowerReduction, 0, 1));
            TcsPowerReduction = 0;
            return given;
        }

        private float FullTorque(float rpm)
        {
            var share = rpm / maxRPM;
            // The governor closes the pump over the last twentieth.
            var governed = Math.Clamp((1 - share) * 20, 0, 1);
            return governed * maxPower * 1000 * MathF.Min(1, share / fullPowerFrom) / (rpm * MathF.PI / 30);
        }

        /// <summary>The owner also updates a suspended engine while it changes; time still passes once a step.</summary>
        private void Pass(float dt)
        {
            if (steppedAt == Time.FixedNow) return;
            steppedAt = Time.FixedNow;
            transition = MathF.Min(1, transition + dt / MathF.Max(IsRunning ? startDuration : stopDuration, 1e-3f));
        }
    }
}
