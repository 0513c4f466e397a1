/*
 * Keeps listeners in the order of their enabling, so disabling the newest hands over to the one
 * before it, or to null.
 */
namespace Haulvane.Engine;

/// <summary>The ears; the one enabled last counts.</summary>
public sealed class AudioListener : Component
{
    private static readonly List<AudioListener> enabled = [];

    static AudioListener() => Services.OnReset(enabled.Clear);

    public static AudioListener? Current => enabled.Count > 0 ? enabled[^1] : null;
    protected internal override void OnEnable() => enabled.Add(this);
    protected internal override void OnDisable() => enabled.Remove(this);
}
