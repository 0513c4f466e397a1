namespace Haulvane.Game.Traffic;

/// <summary>The pedals, wheel and signals of a traffic car.</summary>
public interface ICarController
{
    /// <param name="steering">Degrees, to the right.</param>
    /// <param name="throttle">1 is full; below 0 counts as 0.</param>
    /// <param name="brakeValue">1 is full.</param>
    void OnUpdateAi(float steering, float throttle, float brakeValue);

    void OnTurnLeft(bool isTurning);
    void OnTurnRight(bool isTurning);

    /// <summary>Writes the present speed in m/s.</summary>
    void UpdateCarSpeed(ref float carSpeed);

    void InitializeCarModel(TrafficCarModel model);
}
