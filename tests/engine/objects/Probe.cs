/*
 * Supplies the components that other tests observe. Probe adds its callbacks to one static list,
 * so the order across several objects can be read from a single text, and runs optional actions
 * inside them. Office and its installer show whether a dependency arrives before waking.
 */
namespace Haulvane.Engine.Tests;

/// <summary>Writes down its callbacks.</summary>
public class Probe : Component
{
    public static readonly List<string> Calls = [];

    /// <summary>Which callbacks are written down; frame callbacks are only counted.</summary>
    public string Label = "";
    /// <summary>
    /// These run after the call has been written down, so the entry stands even if the action
    /// throws.
    /// </summary>
    public Action? InWake, InFrame, InDestroy;
    [NotScene] public int FixedCount, FrameCount, LateCount;

    /// <summary>
    /// The name is read at each call, so a clone without a label appears with "(Clone)".
    /// </summary>
    private string Who => Label == "" ? Object.Name : Label;

    protected internal override void OnWake() { Calls.Add(Who + " wakes"); InWake?.Invoke(); }
    protected internal override void OnEnable() => Calls.Add(Who + " on");
    protected internal override void OnStart() => Calls.Add(Who + " starts");
    protected internal override void OnFixed() => FixedCount++;
    protected internal override void OnFrame() { FrameCount++; InFrame?.Invoke(); }
    protected internal override void OnLate() => LateCount++;
    protected internal override void OnDisable() => Calls.Add(Who + " off");
    protected internal override void OnDestroy() { Calls.Add(Who + " ends"); InDestroy?.Invoke(); }

    public static string Taken()
    {
        var all = string.Join(", ", Calls);
        Calls.Clear();
        return all;
    }
}

public sealed class EarlyProbe : Probe
{
    /// <summary>
    /// Lower orders run first, which puts this probe ahead of plain ones.
    /// </summary>
    protected internal override int Order => -10;
}

public sealed class Office : Component
{
    [Inject] public Clerk? Clerk;
    /// <summary>
    /// Keeps what was injected by the time of waking, so a later injection cannot pass for an early
    /// one.
    /// </summary>
    [NotScene] public Clerk? ClerkAtWake;
    protected internal override void OnWake() => ClerkAtWake = Clerk;
}

public sealed class Clerk;

public sealed class ClerkInstaller : Installer
{
    public override void InstallBindings() => Container.Bind(new Clerk());
}
