namespace Haulvane.Engine;

/// <summary>
/// A part of a scene object. Callbacks come in this order: bindings, injection, wake, enable, start, fixed, frame, late, disable, destroy.
/// Only overridden callbacks cost anything.
/// </summary>
public abstract class Component : Entity
{
    private bool enabled = true, isRunning;
    private List<IDisposable>? owned;

    public SceneObject Object { get; private set; } = null!;

    public Transform Transform => Object.Transform;

    public override string Name { get => Object?.Name ?? ""; set => Object.Name = value; }

    /// <summary>Separate from the object's active flag. Off: no fixed, frame, late, trigger or contact callback.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (Object != null && !Doomed) Lifecycle.Refresh(this);
        }
    }

    /// <summary>Woken, enabled, and on an active object.</summary>
    public bool IsRunning
    {
        get => isRunning;
        internal set { isRunning = value; Object.PartsVersion++; }
    }

    /// <summary>Lower runs first in every phase; equal ones by age.</summary>
    protected internal virtual int Order => 0;

    internal int OrderNow { get; private set; }

    internal bool HasWoken { get; set; }

    internal bool HasStarted { get; set; }

    internal bool IsInjected { get; set; }

    internal Callbacks Wants { get; private set; }

    /// <summary>The lists of the loop that hold it.</summary>
    internal Callbacks Listed { get; set; }

    /// <summary>Its routines under way.</summary>
    internal int RoutineCount { get; set; }

    protected internal virtual void OnWake() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnFixed() { }
    protected internal virtual void OnFrame() { }
    protected internal virtual void OnLate() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }

    /// <summary>The window gained or lost focus.</summary>
    protected internal virtual void OnFocus(bool focused) { }
    protected internal virtual void OnQuit() { }

    protected internal virtual void OnTriggerEnter(Collider other) { }
    protected internal virtual void OnTriggerExit(Collider other) { }
    protected internal virtual void OnContactBegin(Contact contact) { }
    protected internal virtual void OnContactLast(Contact contact) { }

    /// <summary>
    /// For a component read from content over frames: heavy work that needs nobody else, before its scene enters or its template is given out.
    /// Runs on the thread that reads.
    /// </summary>
    protected internal virtual void OnPrepare() { }

    /// <summary>Runs inside the call of Destroy: what others can see of it (colliders, bodies) leaves at once.</summary>
    protected internal virtual void OnDoomed() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    public Routine StartRoutine(System.Collections.IEnumerator steps) => Routines.Start(steps, this);

    public void StopRoutines() => Routines.StopAll(this);

    /// <summary>Ends with the component.</summary>
    internal void Own(IDisposable disposable)
    {
        if (Gone) disposable.Dispose();
        else (owned ??= []).Add(disposable);
    }

    internal void ReleaseOwned()
    {
        if (owned is not { } ending) return;
        owned = null;
        foreach (var d in ending) Guard.Run(d, static x => x.Dispose(), this);
    }

    internal void AttachTo(SceneObject o)
    {
        Object = o;
        OrderNow = Order;
        Wants = CallbackTable.Of(GetType());
    }
}

public static class LifeExtensions
{
    /// <summary>Ties a subscription, timer or tween to the life of a component.</summary>
    public static T AddTo<T>(this T disposable, Component owner) where T : IDisposable
    {
        owner.Own(disposable);
        return disposable;
    }
}
