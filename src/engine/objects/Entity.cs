namespace Haulvane.Engine;

/// <summary>What can be destroyed: scene objects and their components. A destroyed one still answers its name and last pose.</summary>
public abstract class Entity
{
    private static int lastId;

    /// <summary>Stable for the life of the process; later ones are larger.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public abstract string Name { get; set; }

    internal bool Doomed { get; set; }
}

/// <summary>Life and death of entities.</summary>
public static class Objects
{
    /// <summary>False for null and from the call of <see cref="Destroy"/> on.</summary>
    public static bool Exists(Entity? x) => x is { Doomed: false };

    /// <summary>Gone for everybody at once; taken out of the scene before this frame is drawn.</summary>
    public static void Destroy(Entity? x) => Lifecycle.Destroy(x);

    /// <summary>Disable and destroy run inside the call, children first.</summary>
    public static void DestroyNow(Entity? x) => Lifecycle.DestroyNow(x);

    /// <summary>The object leaves its parent, keeps its place and survives every scene load.</summary>
    public static void Keep(SceneObject x) => Scenes.Keep(x);

    /// <summary>A copy named like the template + "(Clone)". Wake and enable run inside the call.</summary>
    public static SceneObject Clone(SceneObject template, Transform? parent = null, Pose? pose = null) => FieldWalker.Clone(template, parent, pose);

    /// <summary>Clones the object that carries the component and answers the component's copy.</summary>
    public static T Clone<T>(T template, Transform? parent = null, Pose? pose = null) where T : Component => FieldWalker.Clone(template, parent, pose);

    /// <summary>First in the loaded scenes and among kept objects; a base class or an interface finds what derives from it.</summary>
    public static T? Find<T>(bool inactiveToo = false) where T : class => All<T>(inactiveToo).FirstOrDefault();

    public static IEnumerable<T> All<T>(bool inactiveToo = false) where T : class
    {
        foreach (var root in Scenes.EveryRoot())
        {
            if (!inactiveToo && !root.ActiveSelf) continue;
            foreach (var found in root.AllInChildren<T>(inactiveToo)) yield return found;
        }
    }

    /// <summary>First object of that name, active ones only.</summary>
    public static SceneObject? Named(string name) =>
        Scenes.EveryRoot().SelectMany(r => r.SelfAndDescendants()).FirstOrDefault(o => o.Name == name && o.Active && Exists(o));

    public static IEnumerable<SceneObject> Tagged(string tag) =>
        Scenes.EveryRoot().SelectMany(r => r.SelfAndDescendants()).Where(o => o.Tag == tag && o.Active && Exists(o));
}

public static class EntityExtensions
{
    public static bool Exists(this Entity? x) => Objects.Exists(x);
}

/// <summary>A place and a rotation.</summary>
public readonly record struct Pose(System.Numerics.Vector3 Position, System.Numerics.Quaternion Rotation)
{
    public static readonly Pose Identity = new(System.Numerics.Vector3.Zero, System.Numerics.Quaternion.Identity);
}
