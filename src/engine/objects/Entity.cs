namespace Haulvane.Engine;

/// <summary>What can be destroyed: scene objects and their components. A destroyed one still answers its name and last pose.</summary>
public abstract class Entity
{
    private static int lastId;

    /// <summary>Stable for the life of the process; later ones are larger.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public abstract string Name { get; set; }

    /// <summary>Destroyed: gone for everybody, though its last callbacks may be to come.</summary>
    internal bool Doomed { get; set; }

    /// <summary>Taken out of the scene; nothing of it runs any more.</summary>
    internal bool Gone { get; set; }
}

public static class EntityExtensions
{
    /// <summary>False for null and from the call of <see cref="Objects.Destroy"/> on.</summary>
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Entity? x) => Objects.Exists(x);
}
