using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>How much of a vehicle is worked out; the same model in three weights.</summary>
internal enum Grade { Low, Medium, High }

/// <summary>Lamps that go on and off together.</summary>
internal enum Lamp { Stop, Marker, Day, Rear, Head, FullBeam, Left, Right }

/// <summary>
/// A vehicle under construction: body, chassis, and the glasses of its lamps. In body and chassis, part 0 is painted and part 1 keeps its own colours.
/// The body of a truck is the cab, which nods on its springs; bumper and front lamps stay with the chassis.
/// </summary>
internal sealed class Model(Grade grade)
{
    private readonly MeshBuilder body = New(grade), chassis = New(grade), stripes = New(grade);
    private readonly SortedDictionary<(Lamp Lamp, bool OnBody), MeshBuilder> lamps = [];
    private Matrix4x4 place = Matrix4x4.Identity;

    public Grade Grade => grade;

    public int TriangleCount => body.TriangleCount + chassis.TriangleCount + stripes.TriangleCount + lamps.Values.Sum(g => g.TriangleCount);

    public MeshBuilder BodyPaint => At(body, 0);
    public MeshBuilder Body => At(body, 1);
    public MeshBuilder ChassisPaint => At(chassis, 0);
    public MeshBuilder Chassis => At(chassis, 1);

    /// <summary>The maker's own, on the doors. They come off for what is stuck on instead.</summary>
    public MeshBuilder Stripes => At(stripes, 0);

    public MeshBuilder Glass(Lamp lamp, bool onBody = false)
    {
        if (!lamps.TryGetValue((lamp, onBody), out var glass)) lamps[(lamp, onBody)] = glass = New(grade);
        return At(glass, 0);
    }

    /// <summary>The blinkers of that side.</summary>
    public static Lamp Blinker(int side) => side < 0 ? Lamp.Left : Lamp.Right;

    /// <summary>Modelled for the right side (1), made on the left (-1) too.</summary>
    public void BothSides(Action<int> make)
    {
        make(1);
        var before = place;
        place = Solids.Mirror * place;
        make(-1);
        place = before;
    }

    /// <summary>One of three numbers by grade.</summary>
    public int Steps(int low, int medium, int high) => grade switch { Grade.Low => low, Grade.Medium => medium, _ => high };

    public MeshRenderer ShowBody(SceneObject parent, Material paint, Func<Vector3, Vector3, Vector2>? decals = null) => Grounded(Show("Body", body, parent, decals, paint, Looks.Own));

    public MeshRenderer ShowChassis(SceneObject parent, Material paint, Func<Vector3, Vector3, Vector2>? decals = null) => Grounded(Show("Chassis", chassis, parent, decals, paint, Looks.Own));

    public SceneObject? ShowStripes(SceneObject parent) => stripes.TriangleCount == 0 ? null : Show("Stripes", stripes, parent, null, Looks.Own).Object;

    public IEnumerable<(Lamp Lamp, MeshRenderer Renderer)> ShowLamps(SceneObject parent, bool onBody = false) =>
        [.. lamps.Where(l => l.Key.OnBody == onBody).Select(l => (l.Key.Lamp, Show($"{l.Key.Lamp} lamps", l.Value, parent, null, Looks.Own)))];

    /// <summary>All glasses in one, for lamps that nobody switches.</summary>
    public MeshRenderer ShowLampsAsOne(SceneObject parent)
    {
        var all = New(grade);
        foreach (var glass in lamps.Values) all.Add(glass);
        return Show("Lamps", all, parent, null, Looks.Own);
    }

    /// <summary>The light of lamps, to be laid over their glasses while they are on; null when it has none.</summary>
    public MeshRenderer? ShowLight(Lamp lamp, SceneObject parent)
    {
        if (!lamps.TryGetValue((lamp, false), out var glass)) return null;
        var light = Show($"{lamp} light", glass, parent, null, Looks.Own);
        light.Mesh = Finish.Swollen(light.Mesh!, 0.004f);
        light.SharedMaterial!.SetKeyword("_EMISSION", true);
        return light;
    }

    /// <summary>What one sees of head and rear lamps by night, of vehicles that nobody switches lamps on.</summary>
    public void ShowGlow(SceneObject parent)
    {
        var b = new MeshBuilder();
        AddGlow(b, Lamp.Head, MeshBuilder.Paint("#FFF0CF"), 0.6f);
        AddGlow(b, Lamp.Rear, MeshBuilder.Paint("#FF2410"), 0.34f);
        AddPool(b);
        var glow = new SceneObject("Glow", parent.Transform).Add<MeshRenderer>();
        (glow.Mesh, glow.SharedMaterials, glow.CastsShadow) = (b.Build("Glow"), [new Material("Glow")], false);
    }

    /// <summary>The light on the road before it; real lamps are too dear for all traffic.</summary>
    private void AddPool(MeshBuilder b)
    {
        const float half = 3.2f, reach = 15, above = 0.1f;
        if (!lamps.TryGetValue((Lamp.Head, false), out var glass)) return;
        var front = glass.Build("").Vertices.Max(v => v.Position.Z) + 0.4f;
        b.Quad(new(-half, above, front), new(half, above, front), new(half, above, front + reach), new(-half, above, front + reach), (MeshBuilder.Paint("#FFF0CF") * 0.4f) with { A = 1 }, Vector3.UnitY, new(1, 0.5f));
    }

    private void AddGlow(MeshBuilder b, Lamp lamp, Rgba color, float half)
    {
        if (!lamps.TryGetValue((lamp, false), out var glass)) return;
        var right = glass.Build("").Vertices.Select(v => v.Position).Where(p => p.X > 0).ToArray();
        var ahead = MathF.Sign(right[0].Z);
        var middle = right.Aggregate((p, q) => p + q) / right.Length;
        middle.Z = ahead * (right.Max(p => ahead * p.Z) + 0.03f);
        foreach (var side in new[] { -1, 1 })
        {
            var p = middle with { X = side * middle.X };
            b.Quad(p + new Vector3(-half, -half, 0), p + new Vector3(half, -half, 0), p + new Vector3(half, half, 0), p + new Vector3(-half, half, 0), color, new(0, 0, ahead));
        }
    }

    private static MeshRenderer Grounded(MeshRenderer renderer)
    {
        renderer.Mesh = Finish.Grounded(renderer.Mesh!);
        return renderer;
    }

    private static MeshRenderer Show(string name, MeshBuilder builder, SceneObject parent, Func<Vector3, Vector3, Vector2>? decals, params Material[] materials)
    {
        var renderer = new SceneObject(name, parent.Transform).Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials) = (builder.Finished(name, decals), materials);
        return renderer;
    }

    private static MeshBuilder New(Grade grade) => new() { WithoutBevels = grade == Grade.Low };

    private MeshBuilder At(MeshBuilder builder, int part)
    {
        builder.Place = place;
        return builder.Part(part);
    }
}
