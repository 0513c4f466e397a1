using System.Reflection;

namespace Haulvane.Engine;

public enum StartPhase
{
    /// <summary>Before anything else of the game runs, for clearing statics.</summary>
    First,

    /// <summary>Right before the first scene loads.</summary>
    BeforeFirstScene,
}

/// <summary>Marks a static method without parameters that runs by itself at every start of the game. Lower orders run first.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AtStartAttribute(StartPhase phase, int order = 0) : Attribute
{
    public StartPhase Phase => phase;
    public int Order => order;
}

/// <summary>How the game begins, in its window as well as in a test.</summary>
public static class StartUp
{
    /// <summary>What a process does once: its arguments, the system's stop signals, and errors that nobody caught.</summary>
    public static void Process(string[] arguments)
    {
        Platform.Arguments = arguments;
        Ending.HeedSignals();
        AppDomain.CurrentDomain.UnhandledException += static (_, e) => { if (e.ExceptionObject is Exception x) LastWords.Say(x); };
        TaskScheduler.UnobservedTaskException += static (_, e) => { PlatformLog.Exception(e.Exception, "Nobody caught"); e.SetObserved(); };
    }

    /// <summary>Runs the marked methods of the game and loads its first scene; false when that is missing.</summary>
    public static bool Game(Assembly game, string firstScene)
    {
        var marked = game.GetTypes()
            .SelectMany(t => t.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Select(m => (Method: m, Mark: m.GetCustomAttribute<AtStartAttribute>()))
            .Where(x => x.Mark != null)
            .OrderBy(x => x.Mark!.Phase).ThenBy(x => x.Mark!.Order).ThenBy(x => x.Method.DeclaringType!.FullName, StringComparer.Ordinal);
        foreach (var (method, _) in marked) Guard.Run(method.CreateDelegate<Action>());
        return Scenes.LoadNow(firstScene) != null;
    }
}
