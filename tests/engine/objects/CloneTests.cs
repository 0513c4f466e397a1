/*
 * Fills one component with many kinds of value, copies it and checks what the copy holds. Filled
 * builds the template tree and CheckCopy states what must be true of a copy; the two mirror each
 * other, so a value added to one needs its line in the other. The clone test then adds what must
 * be shared, dropped or kept apart. The last test builds and clones trees on many threads, each in
 * a workbench of its own.
 */
using System.Numerics;
using R3;

namespace Haulvane.Engine.Tests;

/// <summary>
/// Holds one member for each kind of value that copying has to treat in its own way: plain values,
/// collections, links to objects, events and members marked for or against the scene.
/// </summary>
public sealed class Everything : Component
{
    public int Number = 1;
    public string? Text;
    public LoadMode Choice;
    public Vector3? Maybe;
    public float[] Floats = [];
    public List<Transform?> Parts = [];
    /// <summary>
    /// The comparer ignores case and has to come along with the entries; CheckCopy looks up "GEAR"
    /// for what was stored as "Gear".
    /// </summary>
    public Dictionary<string, Detail> Details = new(StringComparer.OrdinalIgnoreCase);
    public (string Name, int Count) Pair;
    public Detail? Detail, SameDetail;
    public Price Price = new(0, "");
    public Mesh? Mesh;
    public SceneObject? Template;
    public IWorker? Worker;
    public ColorGradient Sky = new();
    /// <summary>
    /// The field is readonly, so a copy keeps its own property and takes over the value, but not
    /// the subscribers.
    /// </summary>
    public readonly ReactiveProperty<int> Level = new(1);
    public int Property { get; set; }
    public Action? Listener;
    public Wiring Clicked = new();
    public Service? Service;
    public int Hidden => hidden;
    /// <summary>
    /// The attribute brings a private field into the copy, as NotScene below keeps a public one
    /// out.
    /// </summary>
    [Scene] private int hidden;
    [NotScene] public int Passing;

    public void Hide(int value) => hidden = value;
}

public interface IWorker;

public sealed class Worker : Component, IWorker
{
    public Everything? Boss;
    [NotScene] public string Heard = "";
    /// <summary>
    /// The overloads serve the three ways of wiring: no argument, one fixed when wiring, and one
    /// given when raising.
    /// </summary>
    public void Hear() => Heard += "!";
    public void Hear(int number) => Heard += number;
    internal void HearText(string text) => Heard += text;
}

public sealed class Detail
{
    public float Wear;
    public Transform? Place;
    public Detail? Next;
}

public sealed record Price(int Amount, string Unit);

/// <summary>State of its own makes it a thing of the running program.</summary>
public sealed class Service
{
    private int calls;
    public int Call() => ++calls;
}

public class CloneTests : EngineTest
{
    internal static Everything Filled()
    {
        // The tree stands in the template scene, where components do not wake.
        var root = new SceneObject("root", scene: Scenes.Templates);
        var child = new SceneObject("child", root.Transform) { Tag = "Static", Layer = 3 };
        child.Transform.LocalPosition = new Vector3(1, 2, 3);
        child.Transform.LocalEuler = new Vector3(0, 90, 0);
        child.Transform.LocalScale = new Vector3(2);
        var all = root.Add<Everything>();
        var worker = child.Add<Worker>();
        // A disabled component shows whether the copy keeps that state too.
        worker.Enabled = false;
        worker.Boss = all;
        (all.Number, all.Text, all.Choice, all.Maybe, all.Property, all.Passing) = (5, "Тягач", LoadMode.Additive, Vector3.One, 6, 7);
        all.Hide(8);
        all.Floats = [1, 2, 3];
        // The list mixes a child, a gap and the root, so order, null and links in both directions
        // are tried.
        all.Parts = [child.Transform, null, root.Transform];
        all.Details["Gear"] = new Detail { Wear = 0.5f, Place = child.Transform };
        all.Pair = ("two", 2);
        all.Detail = all.SameDetail = new Detail { Wear = 0.25f };
        // The detail points to itself. Copying has to remember what it has already copied, or it
        // would never come to an end.
        all.Detail.Next = all.Detail;
        all.Price = new Price(100, "soft");
        all.Mesh = new Mesh("box", [new Vertex { Position = Vector3.One }], [0, 0, 0]);
        all.Worker = worker;
        all.Sky.Keys.Add((0.5f, Rgba.White));
        all.Level.Value = 9;
        all.Clicked.To(worker.Hear).To(worker.Hear, 5).To<string>(worker.HearText);
        return all;
    }

