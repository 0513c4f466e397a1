using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>The one component of its kind, on an object of its own that survives every scene load.</summary>
public static class Persistent<T> where T : Component, new()
{
    private static T? _instance;

    static Persistent() => Services.OnReset(() => _instance = null);

    /// <summary>Made on first use, on the main thread.</summary>
    public static T Get
    {
        get
        {
            if (!_instance.Exists())
            {
                var host = new SceneObject(typeof(T).Name);
                Objects.Keep(host);
                _instance = host.Add<T>();
            }

            return _instance!;
        }
    }
}
