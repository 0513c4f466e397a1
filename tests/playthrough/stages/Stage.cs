using System.Reflection;

namespace Haulvane.Playthrough.Stages;

/// <summary>Marks a static method that puts something worth looking at into an empty scene.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StageAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>Where the camera stands at first: yaw, pitch, distance, as on the command line.</summary>
    public string From { get; init; } = "150,15,12";

    /// <summary>What it looks at, as "x,y,z".</summary>
    public string At { get; init; } = "0,1,0";

    /// <summary>Whether grass lies below.</summary>
    public bool Ground { get; init; } = true;

    /// <summary>Frames that run before the picture is taken.</summary>
    public int Frames { get; init; } = 5;
}

/// <summary>All stages of this project, found by their mark.</summary>
public static class StageList
{
    public static IReadOnlyList<(StageAttribute Stage, Action Build)> All { get; } =
    [
        .. from type in typeof(StageList).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           let stage = method.GetCustomAttribute<StageAttribute>()
           where stage != null
           orderby stage.Name
           select (stage, method.CreateDelegate<Action>()),
    ];
}
