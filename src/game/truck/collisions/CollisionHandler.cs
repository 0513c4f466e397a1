using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>Turns what a vehicle touches into one report: where, against what, how hard.</summary>
public class CollisionHandler : Component
{
    public enum CollisionWeight { Light = 0, Medium = 1, Heavy = 2 }

    public enum CollisionSide { FRONT = 0, LEFT = 1, RIGHT = 2, BACK = 3 }

    public enum CollisionDamageType { None = 0, Light = 1, Medium = 2, Heavy = 3 }

    /// <param name="contact">The point of the hardest touch; empty when nothing pressed.</param>
    public delegate void CollisionDamage(ContactPoint contact, CollisionWeight collisionWeight, float collisionForce);

    /// <summary>A mask; what lies on other layers does not count.</summary>
    public int CollisionLayers;

    /// <summary>The first list that holds a tag decides.</summary>
    public List<string> LightCollisionTags = [], MediumCollisionTags = [], HeavyCollisionTags = [];

    [field: NotScene] public event CollisionDamage? CollisionEvent;

    public void Collision(Contact collision)
    {
        if ((CollisionLayers & 1 << collision.OtherObject.Layer) == 0 || WeightOf(collision.OtherObject.Tag) is not { } weight) return;
        var velocity = collision.RelativeVelocity;
        var (force, hardest) = (0f, default(ContactPoint));
        foreach (var point in collision.Points)
        {
            var f = MathF.Abs(velocity.Length() * MathF.Cos(Num.Angle(point.Normal, velocity) * MathF.PI / 180));
            if (f > force) (force, hardest) = (f, point);
        }
        CollisionEvent?.Invoke(hardest, weight, force);
    }

    protected override void OnContactBegin(Contact contact) => Collision(contact);

    private CollisionWeight? WeightOf(string tag) =>
        LightCollisionTags.Contains(tag) ? CollisionWeight.Light
        : MediumCollisionTags.Contains(tag) ? CollisionWeight.Medium
        : HeavyCollisionTags.Contains(tag) ? CollisionWeight.Heavy
        : null;
}

/// <summary>Pressing on against something counts at every step.</summary>
public abstract class DrivenCollisionHandler : CollisionHandler
{
    [NotScene] protected VehicleController _vehicleController = null!;

    public abstract void TakeDamage(ContactPoint contact, CollisionWeight weight, float force);

    protected override void OnStart()
    {
        _vehicleController = Get<VehicleController>()!;
        CollisionEvent += TakeDamage;
    }

    protected override void OnContactLast(Contact contact)
    {
        if (_vehicleController != null && MathF.Abs(_vehicleController.input.Vertical) > 0.1f) Collision(contact);
    }

    protected override void OnDestroy() => CollisionEvent -= TakeDamage;
}

/// <summary>On the truck: its hits shake the cargo behind it too.</summary>
public sealed class CollisionHandlerVehicle : DrivenCollisionHandler
{
    public override void TakeDamage(ContactPoint contact, CollisionWeight weight, float force)
    {
        if (_vehicleController.trailer.attached) (_vehicleController.TrailerVC?.CollisionHandler as CollisionHandlerTrailer)?.TakeDamage(contact, weight, force);
    }
}
