using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

public static class Md5
{
    /// <summary>The digest of the text as 32 lower-case hexadecimal digits.</summary>
    public static string Sum(string text) => FileIOManager.CalculateMd5(NetUtils.StringToByte(text));

    /// <summary>These digits once more in Base64, for those who want them so.</summary>
    public static string SumInBase64(string text) => Convert.ToBase64String(NetUtils.StringToByte(Sum(text)));
}
