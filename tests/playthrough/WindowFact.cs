using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough;

/// <summary>A test of what the window shows. Without a display it is skipped, and the run says so.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute() => Skip = Display.WhyNot;
}

[AttributeUsage(AttributeTargets.Method)]
internal sealed class WindowTheoryAttribute : TheoryAttribute
{
    public WindowTheoryAttribute() => Skip = Display.WhyNot;
}
