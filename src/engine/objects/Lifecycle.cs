namespace Haulvane.Engine;

/// <summary>Wakes, enables, disables and removes; keeps the order that all code relies on.</summary>
internal static class Lifecycle
{
    private static readonly List<Entity> doomed = [];
    private static readonly Stack<List<Component>> spare = new();

    /// <summary>Brings an object and all below it to the state that its active flags ask for.</summary>
    public static void Refresh(SceneObject root)
    {
        var active = root.ActiveSelf && root.IsPlaceAlive;
        if (root.Active == active) return;
        var touched = Borrow();
        Spread(root, active, touched);
        if (active) WakeAll(touched);
        else for (var i = touched.Count - 1; i >= 0; i--) Stop(touched[i]);
        GiveBack(touched);
    }

    public static void Refresh(Component c)
    {
        if (!c.Object.Active) return;
        if (!c.HasWoken || c.Enabled) WakeAll(c);
        else Stop(c);
    }

    /// <summary>All roots of a scene wake together.</summary>
    public static void WakeScene(Scene scene)
    {
        var waking = Borrow();
        foreach (var root in scene.RootList)
            if (root.ActiveSelf && !root.Active) Spread(root, true, waking);
        WakeAll(waking);
        GiveBack(waking);
    }

    public static void Destroy(Entity? x)
    {
        if (x == null || x.Doomed) return;
        Doom(x);
        // Where nothing lives no frame will come to remove it.
        if (IsInLiveScene(x)) doomed.Add(x);
        else Remove(x);
    }

    public static void DestroyNow(Entity? x)
    {
        if (x == null || x.Gone) return;
        if (!x.Doomed) Doom(x);
        Remove(x);
    }

    /// <summary>Takes out what was destroyed since the last call.</summary>
    public static void Sweep()
    {
        for (var i = 0; i < doomed.Count; i++) Remove(doomed[i]);
        doomed.Clear();
    }

    public static void Reset() => doomed.Clear();

    private static bool IsInLiveScene(Entity x) => (x is Component c ? c.Object : x as SceneObject)?.Scene.IsAlive ?? false;

    /// <summary>Sets the active state of a whole tree before any callback runs, and collects the components concerned in tree order.</summary>
    private static void Spread(SceneObject o, bool active, List<Component> touched)
    {
        o.Active = active;
        touched.AddRange(o.ComponentList);
        foreach (var child in o.Transform.ChildList)
            if (child.Object.ActiveSelf && child.Object.Active != active) Spread(child.Object, active, touched);
    }

    /// <summary>All wakes come before the first enable, by order, then by place in the tree.</summary>
    private static void WakeAll(List<Component> components)
    {
        SortByOrder(components);
        foreach (var c in components) Wake(c);
        foreach (var c in components) Enable(c);
    }

    private static void WakeAll(Component c) { Wake(c); Enable(c); }

    private static void Wake(Component c)
    {
        if (c.HasWoken || c.Doomed || !c.Object.Active) return;
        c.HasWoken = true;
        c.Object.Scene.Inject(c);
        Guard.Run(c, static x => x.OnWake(), c);
    }

    private static void Enable(Component c)
    {
        if (c.IsRunning || c.Doomed || !c.HasWoken || !c.Enabled || !c.Object.Active) return;
        c.IsRunning = true;
        Loop.Register(c);
        Guard.Run(c, static x => x.OnEnable(), c);
    }

    private static void Stop(Component c)
    {
        if (!c.Object.Active) Routines.StopAll(c);
        Disable(c);
    }

    private static void Disable(Component c)
    {
        if (!c.IsRunning) return;
        c.IsRunning = false;
        Loop.Unregister(c);
        Guard.Run(c, static x => x.OnDisable(), c);
    }

    private static void Doom(Entity x)
    {
        x.Doomed = true;
        if (x is Component c)
        {
            if (c.Object != null) c.Object.PartsVersion++;
            Guard.Run(c, static y => y.OnDoomed(), c);
            return;
        }
        var o = (SceneObject)x;
        for (var i = 0; i < o.ComponentList.Count; i++) if (!o.ComponentList[i].Doomed) Doom(o.ComponentList[i]);
        for (var i = 0; i < o.Transform.ChildList.Count; i++) if (!o.Transform.ChildList[i].Object.Doomed) Doom(o.Transform.ChildList[i].Object);
    }

    private static void Remove(Entity x)
    {
        if (x.Gone) return;
        x.Gone = true;
        if (x is Component c) { End(c); c.Object?.Drop(c); return; }
        var o = (SceneObject)x;
        RemoveChildren(o);
        foreach (var part in o.ComponentList.ToArray())
        {
            if (part.Gone) continue;
            part.Doomed = part.Gone = true;
            End(part);
        }
        // Whatever a last callback has hung on it goes too.
        RemoveChildren(o);
        o.Active = false;
        o.Transform.Leave();
    }

    private static void RemoveChildren(SceneObject o)
    {
        foreach (var child in o.Transform.ChildList.ToArray())
        {
            if (!child.Object.Doomed) Doom(child.Object);
            Remove(child.Object);
        }
    }

    private static void End(Component c)
    {
        Disable(c);
        Routines.StopAll(c);
        if (c.HasWoken) Guard.Run(c, static x => x.OnDestroy(), c);
        c.ReleaseOwned();
    }

    private static void SortByOrder(List<Component> components)
    {
        for (var i = 1; i < components.Count; i++)
        {
            if (components[i - 1].OrderNow <= components[i].OrderNow) continue;
            // List.Sort would mix up equal ones.
            var sorted = components.OrderBy(c => c.OrderNow).ToList();
            components.Clear();
            components.AddRange(sorted);
            return;
        }
    }

    // Callbacks change active flags in turn, so several lists may be in use at once.
    private static List<Component> Borrow() => spare.TryPop(out var list) ? list : [];

    private static void GiveBack(List<Component> list) { list.Clear(); spare.Push(list); }
}
