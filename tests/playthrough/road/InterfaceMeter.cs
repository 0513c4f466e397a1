using Haulvane.Engine;
using Haulvane.Game.Map;

namespace Haulvane.Playthrough.Road;

/// <summary>What the interface costs on the road: it comes and goes in short turns, so that the same road and the same load of the machine count for both.</summary>
internal static class InterfaceMeter
{
    private const int Turn = 20, Settling = 3;

    public static void Run(Journey journey, float seconds)
    {
        List<double> with = [], without = [], own = [];
        for (var turn = 0; turn < seconds * 30 / Turn && journey.Road.Left > 8; turn++)
        {
            var shown = turn % 2 == 0;
            var hidden = shown ? [] : Hide();
            for (var i = 0; i < Turn; i++)
            {
                journey.Road.Step();
                var time = FrameLog.Measure(out _);
                if (i < Settling) continue;
                (shown ? with : without).Add(time);
                if (shown) own.Add(FrameProfile.Milliseconds(FramePart.Layout) + FrameProfile.Milliseconds(FramePart.Interface));
            }
            foreach (var part in hidden) part.Enabled = true;
        }
        journey.Road.LetGo();
        FrameProfile.IsOn = false;
        Console.WriteLine(FormattableString.Invariant($"a frame with the interface {Middle(with):F2} ms, without {Middle(without):F2} ms: {Middle(with) - Middle(without):F2} ms; of these {Middle(own):F2} ms on the main thread"));
    }

    /// <summary>All canvases, and the small map's picture.</summary>
    private static Component[] Hide()
    {
        Component[] parts = [.. Objects.All<UiCanvas>().Where(c => c.Enabled), .. Objects.All<MiniMapCamera>().Select(m => m.Object.GetInChildren<Camera>()).OfType<Camera>().Where(c => c.Enabled)];
        foreach (var part in parts) part.Enabled = false;
        return parts;
    }

    private static double Middle(List<double> times) => times.Order().ElementAt(times.Count / 2);
}
