using Haulvane.Engine;

namespace Haulvane.Game.Truck;

public sealed partial class MobileInputManager
{
    /// <summary>How the player steers; the name is written into the settings file.</summary>
    [RecordName("Truck.MobileInputManager+InputType")]
    public enum InputType { ArrowsControl = 0, Accelerometer = 1, SteeringWheel = 2, SteeringSimple = 3 }
}
