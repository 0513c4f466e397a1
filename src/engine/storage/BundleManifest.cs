namespace Haulvane.Engine;

/// <summary>Names, 128-bit hashes and full dependency lists of all bundles.</summary>
public sealed class BundleManifest
{
    public Dictionary<string, BundleInfo> Bundles = new(StringComparer.OrdinalIgnoreCase);
}

public sealed class BundleInfo
{
    /// <summary>32 hexadecimal digits.</summary>
    public string Hash = "";

    /// <summary>Direct and indirect ones.</summary>
    public string[] Dependencies = [];
}
