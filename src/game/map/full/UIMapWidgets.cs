using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Map;

/// <summary>Flag and name of the world whose map is shown.</summary>
public sealed class UIMapDescription : Component
{
    public UiLabel? PatchName;
    public UiImage? FlagImage;

    public void SetPatch(PatchTemplate patch) => (FlagImage!.Sprite, PatchName!.Text) = (patch.GetIcon() ?? FlagImage.Sprite, Localization.InCapitals(patch.PatchName));
}

/// <summary>Brings the roads of the small map. Pictures on the roads are held only while the large map is open.</summary>
public sealed class UIMapRoadController : Component
{
    public MaterialTexture[] RoadMaterials = [];

    [field: NotScene] public SceneObject? RoadObject { get; private set; }

    public void RoadMaterialsSetActive(bool active) { foreach (var road in RoadMaterials) road.Material!.Set("_MainTex", active ? road.Texture : null); }

    protected override void OnWake()
    {
        RoadObject = AssetBundleObjectLoader.CloneAsset("Prefabs/Map/Patch_MiniMap/" + WorldInfo.CurrentPatch, Transform);
        CurrentWindow.ActiveWindowType.Subscribe(type =>
        {
            if (type is CurrentWindow.WindowType.ROAD or CurrentWindow.WindowType.MAP) RoadMaterialsSetActive(type == CurrentWindow.WindowType.MAP);
        }).AddTo(this);
    }

    public sealed class MaterialTexture
    {
        public Material? Material;
        public Texture? Texture;
    }
}

/// <summary>The pattern of crosses on the paper follows the map a little, never by more than a square.</summary>
public sealed class UIMapCrossesPlaneController : Component
{
    public float LerpSpeed = 8;

    /// <summary>Units of the screen for each metre.</summary>
    public float DeltaMove = 0.08f;
    public Vector2 SquareSize;
    public MapCamera? MapCamera;
    public UiRect? CrossesPlane;

    private Vector2 place;

    protected override void OnFrame()
    {
        var map = MapCamera!.Transform.Position;
        place = Vector2.Lerp(place, new Vector2(-map.X, -map.Z) * DeltaMove, Math.Clamp(LerpSpeed * Time.UnscaledDelta, 0, 1));
        CrossesPlane!.Anchored = new(place.X % SquareSize.X, place.Y % SquareSize.Y);
    }
}

/// <summary>Name and sign of a station.</summary>
public sealed class UIMapRecoveryPoint : Component
{
    public UiImage? Image;
    public UiLabel? Text;
    public Sprite? FuelSprite, EnergySprite, DurabilitySprite;

    public void Init(RecoveryPointTemplate recoveryPointTemplate)
    {
        Text!.Text = Localization.GetText(recoveryPointTemplate.title, true);
        Image!.Sprite = recoveryPointTemplate.resource_id switch { 1 => FuelSprite, 2 => EnergySprite, 3 => DurabilitySprite, _ => Image.Sprite };
    }
}
