namespace Haulvane.Engine;

/// <summary>One walker over fields saves, loads and clones object trees.</summary>
public static class FieldWalker
{
    public static SceneObject Clone(SceneObject template, Transform? parent, Pose? pose) => throw new NotImplementedException();

    public static T Clone<T>(T template, Transform? parent, Pose? pose) where T : Component => throw new NotImplementedException();
}
