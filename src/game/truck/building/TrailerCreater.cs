using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;

namespace Haulvane.Game.Truck;

/// <summary>Builds trailers from their table rows, with skin and cargo.</summary>
public static class TrailerCreater
{
    /// <summary>A trailer that can be coupled, at rest until then.</summary>
    public static VehicleController? Create(int templateId, string? skinName, string? cargoNamePrefab)
    {
        if (Load(templateId, null) is not { } trailer) return null;
        Dress(trailer, skinName, cargoNamePrefab);
        trailer.vehicleRigidbody.Mass = PhysicsConfig.Instance.TrailerDefaultMass;
        return trailer;
    }

    /// <summary>A trailer to look at.</summary>
    public static VehicleController? CreateView(int templateId, Transform? parent)
    {
        if (Load(templateId, parent) is not { } trailer) return null;
        Showpiece.Make(trailer.Object);
        Dress(trailer, null, null);
        return trailer;
    }

    /// <summary>Lettering, cargo, and what the sides mirror. Again for another quest, and for an exterior that was exchanged.</summary>
    public static void Dress(VehicleController trailer, string? skinName, string? cargoNamePrefab)
    {
        var cache = trailer.Object.Get<AssetBundleComponentCache>()!.AssetBundleCache!;
        SetCargo(trailer, cargoNamePrefab);
        cache.Add(SetSkin(trailer, skinName));
        cache.Add(ChangeQubeMap.SetCubeMap(trailer.Object));
    }

    /// <summary>The trailer that waits where a quest begins.</summary>
    public static VehicleController? CreateQuestView(QuestState questState, QuestPointTemplate questPointTemplate)
    {
        if (CreateView(questState.TrailerTemplate?.id ?? 0, null) is not { } trailer) return null;
        Dress(trailer, questState.TrailerSkinTemplate?.trailer_skin, questState.CargoTemplate?.cargo_model);
        trailer.Transform.Pose = new Pose(questPointTemplate.TrailerPosition(), questPointTemplate.TrailerRotation());
        return trailer;
    }

    /// <summary>Puts a company's picture on it; without a name it stays as it is.</summary>
    public static AssetBundleAssetRequest? SetSkin(VehicleController vehicleController, string? skinName)
    {
        if (string.IsNullOrEmpty(skinName) || vehicleController.vehicleQualityController?.ExteriorController() is not { } exterior) return null;
        if (exterior.Object.GetInChildren<MeshRenderer>() is not { } body) return null;
        var request = AssetBundleObjectLoader.LoadAsset<Texture>("Textures/Companies_Logo/" + skinName);
        if (request?.GetObject<Texture>() is { } picture) body.Material?.Set("_SkinTex", picture);
        return request;
    }

    /// <summary>Shows that cargo and no other.</summary>
    public static void SetCargo(VehicleController vehicleController, string? cargoNamePrefab)
    {
        if (vehicleController.vehicleQualityController?.ExteriorController()?.Object.Child("Cargo") is not { } cargo) return;
        foreach (var child in cargo.Transform.Children) child.Object.SetActive(child.Object.Name == cargoNamePrefab);
    }

    private static VehicleController? Load(int templateId, Transform? parent)
    {
        var name = TrailerTemplates.Instance.GetTrailer(templateId)?.trailer_prefab ?? "";
        var request = name.Length == 0 ? null : AssetBundleObjectLoader.LoadAsset<SceneObject>($"Prefabs/Trailer/{name}/{name}");
        if (request?.GetObject<SceneObject>() is not { } model)
        {
            Log.Error("Can't find Trailer prefab " + name);
            return null;
        }
        var o = Objects.Clone(model, parent);
        o.Name = model.Name;
        var cache = new AssetBundleCache();
        cache.Add(request);
        o.Add<AssetBundleComponentCache>().AssetBundleCache = cache;
        var trailer = o.Get<VehicleController>()!;
        trailer.Initialize(model.Name, "");
        return trailer;
    }
}
