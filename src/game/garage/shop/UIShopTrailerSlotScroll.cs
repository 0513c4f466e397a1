/*
 * Lists the trailers for sale, a slot for each. A click goes from the slot through Clicked to the
 * trailer window, which makes the choice and calls SelectTrailer here to move the frame and
 * scroll. Slots read ownership and level from PlayerTrailerList in UpdateContent, which the window
 * therefore calls after a purchase and after a change of language.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Garage;

public sealed class UIShopTrailerSlotScroll : Component
{
    public UIShopTrailerSlot? slotTemplate;
    public UIShopTrailerWindow? shopTrailerWindow;
    public UIShopScroll? shopScroll;
    /// <summary>
    /// The id that the list last scrolled to, 0 after a new filling. Redraws choose the same
    /// trailer again, and without this they would pull the list back from where the player has
    /// moved it.
    /// </summary>
    private int revealed;
    [NotScene] private UiRows<UIShopTrailerSlot>? slots;

    /// <summary>
    /// The order is settled here alone: false sorts before true, so owned ones lead, then the lower
    /// shop_priority. A trailer bought meanwhile keeps its place until the list is filled again.
    /// </summary>
    public void SetTrailers(TrailerTemplate[] trailers)
    {
        revealed = 0;
        (slots ??= new(slotTemplate!)).Show(CrutchSort(trailers), (slot, trailer) => slot.SetTrailer(trailer));
    }

    /// <summary>Owned ones first. What has no model is no trailer.</summary>
    public static IEnumerable<TrailerTemplate> CrutchSort(TrailerTemplate[] trailers) =>
        trailers.Where(t => t is { show_in_shop: true, trailer_prefab: not "None" }).OrderBy(t => !PlayerTrailerList.HasTrailer(t.id)).ThenBy(t => t.shop_priority);

    public void UpdateContent() { foreach (var slot in slots?.Shown ?? []) slot.UpdateContent(); }

    public void SelectTrailer(TrailerTemplate trailer)
    {
        foreach (var slot in slots?.Shown ?? [])
        {
            slot.SetSelect(trailer);
            if (slot.GetTrailer()?.id == trailer.id && revealed != trailer.id) shopScroll!.Reveal(slot);
        }
        revealed = trailer.id;
    }

    /// <summary>
    /// Null before the first filling, or if no trailer passes the filter.
    /// </summary>
    public TrailerTemplate? GetFirstTrailer() => slots?.Shown.FirstOrDefault()?.GetTrailer();

    public void Clear() => slots?.Clear();

    internal void Clicked(TrailerTemplate trailer) => shopTrailerWindow!.SelectTrailer(trailer, false);
}

/// <summary>
/// One entry of the list. SetSelect colours by isOwned, which UpdateContent sets, so after a change
/// of ownership UpdateContent has to come first.
/// </summary>
public sealed class UIShopTrailerSlot : Component
{
    public UIShopTrailerSlotScroll? scroll;
    public UiImage? iconTruck;
    public UiLabel? textBrandName, textLevel;

    /// <summary>The frame of the chosen one, the plate of the level, and the lock.</summary>
    public SceneObject? panelSelect, iconLevel, block;
    public Rgba colorEnable = Rgba.White, colorDisable = Rgba.White.Fade(0.55f), colorIcon = Rgba.White, colorIconDisable = Rgba.White.Fade(0.55f);

    [NotScene] private TrailerTemplate? trailer;
    private bool isOwned;

    public TrailerTemplate? GetTrailer() => trailer;

    public void SetTrailer(TrailerTemplate template)
    {
        trailer = template;
        Object.Name = "Slot_" + trailer.id;
        UpdateContent();
    }

    public void UpdateContent()
    {
        if (trailer == null) return;
        // Null if not owned; label and lock then go by the lowest level. With a lowest level of 1,
        // a trailer owned at 3 reads 3, one not owned reads 1 and has its level plate hidden.
        var owned = PlayerTrailerList.GetTrailer(trailer.id)?.Level.Value;
        isOwned = owned != null;
        textBrandName!.Text = Localization.GetText(trailer.title);
        iconTruck!.Sprite = trailer.GetIcon();
        iconTruck.Object.SetActive(iconTruck.Sprite != null);
        iconLevel!.SetActive(isOwned);
        textLevel!.Text = (owned ?? trailer.GetMinLevel()).ToString(CultureInfo.InvariantCulture);
        // Judged by the level just shown, whereas the buy button is judged by the level to be
        // bought.
        block!.SetActive(!trailer.IsAvailable(owned ?? trailer.GetMinLevel()));
    }

    public void SetSelect(TrailerTemplate chosen) => SetSelect(chosen.id == trailer?.id);

    /// <summary>Only what is neither owned nor chosen is pale.</summary>
    public void SetSelect(bool value)
    {
        panelSelect!.SetActive(value);
        textBrandName!.Color = value || isOwned ? colorEnable : colorDisable;
        iconTruck!.Color = value || isOwned ? colorIcon : colorIconDisable;
    }

    public void OnClick()
    {
        AudioSoundsController.Instance.PlayClick2();
        if (trailer != null) scroll!.Clicked(trailer);
    }
}
