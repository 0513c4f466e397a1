using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>The one event system of the interface, whatever scenes come and go.</summary>
public static class EventSystemDontDestoy
{
    /// <summary>Touches and clicks are ignored while it is off. Who switches it off also switches it on when he is destroyed before his end.</summary>
    public static void SetActive(bool value) => Input.Enabled = value;
}
