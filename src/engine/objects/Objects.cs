using System.Diagnostics.CodeAnalysis;

namespace Haulvane.Engine;

/// <summary>Life and death of entities, and the search among the living.</summary>
public static class Objects
{
    /// <summary>False for null and from the call of <see cref="Destroy"/> on.</summary>
    public static bool Exists([NotNullWhen(true)] Entity? x) => x is { Doomed: false };

    /// <summary>Gone for everybody at once; taken out of the scene before this frame is drawn.</summary>
    public static void Destroy(Entity? x) => Lifecycle.Destroy(x);

    /// <summary>Disable and destroy run inside the call, children first.</summary>
    public static void DestroyNow(Entity? x) => Lifecycle.DestroyNow(x);

    /// <summary>The object leaves its parent, keeps its place and survives every scene load.</summary>
    public static void Keep(SceneObject x) => Scenes.Keep(x);

    /// <summary>
    /// A copy named like the template + "(Clone)", active or not like it. The pose is one of the world; without one the copy has the
    /// template's local pose. Wake and enable run inside the call.
    /// </summary>
    public static SceneObject Clone(SceneObject template, Transform? parent = null, Pose? pose = null) => FieldWalker.Clone(template, parent, pose);

    /// <summary>Clones the object that carries the component and answers the component's copy.</summary>
    public static T Clone<T>(T template, Transform? parent = null, Pose? pose = null) where T : Component => FieldWalker.Clone(template, parent, pose);

    /// <summary>First in the loaded scenes and among kept objects; a base class or an interface finds what derives from it.</summary>
    public static T? Find<T>(bool inactiveToo = false) where T : class
    {
        foreach (var scene in Scenes.EveryOne())
            foreach (var root in scene.RootList)
                if (!root.Doomed && root.GetInChildren<T>(inactiveToo) is { } found) return found;
        return null;
    }

    public static IEnumerable<T> All<T>(bool inactiveToo = false) where T : class
    {
        var all = new List<T>();
        foreach (var scene in Scenes.EveryOne())
            foreach (var root in scene.RootList)
                if (!root.Doomed) root.Collect(all, inactiveToo);
        return all;
    }

    /// <summary>First object of that name, active ones only.</summary>
    public static SceneObject? Named(string name) => Living().FirstOrDefault(o => o.Name == name);

    private static IEnumerable<SceneObject> Living() =>
        Scenes.EveryOne().SelectMany(s => s.Roots).SelectMany(r => r.SelfAndDescendants()).Where(o => o.Active && !o.Doomed);
}
