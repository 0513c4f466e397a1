using Haulvane.Engine;

namespace Haulvane.Game.Admin.NamingObjects;

/// <summary>Where to look, and for which part of a name.</summary>
public sealed class NamingSetting
{
    public required SceneObject ActiveObject;
    public string SubName = "";
}

/// <summary>Finds what stands beside an object by a part of its name.</summary>
public sealed class ObjectFinder(NamingSetting setting)
{
    /// <summary>The object itself may be among them.</summary>
    public List<SceneObject> SearchInParent()
    {
        var beside = setting.ActiveObject.Transform.Parent is { } parent ? parent.Children.Select(static t => t.Object) : Scenes.Active.Roots;
        return [.. beside.Where(o => o.Name.Contains(setting.SubName, StringComparison.Ordinal))];
    }
}
