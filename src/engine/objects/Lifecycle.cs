namespace Haulvane.Engine;

/// <summary>Wakes, enables, disables and removes; keeps the order that all code relies on.</summary>
internal static class Lifecycle
{
    private static readonly List<Entity> doomed = [];

    /// <summary>Brings an object and all below it to the state that its active flags ask for.</summary>
    public static void Refresh(SceneObject root)
    {
        var parentActive = root.Transform.Parent?.Object.Active ?? root.Scene.IsAlive;
        var ending = new List<Component>();
        var waking = new List<Component>();
        Spread(root, parentActive, ending, waking);
        for (var i = ending.Count - 1; i >= 0; i--) Stop(ending[i]);
        WakeAll(waking);
    }

    /// <summary>All roots of a scene wake together.</summary>
    public static void WakeScene(Scene scene)
    {
        var waking = new List<Component>();
        foreach (var root in scene.Roots) Spread(root, true, [], waking);
        WakeAll(waking);
    }

    public static void Refresh(Component c)
    {
        if (!c.Object.Active) return;
        if (!c.Enabled) Stop(c);
        else WakeAll([c]);
    }

    /// <summary>All wakes come before the first enable, by order, then by place in the tree.</summary>
    public static void WakeAll(List<Component> components)
    {
        if (components.Count > 1) Sort(components);
        foreach (var c in components)
        {
            if (c.HasWoken || c.Doomed || !c.Object.Active) continue;
            c.HasWoken = true;
            Guard.Run(c.OnWake, c);
        }
        foreach (var c in components)
        {
            if (c.IsRunning || c.Doomed || !c.HasWoken || !c.Enabled || !c.Object.Active) continue;
            c.IsRunning = true;
            Loop.Register(c);
            Guard.Run(c.OnEnable, c);
        }
    }

    public static void Destroy(Entity? x)
    {
        if (x == null || x.Doomed) return;
        Doom(x);
        doomed.Add(x);
    }

    public static void DestroyNow(Entity? x)
    {
        if (x == null) return;
        if (!x.Doomed) Doom(x);
        else if (!doomed.Remove(x)) return;
        Remove(x);
    }

    /// <summary>Takes out what was destroyed since the last call.</summary>
    public static void Sweep()
    {
        for (var i = 0; i < doomed.Count; i++) Remove(doomed[i]);
        doomed.Clear();
    }

    public static void Reset() => doomed.Clear();

    private static void Spread(SceneObject o, bool parentActive, List<Component> ending, List<Component> waking)
    {
        var active = parentActive && o.ActiveSelf && !o.Doomed;
        var changed = o.SetActiveState(active);
        if (active) { foreach (var c in o.Components) if (!c.Doomed && (!c.HasWoken || !c.IsRunning && c.Enabled)) waking.Add(c); }
        else if (changed) { foreach (var c in o.Components) ending.Add(c); }
        foreach (var child in o.Transform.Children) Spread(child.Object, active, ending, waking);
    }

    private static void Sort(List<Component> components)
    {
        // A stable sort: List.Sort is not.
        for (var i = 1; i < components.Count; i++)
        {
            if (components[i - 1].OrderNow <= components[i].OrderNow) continue;
            var sorted = components.OrderBy(c => c.OrderNow).ToList();
            components.Clear();
            components.AddRange(sorted);
            return;
        }
    }

    private static void Stop(Component c)
    {
        if (!c.Object.Active) Routines.StopAll(c);
        if (!c.IsRunning) return;
        c.IsRunning = false;
        Loop.Unregister(c);
        Guard.Run(c.OnDisable, c);
    }

    private static void Doom(Entity x)
    {
        x.Doomed = true;
        if (x is Component c) { Guard.Run(c.OnDoomed, c); return; }
        var o = (SceneObject)x;
        foreach (var part in o.Components.ToArray()) if (!part.Doomed) Doom(part);
        foreach (var child in o.Transform.Children.ToArray()) if (!child.Object.Doomed) Doom(child.Object);
    }

    private static void Remove(Entity x)
    {
        if (x is Component c) { End(c); c.Object.Drop(c); return; }
        var o = (SceneObject)x;
        foreach (var child in o.Transform.Children.ToArray()) Remove(child.Object);
        foreach (var part in o.Components.ToArray()) End(part);
        o.SetActiveState(false);
        o.Transform.Detach();
    }

    private static void End(Component c)
    {
        c.Doomed = true;
        if (c.IsRunning)
        {
            c.IsRunning = false;
            Loop.Unregister(c);
            Guard.Run(c.OnDisable, c);
        }
        Routines.StopAll(c);
        if (c.HasWoken) Guard.Run(c.OnDestroy, c);
        c.ReleaseOwned();
    }
}

/// <summary>One failing callback is logged with its stack and hurts no other.</summary>
internal static class Guard
{
    public static void Run(Action action, Entity? whose = null)
    {
        try { action(); }
        catch (Exception e) { PlatformLog.Exception(e, whose?.Name); }
    }
}
