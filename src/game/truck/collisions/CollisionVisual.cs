/*
 * Keeps the damage shown on the front, left and right of a truck, and shows a short burst where it
 * is hit. Initialize listens for new player resources; on the road the listener then binds to the
 * durability resource, whose damage event adds marks and bursts and whose gains lighten the marks.
 * The shown damage is static, so all instances share it, while materials are found anew for each
 * change. Textures and bursts come from CollisionVisualCache.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;
using static Haulvane.Game.Truck.CollisionHandler;

namespace Haulvane.Game.Truck;

/// <summary>Marks that hits leave on the truck's body, and the dust and sparks of the moment.</summary>
public sealed class CollisionVisual : Component
{
    private const float MediumHit = 2.5f, HeavyHit = 7.5f;
    private static readonly CollisionSide[] markedSides = [CollisionSide.FRONT, CollisionSide.LEFT, CollisionSide.RIGHT];

    /// <summary>What is seen on each side. It outlives a truck that is built anew.</summary>
    private static readonly Dictionary<CollisionSide, CollisionDamageType> _installedDamages = [];

    /// <summary>Seconds that a burst stays, and how many there may be.</summary>
    public float _lifeTime = 0.25f, _maxCount = 10;

    [NotScene] private VehicleController? vehicle;
    [NotScene] private DurabilityResource? heard;
    [NotScene] private float count;

    /// <summary>
    /// Static field initialisers run before this body, so the dictionary exists by the time its
    /// Clear is registered.
    /// </summary>
    static CollisionVisual() => Services.OnReset(_installedDamages.Clear);

    public void Initialize(VehicleController vehicleController)
    {
        vehicle = vehicleController;
        PlayerResourceData.ResourcesCreated += ResourcesCreatedListener;
        // Run once by hand, because resources that were created before the subscription raise no
        // event for it.
        ResourcesCreatedListener();
    }

    /// <summary>Trucks on display are clean.</summary>
    public void InitializeView(VehicleController vehicleController)
    {
        vehicle = vehicleController;
        Clean();
    }

    /// <summary>
    /// A side without an entry gives None, the enum's zero value.
    /// </summary>
    public static CollisionDamageType GetInstalledDamages(CollisionSide side) => _installedDamages.GetValueOrDefault(side);

    public static string GetShaderTextureName(CollisionSide side) => side switch
    {
        CollisionSide.FRONT => "_FrontDamageTex",
        CollisionSide.LEFT => "_LeftDamageTex",
        CollisionSide.RIGHT => "_RightDamageTex",
        _ => "",
    };

    /// <summary>Marks go as the truck is mended.</summary>
    public void SetCurrentCollisionDamage()
    {
        // Without a durability resource the damage counts as None, and the minimum below then
        // removes the marks from all three sides.
        var current = PlayerResourceData.DurabilityResource?.GetDamageType() ?? CollisionDamageType.None;
        // Forced, because new materials may lack a texture although the dictionary already holds
        // the right type. With Heavy shown and Medium suffered a side becomes Medium; a side
        // showing None stays None.
        foreach (var side in markedSides) CollisionDamage(GetCurrentDamage(side, current), side, true);
    }

    /// <summary>The lighter of what is shown and what the truck still suffers from.</summary>
    public static CollisionDamageType GetCurrentDamage(CollisionSide side, CollisionDamageType damage) =>
        (CollisionDamageType)Math.Min((int)GetInstalledDamages(side), (int)damage);

    public void CollisionDamage(CollisionDamageType collisionWeight, CollisionSide collisionSide, bool forceSetTexture)
    {
        // An unforced call that changes nothing ends here and spares the search for materials.
        if (collisionWeight == GetInstalledDamages(collisionSide) && !forceSetTexture) return;
        _installedDamages[collisionSide] = collisionWeight;
        var picture = CollisionVisualCache.CollisionTexture(collisionWeight, collisionSide);
        var property = GetShaderTextureName(collisionSide);
        foreach (var material in FindMaterials()) material.Set(property, picture);
    }

    public void CollisionDamage(ContactPoint contact, CollisionDamageType damageType, float collisionForce)
    {
        // Low quality skips the mark, the burst and also the haptic pulse, which is given inside
        // CollisionParticle.
        if (SettingsData.Quality.Value == SettingsData.Qualities.Low) return;
        CollisionDamage(damageType, SideOf(contact.Point), false);
        CollisionParticle(contact, collisionForce);
    }

    public void CollisionParticle(ContactPoint contact, float collisionForce)
    {
        // The count covers bursts whose timer still runs. With the defaults, an eleventh hit
        // within a quarter of a second of ten others shows nothing and gives no pulse.
        if (vehicle?.CameraChanger?.cam?.Mode.CurrentValue == CamMode.Cockpit || count >= _maxCount) return;
        count++;
        // Forces from 2.5 up to 7.5 pulse at 0.6, those from 7.5 at 1, and weaker ones not at all.
        if (collisionForce >= MediumHit) Input.Haptic(collisionForce < HeavyHit ? 0.6f : 1);
        var type = collisionForce < MediumHit ? CollisionDamageType.Light : collisionForce < HeavyHit ? CollisionDamageType.Medium : CollisionDamageType.Heavy;
        var burst = CollisionVisualCache.CollisionParticle(type);
        if (burst != null)
        {
            burst.Transform.Pose = new Pose(contact.Point, Turn.Between(Vector3.UnitY, contact.Normal));
            burst.SetActive(true);
        }
        // The count goes down even when no burst could be had, since it went up regardless. The
        // timer ends with this component; OnDestroy hides what is still showing through Reset.
        Observable.Timer(TimeSpan.FromSeconds(_lifeTime), Clocks.Scaled).Subscribe(_ =>
        {
            count--;
            if (burst.Exists()) burst.SetActive(false);
        }).AddTo(this);
    }

    protected override void OnDestroy()
    {
        CollisionVisualCache.Reset();
        PlayerResourceData.ResourcesCreated -= ResourcesCreatedListener;
        Hear(null);
    }

    private void ResourcesCreatedListener()
    {
        if (WorldInfo.Status.Value != PlayerStatus.ROAD) { Clean(); return; }
        Hear(PlayerResourceData.DurabilityResource);
        SetCurrentCollisionDamage();
    }

    private void Hear(DurabilityResource? resource)
    {
        // The old resource is let go before the new one is bound, so hearing the same one again
        // does not double the handlers. Passing null only unsubscribes.
        if (heard != null)
        {
            heard.DurabilityDamageEvent -= CollisionDamage;
            heard.ToAddValue -= SetCurrentCollisionDamage;
        }
        heard = resource;
        if (heard == null) return;
        heard.DurabilityDamageEvent += CollisionDamage;
        heard.ToAddValue += SetCurrentCollisionDamage;
    }

    private void Clean()
    {
        // Emptying the record alone would leave the old textures on the materials, so each side is
        // also set to None by force.
        _installedDamages.Clear();
        foreach (var side in markedSides) CollisionDamage(CollisionDamageType.None, side, true);
    }

    private CollisionSide SideOf(Vector3 point)
    {
        var angle = MyUtils.AngleAroundAxisZ(Transform.Forward, Num.Normalize(point - Transform.Position));
        // The back is tested first, since -160 would pass for left as well. Thus 170 is back, -100
        // left, 100 right and 60 front.
        return MathF.Abs(angle) > 150 ? CollisionSide.BACK : angle < -80 ? CollisionSide.LEFT : angle > 80 ? CollisionSide.RIGHT : CollisionSide.FRONT;
    }

    /// <summary>Looked up each time: a new coat of paint brings new materials.</summary>
    private IEnumerable<Material> FindMaterials() =>
        (vehicle?.vehicleQualityController?.ExteriorController()?.MeshRenderer ?? []).Where(r => r.Exists()).SelectMany(r => r.SharedMaterials).OfType<Material>()
            .Where(m => markedSides.Any(side => m.Has(GetShaderTextureName(side)))).Distinct().ToArray();
}
