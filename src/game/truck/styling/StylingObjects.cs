using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Truck;

/// <summary>Where a cabin wears what the player bought for it.</summary>
public sealed class StylingObjects : Component
{
    public StylingObjectsBullbar _bullbar = new();
    public StylingObjectsVinil _vinil = new();
    public StylingObjectsSkin _skin = new();
    public StylingObjectsRoof _roof = new();
    public StylingObjectsPainting _painting = new();

    /// <summary>The maker's own. Vinyl and skin take their place.</summary>
    public SceneObject? _stripes;

    /// <summary>Takes everything off, then puts these on; of one kind the last wins.</summary>
    public void Install(StylingTemplate[] templates)
    {
        InstallBullbar(null);
        InstallRoof(null);
        InstallVinil(null);
        InstallSkin(null);
        InstallPainting(null);
        foreach (var template in templates) Install(template);
    }

    public void Install(StylingTemplate template)
    {
        if (template.item is not { } item) return;
        if (item.styling_item_bullbar != null) InstallBullbar(item.styling_item_bullbar);
        if (item.styling_item_roof != null) InstallRoof(item.styling_item_roof);
        if (item.styling_item_vinil != null) InstallVinil(item.styling_item_vinil);
        if (item.styling_item_skin != null) InstallSkin(item.styling_item_skin);
        if (item.styling_item_painting != null) InstallPainting(item.styling_item_painting);
    }

    public void InstallBullbar(StylingItemBullbar? item) => _bullbar.InstallTemplate(item);
    public void InstallRoof(StylingItemRoof? item) => _roof.InstallTemplate(item);

    // Decals and paint must not reach the trucks that share the model's material.
    public void InstallVinil(StylingItemVinil? item) { _painting.GetMaterial(this); _vinil.InstallTemplate(item); ShowStripes(); }
    public void InstallSkin(StylingItemSkin? item) { _painting.GetMaterial(this); _skin.InstallTemplate(item); ShowStripes(); }
    public void InstallPainting(StylingItemPainting? item) => _painting.InstallTemplate(item, this);

    public void ShowStripes() => _stripes?.SetActive(!_vinil.IsWorn && !_skin.IsWorn);

    public void SetActiveRoof(bool isEnable) => _roof.SetActiveRoof(isEnable);

    public Lights.VehicleLight? BullbarLights() => _bullbar.BullbarLight.Exists() ? _bullbar.BullbarLight.StylingLights : null;
    public Lights.VehicleLight? RoofLights() => _roof.RoofLight.Exists() ? _roof.RoofLight.StylingLights : null;

    public Vector3 GetBullbarPosition() => _bullbar.ParentObject?.Transform.Position ?? Transform.Position;
    public Vector3 GetRoofPosition() => _roof._parentObject?.Transform.Position ?? Transform.Position;

    protected override void OnDestroy()
    {
        _bullbar.Release();
        _roof.Release();
        _vinil.Clear();
        _skin.Clear();
        _painting.Clear();
    }
}

/// <summary>The lamps of a bullbar or a light bar. They go on and off with the truck's own.</summary>
public sealed class StylingLight : Component
{
    public Lights.VehicleLight StylingLights = new();

    protected override void OnStart() { if (!StylingLights.active) StylingLights.TurnOff(); }
}

/// <summary>The solids of a trailer.</summary>
public sealed class TrailerObjects : Component
{
    public SceneObject[] Bodies = [];
}
