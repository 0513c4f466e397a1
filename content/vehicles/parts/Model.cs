using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>How much of a vehicle is worked out; the same model in three weights.</summary>
internal enum Grade { Low, Medium, High }

/// <summary>Lamps that go on and off together.</summary>
internal enum Lamp { Stop, Marker, Day, Rear, Head, FullBeam, Left, Right }

/// <summary>A vehicle under construction: body, chassis, and the glasses of its lamps. In body and chassis, part 0 is painted and part 1 keeps its own colours.</summary>
internal sealed class Model(Grade grade)
{
    private readonly MeshBuilder body = New(grade), chassis = New(grade);
    private readonly SortedDictionary<Lamp, MeshBuilder> lamps = [];
    private Matrix4x4 place = Matrix4x4.Identity;

    public Grade Grade => grade;

    public int TriangleCount => body.TriangleCount + chassis.TriangleCount + lamps.Values.Sum(g => g.TriangleCount);

    public MeshBuilder BodyPaint => At(body, 0);
    public MeshBuilder Body => At(body, 1);
    public MeshBuilder ChassisPaint => At(chassis, 0);
    public MeshBuilder Chassis => At(chassis, 1);

    public IEnumerable<Lamp> Lamps => lamps.Keys;

    public MeshBuilder Glass(Lamp lamp)
    {
        if (!lamps.TryGetValue(lamp, out var glass)) lamps[lamp] = glass = New(grade);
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

    public void At(Vector3 position, Action make)
    {
        var before = place;
        place = Matrix4x4.CreateTranslation(position) * place;
        make();
        place = before;
    }

    /// <summary>One of three numbers by grade.</summary>
    public int Steps(int low, int medium, int high) => grade switch { Grade.Low => low, Grade.Medium => medium, _ => high };

    /// <summary>Hangs all of it under the parent, and answers the renderers: chassis, body, then the lamps.</summary>
    public List<MeshRenderer> Assemble(SceneObject parent, Rgba color)
    {
        var paint = new Material("Paint");
        paint.Set("_Color", color);
        var rest = new Material("Lit");
        List<MeshRenderer> all = [Show("Chassis", chassis, parent, paint, rest), Show("Body", body, parent, paint, rest)];
        foreach (var (lamp, glass) in lamps) all.Add(Show(lamp.ToString(), glass, parent, new Material("Lit")));
        return all;
    }

    private static MeshBuilder New(Grade grade) => new() { WithoutBevels = grade == Grade.Low };

    private static MeshRenderer Show(string name, MeshBuilder builder, SceneObject parent, params Material[] materials)
    {
        var renderer = new SceneObject(name, parent.Transform).Add<MeshRenderer>();
        renderer.Mesh = builder.Finished(name);
        renderer.SharedMaterials = materials;
        return renderer;
    }

    private MeshBuilder At(MeshBuilder builder, int part)
    {
        builder.Place = place;
        return builder.Part(part);
    }
}
