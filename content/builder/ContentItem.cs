namespace Haulvane.Content;

public enum ContentKind { Asset, Scene }

/// <summary>One bundle: what a maker makes for one asset path or scene path. <paramref name="Make"/> may run on any thread.</summary>
/// <param name="Path">As tables and code name it, e.g. "Prefabs/Trucks/CabEurope" or "Scenes/MapStreamer/Switzerland/...".</param>
/// <param name="Make">Answers a SceneObject, an Asset, a data object, or for a scene its root objects. Resources may also be bytes or a text.</param>
/// <param name="Sources">Folders under content/ whose files it is made from; it is made anew when one of them changes.</param>
public sealed record ContentItem(string Path, Func<object> Make, params string[] Sources)
{
    public ContentKind Kind { get; init; } = ContentKind.Asset;

    /// <summary>Part of the program, read by name with Resources.Load, not a bundle of its own.</summary>
    public bool IsResource { get; init; }

    /// <summary>What others find it by: the last segment of an asset's path, the whole of a scene's.</summary>
    internal string EntryName => Kind == ContentKind.Scene ? "Project/_" + Path : Path[(Path.LastIndexOf('/') + 1)..];
}
