using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Map;

/// <summary>How near and how far one may look at a map. A world without a row of its own keeps what was there.</summary>
public sealed class MapExtension : Component
{
    public float DefaultZoom = 0.5f, MinZoom = 0.1f, MaxZoom = 10, FocusZoom = 0.4f;

    public void SetConfig(ConfigMap? c)
    {
        if (c != null) (DefaultZoom, MinZoom, MaxZoom, FocusZoom) = (c.default_scale, c.min_scale, c.max_scale, c.focus_scale);
    }
}
