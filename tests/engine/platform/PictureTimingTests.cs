/*
 * Checks when PictureTiming delays pictures, feeding it made-up painting times against a frame of
 * 33.3 ms. Its state is static and carries over from call to call, so the order of the calls
 * matters.
 */
namespace Haulvane.Engine.Tests;

public sealed class PictureTimingTests
{
    private const double Frame = 1000 / 30.0;

    [Fact]
    public void One_slow_picture_delays_no_other_and_a_slow_while_none_for_long()
    {
        // A long quick run first brings the shared state to a known start.
        Delayed(1000, 15);
        Assert.Equal(0, Delayed(1, 400));
        Assert.Equal(0, Delayed(100, 15));
        Assert.InRange(Delayed(100, 60), 50, 99);
        // After a slow spell the delay outlasts it by 50 to 300 quick pictures, then ends.
        Assert.InRange(Delayed(1000, 15), 50, 300);
        Assert.Equal(0, Delayed(100, 15));
    }

    /// <summary>Shown late, it costs only what it was not painted meanwhile: that must not pass for a quick machine again and again.</summary>
    [Fact]
    public void A_machine_that_is_a_little_too_slow_does_not_change_its_mind_all_the_time()
    {
        var changes = 0;
        for (var i = 0; i < 3000; i++)
        {
            var before = PictureTiming.ShowsAtOnce;
            // 36 ms is over the frame and 22 ms under it, so each mode argues for the other.
            PictureTiming.Add(before ? 36 : 22, Frame);
            if (before != PictureTiming.ShowsAtOnce) changes++;
        }
        Assert.InRange(changes, 1, 30);
    }

    private static int Delayed(int pictures, double spent)
    {
        var delayed = 0;
        for (var i = 0; i < pictures; i++)
        {
            PictureTiming.Add(spent, Frame);
            if (!PictureTiming.ShowsAtOnce) delayed++;
        }
        return delayed;
    }
}
