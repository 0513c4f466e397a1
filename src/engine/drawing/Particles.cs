/*
 * Simulates and draws quads that face the camera or stretch along their movement, without an
 * object for each. One static handler steps the enabled emitters in running; Step ages, removes,
 * moves and bears particles, and DrawFlat hands the living ones to Batch2D. The first count
 * entries of living are in use, in no lasting order. Places and velocities are in world space, so
 * moving the object affects only what is born afterwards.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Small faces that live for a while: smoke, dust, rain. They stay in the world where they were born.</summary>
public sealed class Particles : FlatRenderer
{
    private static readonly List<Particles> running = [];

    /// <summary>Born per second; 0 lets living ones end.</summary>
    public float Rate = 10;
    public int Greatest = 200;
    public float LifeSeconds = 2;
    public float StartSize = 0.3f, EndSize = 1;
    public Rgba StartColor = Rgba.White, EndColor = Rgba.White.Fade(0);

    /// <summary>In the object's own directions.</summary>
    public Vector3 StartVelocity = Vector3.UnitY;
    public Vector3 VelocitySpread;
    public Vector3 PlaceSpread;
    public float Gravity;
    public bool PlaysAtStart = true;

    /// <summary>Length of a face along its movement, in seconds; 0: round. For rain.</summary>
    public float Streak;

    /// <summary>Metres from the eye where streaks begin and how far they take to appear fully; greatest width by distance.</summary>
    private const float StreakNear = 1, StreakFade = 4, StreakWidth = 0.004f;

    private Particle[] living = [];
    private int count;
    /// <summary>
    /// Births owed, with the fraction carried over: at Rate 90 and steps of 1/60 s it grows by 1.5,
    /// so one is born and 0.5 stays.
    /// </summary>
    private float due;
    private uint dice = 1;

    private struct Particle
    {
        public Vector3 Place, Velocity;
        public float Age, Turn;
    }

    static Particles() => Loop.Animations += static () => { for (var i = 0; i < running.Count; i++) running[i].Step(Time.Delta); };

    public bool IsPlaying { get; private set; }

    public override Bounds Bounds
    {
        get
        {
            // How far a particle can get in its life: speed, size and fall are simply added. The
            // defaults give 1 * 2 + 1 + 0 = 3 m.
            var reach = new Vector3((StartVelocity.Length() + VelocitySpread.Length()) * LifeSeconds + MathF.Max(StartSize, EndSize) + MathF.Abs(Gravity) * LifeSeconds * LifeSeconds / 2);
            var box = new Bounds(Transform.Position, PlaceSpread + reach);
            // Living ones stay behind when the object moves on, so a box around the first of them
            // is merged in.
            return count == 0 ? box : box.Merge(new Bounds(living[0].Place, reach));
        }
    }

    internal override string PlainShader => Streak > 0 ? "Streak" : "Smoke";

    /// <summary>Together with those of its children.</summary>
    public void Play() { foreach (var p in Object.AllInChildren<Particles>(true)) p.IsPlaying = true; }
    public void Stop() { foreach (var p in Object.AllInChildren<Particles>(true)) p.IsPlaying = false; }

    protected internal override void OnWake() => IsPlaying = PlaysAtStart;

    protected internal override void OnEnable()
    {
        base.OnEnable();
        // Each enabling starts the same row of numbers again. The last bit is set because Next
        // could not leave zero.
        dice = (uint)Id * 2654435761 | 1;
        running.Add(this);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        running.Remove(this);
        count = 0;
    }

    internal override void DrawFlat(Camera camera)
    {
        var (right, up, forward) = (camera.Transform.Right, camera.Transform.Up, camera.Transform.Forward);
        var material = MaterialNow;
        var texture = SharedMaterial?.Texture("_MainTex") as Texture;
        for (var i = 0; i < count; i++)
        {
            ref var p = ref living[i];
            var t = p.Age / LifeSeconds;
            var half = (StartSize + (EndSize - StartSize) * t) / 2;
            var color = Rgba.Lerp(StartColor, EndColor, t);
            Vector3 x, y;
            var lit = default(Vector2);
            if (Streak > 0)
            {
                // Right before the eye a drop is not a bar: it stays thin, and the nearest are not seen at all.
                var away = Vector3.Dot(p.Place - camera.Transform.Position, forward);
                // This also leaves out what lies behind the eye, where away is negative.
                if (away <= StreakNear) continue;
                half = MathF.Min(half, away * StreakWidth / 2);
                // At 3 m a streak is at half strength, (3 - 1) / 4 = 0.5, and from 5 m on at full
                // strength.
                color = color.Fade(MathF.Min(1, (away - StreakNear) / StreakFade));
                // Half the length: 8 m/s with a Streak of 0.05 gives 0.2, so the face is 0.4 m
                // long.
                y = p.Velocity * (Streak / 2);
                x = Num.Normalize(Vector3.Cross(p.Velocity, forward)) * half;
                lit.X = Lamps.At(p.Place);
            }
            else
            {
                var (sin, cos) = MathF.SinCos(p.Turn);
                x = (right * cos + up * sin) * half;
                y = (up * cos - right * sin) * half;
            }
            Batch2D.Quad(new(p.Place - x - y, new(0, 1), color, lit), new(p.Place + x - y, new(1, 1), color, lit), new(p.Place + x + y, new(1, 0), color, lit), new(p.Place - x + y, new(0, 0), color, lit), texture, material);
        }
    }

    private void Step(float seconds)
    {
        if (seconds <= 0) return;
        for (var i = 0; i < count; i++)
        {
            ref var p = ref living[i];
            p.Age += seconds;
            // The last one takes the place of the dead one, and i steps back so that it is aged in
            // this round too.
            if (p.Age >= LifeSeconds) { living[i--] = living[--count]; continue; }
            p.Velocity.Y -= Gravity * seconds;
            p.Place += p.Velocity * seconds;
        }
        // Drops what is owed, so that playing again doesn't begin with a leftover birth.
        if (!IsPlaying || Rate <= 0) { due = 0; return; }
        if (living.Length < Greatest) Array.Resize(ref living, Greatest);
        // due runs down even when Greatest is reached; otherwise the births held back would all
        // come as soon as there is room.
        for (due += Rate * seconds; due >= 1; due--)
            if (count < Greatest) living[count++] = Born(seconds);
    }

    private Particle Born(float seconds)
    {
        var t = Transform;
        // Each is born at a random moment of the step and moved on by that age, or fast ones would
        // leave the emitter in clumps.
        var age = Next() * seconds;
        var velocity = t.ToWorldDirection(StartVelocity + VelocitySpread * Around());
        return new Particle { Place = t.Position + t.ToWorldDirection(PlaceSpread * Around()) + velocity * age, Velocity = velocity, Age = age, Turn = Next() * MathF.Tau };
    }

    private Vector3 Around() => new(Next() * 2 - 1, Next() * 2 - 1, Next() * 2 - 1);

    private float Next()
    {
        dice ^= dice << 13; dice ^= dice >> 17; dice ^= dice << 5;
        return (dice & 0xffffff) / 16777216f;
    }
}
