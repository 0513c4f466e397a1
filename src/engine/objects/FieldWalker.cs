namespace Haulvane.Engine;

/// <summary>One walker over fields saves, loads and clones object trees.</summary>
public static class FieldWalker
{
    public static SceneObject Clone(SceneObject template, Transform? parent, Pose? pose)
    {
        var copy = TreeCopy.Make(template, null, out _);
        Enter(copy, parent, pose);
        return copy;
    }

    public static T Clone<T>(T template, Transform? parent, Pose? pose) where T : Component
    {
        var copy = TreeCopy.Make(template.Object, template, out var found);
        Enter(copy, parent, pose);
        return (T)found!;
    }

    /// <summary>A tree that was put together on its own joins a scene: bindings are filled, then all of it wakes.</summary>
    internal static void Enter(SceneObject tree, Transform? parent, Pose? pose)
    {
        var scene = parent?.Object.Scene ?? Workbench.Place ?? Scenes.Active;
        if (parent != null) tree.Transform.Attach(parent);
        else
        {
            tree.Transform.MoveTo(scene);
            scene.AddRoot(tree);
        }
        if (pose is { } p) tree.Transform.Pose = p;
        if (parent is { Object.Gone: true }) { Lifecycle.DestroyNow(tree); return; }
        if (scene.IsAlive) scene.Inject(tree);
        Lifecycle.Refresh(tree);
    }
}
