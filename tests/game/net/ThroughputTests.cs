/*
 * Measures what reading small packets costs in memory and time, along the whole way from
 * FrameReader through registry lookup, parsing and handler. The same buffer is read again and
 * again, so what is counted comes from the reading and not from building frames.
 */
using System.Buffers.Binary;
using Haulvane.Engine;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Net;

public class ThroughputTests(Xunit.Abstractions.ITestOutputHelper output)
{
    [Fact]
    public void SmallPacketsMakeNoGarbageButThemselves()
    {
        const int Packets = 2_000;
        // Below the 254 frames that one read may hold.
        const int FramesPerRead = 200;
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
        // This read and the first ReadAll come before the measuring, so one-time costs stay out of
        // it. Together they handle 200 + 10 * 200 = 2200 packets, each adding 1 to the sum.
        reader.Read(read);
        void ReadAll()
        {
            for (var i = 0; i < Packets / FramesPerRead; i++)
            {
                reader.Read(read);
            }
        }

        ReadAll();
        Assert.Equal(Packets + FramesPerRead, sum);
        var bytes = Yardstick.Garbage(ReadAll) / Packets;
        Assert.InRange(bytes, 0, 160); // the body, the packet and the message

        var cost = Yardstick.Of(ReadAll);
        output.WriteLine($"{Packets} packets take {cost:0.0} times, {bytes} bytes each");
        Assert.InRange(cost, 0, 20);
    }
}
