/*
 * Pins the layout of HexDump: hexadecimal offsets, a gap after eight bytes, padded short rows, a
 * dot for the line feed.
 */
using Haulvane.Game.Net;

namespace Haulvane.Game.Tests.Net;

public class HexDumpTests
{
    [Fact]
    public void BytesAreShownByPlaceValueAndCharacter()
    {
        Assert.Equal("<null>", HexDump.Dump(null));
        Assert.Equal(
            "00000000  30 31 32 33 34 35 36 37  38 39  0123456789\n" +
            "0000000A  0A 41                           ·A\n",
            HexDump.Dump([.. "0123456789\nA"u8], bytesPerLine: 10));
    }
}
