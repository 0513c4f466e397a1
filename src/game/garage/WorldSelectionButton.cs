using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>Keeps the picture of its card in every state, and is silent.</summary>
public sealed class WorldSelectionButton : UIButtonVisualExtensionInverse
{
    public override void PlaySound() { }
}
