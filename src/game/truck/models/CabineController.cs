using Haulvane.Engine;
using Haulvane.Game.World;

namespace Haulvane.Game.Truck;

/// <summary>The cabin, which nods on its own springs, and what it carries.</summary>
public sealed class CabineController : Component
{
    public Projector[] Projectors = [];

    /// <summary>Shown by night only.</summary>
    public DayNightToolTimeDisable[] dnttd = [];

    /// <summary>Hidden together with the truck's body.</summary>
    public SceneObject[] DisableObjects = [];
    public Body? CabineRigidbody;
    public Joint? _configurableJoint;
    public StylingObjects? StylingObjects;

    public void SetConnectedBody(Body connectedBody)
    {
        if (_configurableJoint != null) _configurableJoint.Other = connectedBody;
    }
}
