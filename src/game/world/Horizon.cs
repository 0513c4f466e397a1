using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.World;

/// <summary>The coarse landscape under and beyond the cells, so that the view never ends in nothing.</summary>
public sealed class Horizon : Component
{
    public string Path = "";

    protected override void OnWake() => AssetBundleObjectLoader.CloneAsset(Path, Transform);
}