    /// <summary>What must hold of a copy, however it came about.</summary>
    internal static void CheckCopy(Everything copy)
    {
        // Everything is looked up from the copy's own object, so the Same checks below fail if a
        // link still leads into the template.
        var root = copy.Object;
        var child = root.Child("child")!;
        var worker = child.Get<Worker>()!;
        Assert.Equal(("Static", 3, new Vector3(1, 2, 3), new Vector3(2)), (child.Tag, child.Layer, child.Transform.LocalPosition, child.Transform.LocalScale));
        Assert.Equal(90, child.Transform.LocalEuler.Y, 0.001);
        Assert.False(worker.Enabled);
        Assert.Same(copy, worker.Boss);
        Assert.Same(worker, copy.Worker);
        // Passing was 7 in the template and must be back at 0, while the private hidden value of 8
        // arrives.
        Assert.Equal((5, "Тягач", LoadMode.Additive, Vector3.One, 6, 0, 8), (copy.Number, copy.Text, copy.Choice, copy.Maybe, copy.Property, copy.Passing, copy.Hidden));
        Assert.Equal([1f, 2, 3], copy.Floats);
        Assert.Equal([child.Transform, null, root.Transform], copy.Parts);
        Assert.Same(child.Transform, copy.Details["GEAR"].Place);
        Assert.Equal(("two", 2), copy.Pair);
        Assert.Equal(0.25f, copy.Detail!.Wear);
        // Two fields and the loop led to one detail, and they must lead to one again instead of
        // three equal ones.
        Assert.Same(copy.Detail, copy.SameDetail);
        Assert.Same(copy.Detail, copy.Detail.Next);
        Assert.Equal(new Price(100, "soft"), copy.Price);
        Assert.Equal("box", copy.Mesh!.Name);
        Assert.Equal(Vector3.One, copy.Mesh.Vertices[0].Position);
        Assert.Equal((0.5f, Rgba.White), copy.Sky.Keys[0]);
        Assert.Equal(9, copy.Level.Value);
        worker.Heard = "";
        copy.Clicked.Raise("?");
        // The wired calls run in the order they were added: "!" without an argument, the fixed 5,
        // then the raised "?".
        Assert.Equal("!5?", worker.Heard);
    }

    [Fact]
    public void A_clone_has_the_present_state_and_its_links_point_into_itself()
    {
        var template = Filled();
        var heard = 0;
        template.Listener = () => heard++;
        template.Service = new Service();
        using var subscription = template.Level.Subscribe(_ => heard++);
        // This object lies outside the cloned tree, so the link to it must stay as it is, like the
        // one to the mesh.
        var elsewhere = template.Template = new SceneObject("other", scene: Scenes.Templates);

        var copy = Objects.Clone(template);
        CheckCopy(copy);
        Assert.Same(template.Mesh, copy.Mesh);
        Assert.Same(elsewhere, copy.Template);
        Assert.Null(copy.Listener);
        Assert.Null(copy.Service);

        // Subscribing reports the present value at once, so the count starts again from zero here.
        heard = 0;
        copy.Level.Value = 10;
        copy.Floats[0] = 50;
        copy.Details["Gear"].Wear = 50;
        copy.Sky.Keys.Clear();
        // Changes to the copy reach neither the template's listeners nor its array, dictionary or
        // gradient.
        Assert.Equal((0, 1f, 0.5f, 1), (heard, template.Floats[0], template.Details["Gear"].Wear, template.Sky.Keys.Count));
    }

    [Fact]
    public void Makers_build_trees_on_several_threads_at_once()
    {
        Probe.Calls.Clear();
        Parallel.For(0, 64, i =>
        {
            // Objects made while the workbench is open gather in its roots and not in the active
            // scene, which keeps the threads apart.
            using var bench = new Workbench();
            for (var k = 0; k < 50; k++)
            {
                var o = new SceneObject($"{i}");
                o.Add<Probe>();
                Objects.Clone(o);
                o.SetActive(false);
                Objects.Destroy(o);
            }
            // Each of the 50 rounds makes an object and a clone and destroys the object, so only
            // the 50 clones remain.
            Assert.Equal(50, bench.Roots.Count);
            Assert.All(bench.Roots, r => Assert.Equal($"{i}(Clone)", r.Name));
        });
        Assert.Empty(Scenes.Active.Roots);
        Step(1);
        // Nothing made on a workbench entered the running scene, so a frame must not wake any of
        // it.
        Assert.Empty(Probe.Calls);
    }
}
