/*
 * Feeds hand-made byte streams to a FrameReader, which cuts them into bodies by their two-byte
 * little-endian length and hands each body to its callback.
 */
using Haulvane.Game.Net;

namespace Haulvane.Game.Tests.Net;

public class FrameReaderTests
{
    [Fact]
    public void BodiesSurviveEveryCutOfTheStream()
    {
        // The length counts its own two bytes: 4 gives a body of 2, 2 an empty one, and 6, 1 is
        // 262 and gives 260.
        byte[] stream = [4, 0, 1, 2, 2, 0, 5, 0, 3, 4, 5, 6, 1, .. new byte[260], 3, 0, 9];
        for (var cut = 0; cut <= stream.Length; cut++)
        {
            List<byte[]> bodies = [];
            var reader = new FrameReader(bodies.Add);
            reader.Read(stream.AsSpan(0, cut));
            reader.Read(stream.AsSpan(cut));

            Assert.Equal([2, 0, 3, 260, 1], bodies.Select(body => body.Length));
            Assert.Equal([9], bodies[^1]);
        }
    }

    [Fact]
    public void AReadHoldsAtMost254Frames()
    {
        var bodies = 0;
        var frames = Enumerable.Repeat<byte[]>([4, 0, 1, 0], FrameReader.MaxFramesPerRead).SelectMany(frame => frame).ToArray();
        var reader = new FrameReader(_ => bodies++);

        reader.Read(frames);
        Assert.Equal(254, bodies);
        // One frame more than 254 in a single call throws.
        Assert.Throws<InvalidOperationException>(() => reader.Read([.. frames, 4, 0, 1, 0]));
    }
}
