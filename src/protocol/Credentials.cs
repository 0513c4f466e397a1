namespace Haulvane.Protocol;

/// <summary>What a log may show of a secret.</summary>
public static class Credentials
{
    public const string Hidden = "***";

    /// <summary>Shows neither the value nor its length; an empty value stays empty.</summary>
    public static string Hide(string secret) => secret.Length == 0 ? "" : Hidden;

    /// <summary>
    /// A device uuid logs in without a password, so only its last four digits are shown:
    /// enough to tell two devices apart.
    /// </summary>
    public static string HideDevice(string uuid) => uuid.Length > 8 ? Hidden + uuid[^4..] : Hide(uuid);
}
