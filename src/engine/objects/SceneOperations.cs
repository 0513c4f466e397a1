namespace Haulvane.Engine;

/// <summary>A load or unload under way.</summary>
public abstract class SceneOperation : Operation
{
    /// <summary>The scene concerned, once it is loaded.</summary>
    public Scene? Scene { get; protected set; }

    /// <summary>Nothing comes of it any more, unless it is done.</summary>
    public void Cancel() { if (!Done) Finish(false); }
}

internal sealed class LoadOperation : SceneOperation
{
    private readonly string name;
    private readonly LoadMode mode;
    private readonly Task<Scene?>? reading;

    public LoadOperation(string name, LoadMode mode)
    {
        (this.name, this.mode) = (name, mode);
        if (IsThere || Scenes.Find(name) is not var (path, source)) return;
        reading = source.AnyThread ? Task.Run(() => Read(path, source)) : new Task<Scene?>(() => Scenes.Build(path, source));
    }

    /// <summary>
    /// What was read will stay for a while. The collector looks at it piece by piece: at many pieces at once everything would stand still for longer than a frame.
    /// </summary>
    private static Scene? Read(string path, SceneSource source)
    {
        var scene = Scenes.Build(path, source);
        if (Screen.IsOpen) GC.Collect(1);
        return scene;
    }

    private bool IsThere => mode == LoadMode.Additive && Scenes.Get(name) != null;

    internal override void Step()
    {
        if (reading is { Status: TaskStatus.Created }) reading.RunSynchronously();
        if (reading != null && !IsOver(reading)) return;
        // Another load of the same scene may have come first.
        Scene = IsThere ? Scenes.Get(name) : reading?.Result is { } scene ? Scenes.Enter(scene, mode) : null;
        Finish(Scene != null);
    }
}

internal sealed class UnloadOperation(string name) : SceneOperation
{
    internal override void Step() => Finish(Scenes.UnloadNow(name));
}
