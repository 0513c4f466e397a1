using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Truck;

/// <summary>The body of a truck or trailer as one sees it, with its lamps.</summary>
public sealed class ExteriorController : Component
{
    public CabineController? cabineController;
    public MeshRenderer[] _meshRenderer = [];
    public string _lobbyCubeMapPath = "cubemap/LobbyCubeMap", _gameCubeMapPath = "cubemap/WorldCubeMap";
    public Lights lights = new();

    private AssetBundleAssetRequest? mirrored;

    public MeshRenderer[] MeshRenderer => _meshRenderer;

    /// <summary>What its paint mirrors.</summary>
    public void SetCubeMap(string path)
    {
        mirrored?.Unload();
        mirrored = ChangeQubeMap.SetCubeMapForRenderer(path, "_CubeMapTruck", _meshRenderer);
    }

    public void SetLobbyCubeMap() => SetCubeMap(_lobbyCubeMapPath);

    public void SetGameCubeMap() => SetCubeMap(_gameCubeMapPath);

    protected override void OnDestroy() => mirrored?.Unload();
}
