/*
 * Holds an object's pose relative to its parent and works out the world pose on demand. Changes to
 * the local values end in Touch, which marks the cached matrices of the whole subtree as stale;
 * the next read of Matrix rebuilds what it needs from the parents downwards. SetParent changes the
 * tree through Detach and Attach, which keep child lists, root lists and the object's scene in
 * step. A root has no parent, so its local values are its world values.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Place, rotation and scale of an object, and its place in the tree.</summary>
public sealed class Transform
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 matrix = Matrix4x4.Identity;
    /// <summary>
    /// Starts as true so that the first read of Matrix builds it; after that, Touch alone sets it
    /// again.
    /// </summary>
    private bool stale = true;

    internal Transform(SceneObject o) => Object = o;

    public SceneObject Object { get; }
    public Transform? Parent { get; private set; }
    public IReadOnlyList<Transform> Children => ChildList;

    internal List<Transform> ChildList { get; } = [];

    /// <summary>Raised by every change of the world pose.</summary>
    internal event Action? Moved;

    /// <summary>Grows with every change of the world pose.</summary>
    public int Version { get; private set; }

    public Vector3 LocalPosition
    {
        get => localPosition;
        // An equal value returns early and spares the subtree a Touch; a doomed object keeps its
        // pose. Rotation and scale do the same.
        set { if (localPosition == value || Object.Doomed) return; localPosition = value; Touch(); }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set { if (localRotation == value || Object.Doomed) return; localRotation = value; Touch(); }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set { if (localScale == value || Object.Doomed) return; localScale = value; Touch(); }
    }

    /// <summary>
    /// Reading goes back from the quaternion, so a yaw set to -90 comes out as about 270.
    /// </summary>
    public Vector3 LocalEuler { get => Turn.ToEuler(localRotation); set => LocalRotation = Turn.FromEuler(value); }

    public Vector3 Position
    {
        get => Parent == null ? localPosition : Matrix.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocalPoint(value);
    }

    public Quaternion Rotation
    {
        // Taken from the rotations up the tree and not from the matrix, where the scales are mixed
        // in. Normalizing keeps rounding errors from growing with the depth.
        get => Parent == null ? localRotation : Quaternion.Normalize(Parent.Rotation * localRotation);
        set => LocalRotation = Parent == null ? value : ToLocal(value);
    }

    public Vector3 Euler { get => Turn.ToEuler(Rotation); set => Rotation = Turn.FromEuler(value); }

    /// <summary>The product of all scales up the tree.</summary>
    public Vector3 Scale => Parent == null ? localScale : localScale * Parent.Scale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Pose Pose
    {
        get => new(Position, Rotation);
        set
        {
            if (Object.Doomed) return;
            // Both fields are set before the one Touch, so listeners of Moved find the new
            // position and rotation together.
            localPosition = Parent == null ? value.Position : Parent.ToLocalPoint(value.Position);
            localRotation = Parent == null ? value.Rotation : ToLocal(value.Rotation);
            Touch();
        }
    }

    /// <summary>From local to world space, for row vectors.</summary>
    public Matrix4x4 Matrix
    {
        get
        {
            if (!stale) return matrix;
            // With row vectors the leftmost factor applies first: scale, rotation, translation,
            // then the parent. A child at (1, 0, 0) under an unturned parent at (10, 0, 0) with
            // scale 2 lands at x = 1 * 2 + 10 = 12.
            matrix = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
            matrix.Translation = localPosition;
            if (Parent != null) matrix *= Parent.Matrix;
            stale = false;
            return matrix;
        }
    }

    public Vector3 ToWorldPoint(Vector3 local) => Vector3.Transform(local, Matrix);

    /// <summary>
    /// A scale of 0 on some axis leaves no inverse; the answer is then the local origin.
    /// </summary>
    public Vector3 ToLocalPoint(Vector3 world) => Matrix4x4.Invert(Matrix, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>Turned, not scaled.</summary>
    public Vector3 ToWorldDirection(Vector3 local) => Vector3.Transform(local, Rotation);

    public void LookAt(Vector3 target, Vector3? up = null) => Rotation = Turn.Look(target - Position, up ?? Vector3.UnitY);

    /// <summary>Turns about an axis of the world or of the object itself, in degrees.</summary>
    public void Rotate(Vector3 axis, float degrees, bool own = true)
    {
        var turn = Turn.About(axis, degrees);
        // The right factor of a quaternion product applies first, so a turn on the right is about
        // the object's own axes and one on the left about the world's.
        Rotation = own ? Rotation * turn : turn * Rotation;
    }

    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        // IsWithin starts at the parent itself, so this refuses both the object as its own parent
        // and a descendant, either of which would close the tree into a ring.
        if (Object.Doomed || parent == Parent || parent != null && (parent.Object.Gone || parent.IsWithin(this))) return;
        // Must be read before Detach, since both depend on the old parent.
        var (pose, scale) = (Pose, Scale);
        Detach();
        if (parent != null) Attach(parent); else Object.Scene.AddRoot(Object);
        if (keepWorld)
        {
            Pose = pose;
            var outer = parent?.Scale ?? Vector3.One;
            // A world scale of 6 under a parent scaled by 2 becomes a local 3.
            LocalScale = new Vector3(Ratio(scale.X, outer.X), Ratio(scale.Y, outer.Y), Ratio(scale.Z, outer.Z));
        }
        // Without keepWorld, becoming a root has touched nothing so far, though the world pose has
        // changed.
        Touch();
        Lifecycle.Refresh(Object);
    }

    /// <summary>The place among its siblings; out of range means first or last.</summary>
    public int SiblingIndex
    {
        get => Parent == null ? Object.Scene.RootList.IndexOf(Object) : Parent.ChildList.IndexOf(this);
        set
        {
            if (Parent == null) { Object.Scene.MoveRoot(Object, value); return; }
            Parent.ChildList.Remove(this);
            // The count is taken after the removal: of three siblings two remain, so int.MaxValue
            // is held to 2, the last place.
            Parent.ChildList.Insert(Math.Clamp(value, 0, Parent.ChildList.Count), this);
        }
    }

    public void SetFirst() => SiblingIndex = 0;

    public void SetLast() => SiblingIndex = int.MaxValue;

    public bool IsWithin(Transform other)
    {
        for (var t = this; t != null; t = t.Parent)
            if (t == other) return true;
        return false;
    }

    internal void Attach(Transform parent)
    {
        Parent = parent;
        parent.ChildList.Add(this);
        MoveTo(parent.Object.Scene);
        Touch();
    }

    /// <summary>
    /// Must come before MoveTo, because a root is removed from the scene that Object.Scene names at
    /// that moment. The caller puts the object in its new place.
    /// </summary>
    internal void Detach()
    {
        if (Parent != null) Parent.ChildList.Remove(this); else Object.Scene.RemoveRoot(Object);
        Parent = null;
    }

    /// <summary>Out of the tree for good. It stays where it was seen last, whatever becomes of its parents.</summary>
    internal void Leave()
    {
        // World values are read while the parents still count, then written straight to the
        // fields, as the setters would ignore a doomed object.
        var (pose, scale) = (Pose, Scale);
        Detach();
        (localPosition, localRotation, localScale) = (pose.Position, pose.Rotation, scale);
        Touch();
    }

    internal void MoveTo(Scene scene)
    {
        // Stopping here relies on a subtree lying in one scene as a whole. Root lists are left to
        // the caller.
        if (Object.Scene == scene) return;
        Object.Scene = scene;
        foreach (var child in ChildList) child.MoveTo(scene);
    }

    /// <summary>Sets what a copy or a file says, without a thought for what stands there.</summary>
    internal void Preset(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        (localPosition, localRotation, localScale) = (position, rotation, scale);
        Touch();
    }

    /// <summary>
    /// Goes on even if the matrix is already stale, so that Version and Moved report each change,
    /// and reaches all descendants because their matrices contain this one.
    /// </summary>
    private void Touch()
    {
        stale = true;
        Version++;
        Moved?.Invoke();
        foreach (var child in ChildList) child.Touch();
    }

    private Quaternion ToLocal(Quaternion world) => Quaternion.Normalize(Quaternion.Inverse(Parent!.Rotation) * world);

    /// <summary>
    /// Under a parent scaled to 0 no local scale can restore the old one; 0 keeps infinity and NaN
    /// out of the matrix.
    /// </summary>
    private static float Ratio(float a, float b) => b == 0 ? 0 : a / b;
}
