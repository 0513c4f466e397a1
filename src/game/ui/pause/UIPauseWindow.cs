namespace Haulvane.Game.UI;

/// <summary>A rest on the road: back to it, to the settings, or to the garage.</summary>
public sealed class UIPauseWindow : ManagedShowable
{
    public void Init() => (Type, IsStack, IsUseBlackout) = (CurrentWindow.WindowType.PAUSE, true, true);

    public void OpenPauseListener(OpenPause e) => Show();

    public void ClickSettings() => UIHooks.Open(UIHooks.OpenSettings, "label.settings");

    public void ClickGarage() => UIHooks.Open(UIHooks.OpenGarage, "label.garage");

    public void Close() => Hide();
}
