using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>Small pictures by their path, many of them named by tables. They are never given back: they come again and again.</summary>
public static class Icons
{
    public static Sprite? Load(string path) => AssetBundleObjectLoader.LoadAsset<Sprite>(path)?.GetObject<Sprite>();
}
