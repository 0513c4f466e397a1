namespace Haulvane.Engine;

/// <summary>What is made once and shared: meshes, materials, pictures, sounds. Clones keep pointing at the same one.</summary>
public abstract class Asset
{
    public string Name { get; set; } = "";
    public override string ToString() => Name;
}
