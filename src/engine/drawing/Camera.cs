using System.Numerics;

namespace Haulvane.Engine;

public enum ClearKind { Sky, Color, Depth, Nothing }

/// <summary>An eye in the world. The picture is mirrored once, in its matrices; nothing else knows that the graphics library is right-handed.</summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> all = [];

    public float FieldOfView = 60;
    public float Near = 0.3f, Far = 1000;

    /// <summary>Not perspective: half the height in metres; 0 for perspective.</summary>
    public float OrthographicSize;

    /// <summary>Lower draws first; equal depth by age.</summary>
    public float Depth;

    /// <summary>Part of the screen: x, y (from below), width, height, each 0..1.</summary>
    public Vector4 Part = new(0, 0, 1, 1);
    public ClearKind Clear = ClearKind.Sky;
    public Rgba ClearColor = Rgba.Black;
    public int LayerMask = Layers.Everything;
    public RenderTexture? Target;
    public bool PostEffects = true;

    /// <summary>Whether fog lies between it and what it sees. Never when it is not perspective.</summary>
    public bool SeesFog = true;

    /// <summary>Stars where lamps are: they arise in a lens, not in an eye.</summary>
    [NotScene] public bool SeesFlares = true;

    /// <summary>Metres for each of the 32 layers, measured as a sphere; 0: up to the far plane.</summary>
    public float[] CullDistances = new float[32];

    [NotScene] public Action<Camera>? BeforeCull, BeforeDraw, AfterDraw;

    /// <summary>Pictures copied over its whole target, after the clear or after everything.</summary>
    [NotScene] public List<Texture> CopiedAfterClear = [], CopiedAtEnd = [];

    /// <summary>Enabled cameras; the last enabled is the last.</summary>
    public static IReadOnlyList<Camera> All => all;

    /// <summary>The active camera tagged "MainCamera" that was enabled last; null when there is none.</summary>
    public static Camera? Main { get { for (var i = all.Count - 1; i >= 0; i--) if (all[i].Object.Tag == "MainCamera" && !all[i].Doomed) return all[i]; return null; } }

    /// <summary>Width by height; 0: that of the picture.</summary>
    public float Aspect { get => aspect > 0 ? aspect : Screen.Width * Part.Z / MathF.Max(1, Screen.Height * Part.W); set => aspect = value; }
    [Scene] private float aspect;

    /// <summary>A narrower picture shows as much from side to side as one of this shape, and more above and below.</summary>
    public float LeastAspect;

    /// <summary>World to eye space, for row vectors.</summary>
    public Matrix4x4 View => Matrix4x4.CreateLookAtLeftHanded(Transform.Position, Transform.Position + Transform.Forward, Transform.Up);

    /// <summary>Eye to clip space, depth -1..1, for row vectors.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            float n = Near, f = Far, a = Target != null && aspect <= 0 ? Target.Width / (float)Target.Height : Aspect;
            if (OrthographicSize > 0)
                return new Matrix4x4(1 / (OrthographicSize * a), 0, 0, 0, 0, 1 / OrthographicSize, 0, 0, 0, 0, 2 / (f - n), 0, 0, 0, -(f + n) / (f - n), 1);
            var y = 1 / MathF.Tan(FieldOfView * MathF.PI / 360);
            if (a < LeastAspect) y *= a / LeastAspect;
            return new Matrix4x4(y / a, 0, 0, 0, 0, y, 0, 0, 0, 0, (f + n) / (f - n), 1, 0, 0, -2 * f * n / (f - n), 0);
        }
    }

    /// <summary>x, y in 0..1 from the bottom left, z in metres before the camera; 0 or less is behind it.</summary>
    public Vector3 WorldToViewport(Vector3 world)
    {
        var eye = Vector3.Transform(world, View);
        var clip = Vector4.Transform(new Vector4(eye, 1), Projection);
        var w = clip.W == 0 ? 1e-6f : clip.W;
        return new Vector3(clip.X / w / 2 + 0.5f, clip.Y / w / 2 + 0.5f, eye.Z);
    }

    /// <summary>Pixels from the bottom left.</summary>
    public Vector3 WorldToScreen(Vector3 world)
    {
        var v = WorldToViewport(world);
        return new Vector3((Part.X + v.X * Part.Z) * PixelWidth, (Part.Y + v.Y * Part.W) * PixelHeight, v.Z);
    }

    public (Vector3 Origin, Vector3 Direction) ScreenToRay(Vector2 pixel)
    {
        var x = (pixel.X / PixelWidth - Part.X) / Part.Z * 2 - 1;
        var y = (pixel.Y / PixelHeight - Part.Y) / Part.W * 2 - 1;
        Matrix4x4.Invert(View * Projection, out var inverse);
        var near = Vector4.Transform(new Vector4(x, y, -1, 1), inverse);
        var far = Vector4.Transform(new Vector4(x, y, 1, 1), inverse);
        var a = new Vector3(near.X, near.Y, near.Z) / near.W;
        var b = new Vector3(far.X, far.Y, far.Z) / far.W;
        return (a, Vector3.Normalize(b - a));
    }

    /// <summary>The six planes of the view, pointing inwards.</summary>
    public Plane[] Planes()
    {
        var m = View * Projection;
        Plane P(float a, float b, float c, float d) => Plane.Normalize(new Plane(a, b, c, d));
        return
        [
            P(m.M14 + m.M11, m.M24 + m.M21, m.M34 + m.M31, m.M44 + m.M41), P(m.M14 - m.M11, m.M24 - m.M21, m.M34 - m.M31, m.M44 - m.M41),
            P(m.M14 + m.M12, m.M24 + m.M22, m.M34 + m.M32, m.M44 + m.M42), P(m.M14 - m.M12, m.M24 - m.M22, m.M34 - m.M32, m.M44 - m.M42),
            P(m.M14 + m.M13, m.M24 + m.M23, m.M34 + m.M33, m.M44 + m.M43), P(m.M14 - m.M13, m.M24 - m.M23, m.M34 - m.M33, m.M44 - m.M43),
        ];
    }

    public static bool Sees(Plane[] planes, Bounds box)
    {
        foreach (var p in planes)
            if (Vector3.Dot(p.Normal, box.Center) + Vector3.Dot(Vector3.Abs(p.Normal), box.Extents) + p.D < 0) return false;
        return true;
    }

    /// <summary>One picture on request, of materials that carry the tag; the camera may be switched off.</summary>
    public void RenderNow(Shader? replacement = null, string tag = "") => Renderer3D.RenderNow(this, replacement, tag);

    public void CopyFrom(Camera other)
    {
        (FieldOfView, Near, Far, OrthographicSize, Depth, Part) = (other.FieldOfView, other.Near, other.Far, other.OrthographicSize, other.Depth, other.Part);
        (Clear, ClearColor, LayerMask, Target, PostEffects, aspect) = (other.Clear, other.ClearColor, other.LayerMask, other.Target, other.PostEffects, other.aspect);
        (SeesFog, LeastAspect) = (other.SeesFog, other.LeastAspect);
        CullDistances = [.. other.CullDistances];
        Transform.Pose = other.Transform.Pose;
    }

    /// <summary>Whether its picture fills the window in the end. That of the main camera may take the way over a smaller texture.</summary>
    internal bool IsForWindow => Target == null || this == Main;

    private float PixelWidth => IsForWindow ? Screen.Width : Target!.Width;
    private float PixelHeight => IsForWindow ? Screen.Height : Target!.Height;

    protected internal override void OnEnable() => all.Add(this);
    protected internal override void OnDisable() => all.Remove(this);
}
