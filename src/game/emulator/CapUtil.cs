namespace Haulvane.Game.Emulator;

public static class CapUtil
{
    /// <summary>Unlike a clamp it allows crossed bounds: the upper one is looked at first.</summary>
    public static int getCappedValue(int value, int minCap, int maxCap) => value >= maxCap ? maxCap : Math.Max(value, minCap);

    public static int getCappedValue(long value, int minCap, int maxCap) => value >= maxCap ? maxCap : (int)Math.Max(value, minCap);
}
