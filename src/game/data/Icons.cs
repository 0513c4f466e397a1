using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>Pictures that tables name.</summary>
public static class Icons
{
    public static Sprite? Load(string path) => AssetBundleObjectLoader.LoadAsset<Sprite>(path)?.GetObject<Sprite>();
}
