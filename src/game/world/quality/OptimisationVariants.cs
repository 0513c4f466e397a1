using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>One way to draw a scene: what it switches on, and how it is shown beside the others.</summary>
public sealed class OptimisationVariant
{
    public SceneObject[] variantObjects = [];
    public bool NeedUIImage;
    public Material? RTMaterial;
    public string Label = "";
}

/// <summary>Several ways to draw one scene, of which one is on, so that their cost can be compared.</summary>
public sealed class UI_Settings : Component
{
    public List<OptimisationVariant> OptimalVariants = [];

    public void DisableAll() { foreach (var variant in OptimalVariants) Switch(variant, false); }

    public void EnableSelected(int i)
    {
        DisableAll();
        Switch(OptimalVariants[i], true);
    }

    private static void Switch(OptimisationVariant variant, bool on) { foreach (var o in variant.variantObjects) o.SetActive(on); }
}

/// <summary>A button that goes through them, the first after the last.</summary>
public sealed class OptimizationChanger : Component
{
    private const string Missing = "Скрипт UI_Settings не найден!";

    public UiLabel? labelText;
    public UiImage? ImageFromCams;
    [NotScene] public UI_Settings? ui_Settings;
    public int i;

    public void OptimizationChangeVersionId()
    {
        if (ui_Settings is not { OptimalVariants: { Count: > 0 } variants }) { labelText!.Text = Missing; return; }
        i = (i + 1) % variants.Count;
        ui_Settings.EnableSelected(i);
        if (ImageFromCams != null) (ImageFromCams.Enabled, ImageFromCams.Material) = (variants[i].NeedUIImage, variants[i].RTMaterial);
        labelText!.Text = variants[i].Label;
    }

    protected override void OnStart()
    {
        ui_Settings = Objects.Find<UI_Settings>();
        labelText!.Text = ui_Settings is { OptimalVariants: { Count: > 0 } variants } ? variants[Math.Clamp(i, 0, variants.Count - 1)].Label : Missing;
    }
}
