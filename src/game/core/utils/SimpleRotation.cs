using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Keeps objects turning.</summary>
public sealed class SimpleRotation : Component
{
    /// <summary>Degrees about the objects' own axes in one turn.</summary>
    public Vector3 _direction;

    /// <summary>Seconds for one turn.</summary>
    public float _speed = 1;
    public List<Transform> _transforms = [];

    /// <summary>Also while the world stands still.</summary>
    public bool _unscaled;

    protected override void OnStart()
    {
        foreach (var t in _transforms) Tweens.TurnBy(t, _direction, _speed).Ease(Ease.Linear).Loops(-1).Unscaled(_unscaled);
    }
}

/// <summary>Puts its body to a place, for a button or an animation to call.</summary>
public sealed class WarpObject : Component
{
    public Transform? WarpTransform;
    private Body? body;

    public void Warp()
    {
        if (WarpTransform == null) return;
        (Transform.Position, Transform.Rotation) = (WarpTransform.Position, WarpTransform.Rotation);
        if (body != null) body.Velocity = Vector3.Zero;
    }

    protected override void OnStart() => body = Get<Body>();
}
