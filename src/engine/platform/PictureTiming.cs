namespace Haulvane.Engine;

/// <summary>
/// Where the processor paints: whether a picture is shown as soon as it is painted, or only with the next one, so that nothing has to wait for it.
/// It is decided by the mean, and not by each frame: pictures would come early and late in turns.
/// </summary>
internal static class PictureTiming
{
    private static double mean;

    public static bool ShowsAtOnce { get; private set; } = true;

    /// <param name="spent">Milliseconds of work on the picture, and of waiting for it when it was shown.</param>
    /// <param name="frame">Milliseconds that a frame may take.</param>
    public static void Add(double spent, double frame)
    {
        // A picture that is shown late was painted meanwhile, and tells too little: it is believed slowly, and then tried.
        mean += (Math.Min(spent, frame) - mean) / (ShowsAtOnce ? 16 : 512);
        ShowsAtOnce = mean < frame * (ShowsAtOnce ? 0.95 : 0.85);
    }
}
