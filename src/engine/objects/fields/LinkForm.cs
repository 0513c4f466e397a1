namespace Haulvane.Engine;

/// <summary>
/// What a field points at. In a copy, links inside the tree point into the copy; data objects are copied whole; assets, templates and
/// objects elsewhere are shared. What belongs to the running program is left out.
/// </summary>
internal sealed class LinkForm<T> : ValueForm<T?> where T : class
{
    public override string Signature => "Link";
    public override T? Copy(T? value, T? present, TreeCopy copy) => copy.Link(value) as T;
    public override void Write(T? value, TreeWriter writer) => writer.Link(value);
    public override T? Read(T? present, TreeReader reader) => reader.Link() is var end && typeof(T) == typeof(Transform) ? (end as SceneObject)?.Transform as T : end as T;
    public override bool Carries(object? value) => value == null || ContentTypes.Carries(value);
}
