using System.Buffers.Binary;
using System.Diagnostics;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Net;

public class ThroughputTests(Xunit.Abstractions.ITestOutputHelper output)
{
    [Fact]
    public void SmallPacketsMakeNoGarbageButThemselves()
    {
        const int Packets = 200_000;
        const int FramesPerRead = 200;
        const int Tries = 100;
        var registry = new PacketHandlerGame();
        var sum = 0L;
        registry.CHANGE_HARD += data => sum += data.HardRest;
        var reader = new FrameReader(body =>
        {
            var id = BinaryPrimitives.ReadInt16LittleEndian(body);
            var packet = registry.SetAction(id, registry.GetPacket(id, body)!);
            packet.ReadImplementation();
            packet.RunImplementation();
        });
        var read = Enumerable.Repeat(TestServer.Frame(SM_CHANGE_HARD.PacketID, new SM_CHANGE_HARD_DATA { HardRest = 1 }), FramesPerRead)
            .SelectMany(frame => frame).ToArray();
        reader.Read(read);

        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var seconds = double.MaxValue;
        for (var attempt = 0; attempt < Tries; attempt++)
        {
            var started = Stopwatch.GetTimestamp();
            for (var i = 0; i < Packets / FramesPerRead / Tries; i++)
            {
                reader.Read(read);
            }

            // A try is shorter than the time slice of a busy machine, so that some run undisturbed.
            seconds = Math.Min(seconds, Stopwatch.GetElapsedTime(started).TotalSeconds * Tries);
        }

        var bytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / Packets;
        output.WriteLine($"{Packets / seconds:N0} packets a second, {bytes} bytes each");

        Assert.Equal(Packets + FramesPerRead, sum);
        Assert.InRange(bytes, 0, 160); // the body, the packet and the message
        Assert.True(seconds < 1);
    }
}
