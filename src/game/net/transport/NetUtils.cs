using System.Text;

namespace Haulvane.Game.Net;

/// <summary>Texts as the servers exchange them.</summary>
public static class NetUtils
{
    public static string ByteToString(byte[] bytes) => Encoding.UTF8.GetString(bytes);

    public static byte[] StringToByte(string text) => Encoding.UTF8.GetBytes(text);
}
