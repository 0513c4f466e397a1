namespace Haulvane.Engine;

/// <summary>
/// Until it is disposed, root objects made on this thread lie in a scene of their own that never wakes. Content is made and loaded on
/// several threads at once this way.
/// </summary>
public sealed class Workbench : IDisposable
{
    [ThreadStatic] private static Workbench? current;
    private readonly Workbench? outer = current;
    private readonly Scene scene;

    public Workbench() : this(new Scene("Workbench", alive: false)) { }

    internal Workbench(Scene scene)
    {
        this.scene = scene;
        current = this;
    }

    /// <summary>What has been made here and has no parent.</summary>
    public IReadOnlyList<SceneObject> Roots => scene.Roots;

    /// <summary>Content is being made or loaded on this thread.</summary>
    public static bool IsInUse => current != null;

    internal static Scene? Place => current?.scene;

    public void Dispose() => current = outer;
}
