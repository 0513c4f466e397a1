using System.Security.Cryptography;
using System.Text;

namespace Haulvane.Game.Net;

public static class Md5
{
    /// <summary>The digest of the text as 32 lower-case hexadecimal digits.</summary>
    public static string Sum(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
