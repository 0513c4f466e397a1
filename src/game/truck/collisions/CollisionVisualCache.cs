/*
 * Loads damage textures and particle templates on demand and keeps them, together with their load
 * requests, until Clear. CollisionTexture builds a name from type and side and looks it up by that
 * name. CollisionParticle lends clones from one pool per damage type, where an inactive clone
 * counts as free. Initialize fills the caches beforehand, and Reset hides the clones but keeps
 * them for reuse.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using static Haulvane.Game.Truck.CollisionHandler;

namespace Haulvane.Game.Truck;

/// <summary>Pictures of dents and bursts of dust, loaded once and used again.</summary>
public static class CollisionVisualCache
{
    /// <summary>
    /// A failed load is stored as null too, so the same missing picture is not asked for again
    /// until Clear.
    /// </summary>
    private static readonly Dictionary<string, Texture?> _collisionTexture = [];
    private static readonly Dictionary<CollisionDamageType, List<SceneObject>> _collisionParticles = [];
    /// <summary>
    /// Filled by PoolOf together with the pool of the same type, so a type that has a pool can be
    /// indexed here without a missing key.
    /// </summary>
    private static readonly Dictionary<CollisionDamageType, SceneObject?> templates = [];
    private static readonly AssetBundleCache _assetBundleCache = new();
    private static SceneObject? _particlesParent;

    static CollisionVisualCache() => Services.OnReset(Clear);

    /// <summary>Loads all in advance, so that no hit waits for a file.</summary>
    public static void Initialize()
    {
        foreach (var type in Enum.GetValues<CollisionDamageType>())
        {
            if (type == CollisionDamageType.None) continue;
            // This loads the template only; clones are made when a hit first needs them.
            PoolOf(type);
            foreach (var side in Enum.GetValues<CollisionSide>()) CollisionTexture(type, side);
        }
    }

    public static Texture? CollisionTexture(CollisionDamageType type, CollisionSide side)
    {
        // Undamaged sides and the back have no picture. Heavy damage on the left, for example,
        // gives Damage_Left_Big.
        if (type == CollisionDamageType.None || side == CollisionSide.BACK) return null;
        var place = side switch { CollisionSide.FRONT => "Straight", CollisionSide.LEFT => "Left", _ => "Right" };
        var size = type switch { CollisionDamageType.Light => "Small", CollisionDamageType.Medium => "Medium", _ => "Big" };
        return SetCacheTexture($"Damage_{place}_{size}");
    }

    public static Texture? SetCacheTexture(string name) =>
        _collisionTexture.TryGetValue(name, out var known) ? known : _collisionTexture[name] = Load<Texture>("Textures/CollisionVisual/" + name);

    /// <summary>A hidden one, to be shown where something was hit; null without a template.</summary>
    public static SceneObject? CollisionParticle(CollisionDamageType type)
    {
        var pool = PoolOf(type);
        // Clones that have been destroyed meanwhile must leave the pool before ActiveSelf is read
        // in the search below.
        pool.RemoveAll(o => !o.Exists());
        // The clone is not reserved: until the caller activates it, a second request for this type
        // gets the same one.
        if (pool.Find(o => !o.ActiveSelf) is { } free) return free;
        if (templates[type] is not { } template) return null;
        // The parent can be gone while the static pools live on, so it is made again when needed.
        if (!_particlesParent.Exists()) _particlesParent = new SceneObject("ParticlesParent");
        var made = Objects.Clone(template, _particlesParent.Transform);
        pool.Add(made);
        return made;
    }

    public static void Reset()
    {
        foreach (var pool in _collisionParticles.Values)
            foreach (var o in pool) if (o.Exists()) o.SetActive(false);
    }

    public static void Clear()
    {
        if (_particlesParent.Exists()) Objects.Destroy(_particlesParent);
        _particlesParent = null;
        _collisionTexture.Clear();
        _collisionParticles.Clear();
        templates.Clear();
        _assetBundleCache.Clear();
    }

    private static List<SceneObject> PoolOf(CollisionDamageType type)
    {
        if (_collisionParticles.TryGetValue(type, out var pool)) return pool;
        // The enum name ends the path, so Light loads CollisionParticleLight. A null template is
        // kept as well, and the pool then stays empty.
        templates[type] = Load<SceneObject>("Prefabs/Particles/CollisionParticle" + type);
        return _collisionParticles[type] = [];
    }

    private static T? Load<T>(string path) where T : class
    {
        var request = AssetBundleObjectLoader.LoadAsset<T>(path);
        _assetBundleCache.Add(request);
        return request?.GetObject<T>();
    }
}
