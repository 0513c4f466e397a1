/*
 * Marks an interface element by giving it child objects: a stretched frame or image, or an arrow
 * or hand made from a prefab. Frames and images share one child called NAME, so a new one reworks
 * the old instead of adding another. Arrows and hands go by the name of their model, one of each
 * per element. The pointer that comes back stands still until PlayAnimation is called on it.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Quests;

/// <summary>Frames, arrows and hands that mark an element.</summary>
public static class PanelFtueSelected
{
    public const string NAME = "FTUE_Selected";

    /// <summary>
    /// Finds the mark by its name among the children and makes it only when it is missing.
    /// </summary>
    public static SceneObject GetObject(Transform parent) => parent.Object.Child(NAME) ?? new SceneObject(NAME, parent) { Layer = Layers.UI };

    /// <summary>As large as the element.</summary>
    public static SceneObject CreateEmpty(Transform parent, Vector3 scale)
    {
        var made = GetObject(parent);
        GetComponentCached<UiRect>(made).Stretch(0, 0, 0, 0);
        (made.Transform.LocalPosition, made.Transform.LocalScale) = (default, scale);
        return made;
    }

    public static UiImage CreateImage(Transform parent, string spriteName, Vector3 scale, ImageKind imageType, Rgba color)
    {
        // Since CreateEmpty may return an earlier mark, its sprite, kind and colour are all set
        // again here.
        var image = GetComponentCached<UiImage>(CreateEmpty(parent, scale));
        (image.Sprite, image.Kind, image.Color, image.TakesHits) = (Icons.Load("UI/FTUE/" + spriteName), imageType, color, false);
        return image;
    }

    public static UiImage CreateImageCopy(Transform parent)
    {
        // The element's own image is read from the parent, not from the mark; if it has none, the
        // mark's sprite is left alone.
        var (image, own) = (GetComponentCached<UiImage>(CreateEmpty(parent, Vector3.One)), parent.Object.Get<UiImage>());
        // The mark covers the element, so it must not take the presses meant for it.
        image.TakesHits = false;
        if (own != null) (image.Sprite, image.KeepAspect, image.Kind) = (own.Sprite, own.KeepAspect, own.Kind);
        return image;
    }

    public static PanelFtueAnimaton? CreateAnimatedArrow(Transform parent, Vector2 anchoredPosition, Vector3 scale, float rotation) => Create("Prefabs/FTUE/Ftue_arrow", parent, anchoredPosition, scale, rotation);

    public static PanelFtueAnimaton? CreateAnimatedHand(Transform parent, Vector2 anchoredPosition) => Create("Prefabs/FTUE/Ftue_hand", parent, anchoredPosition, Vector3.One, 0);

    public static void Clear(SceneObject obj) => Objects.DestroyNow(obj);

    /// <summary>
    /// Removes only the child called NAME; arrows and hands bear other names and stay.
    /// </summary>
    public static void ClearChild(Transform parent) { if (parent.Object.Child(NAME) is { } mark) Objects.DestroyNow(mark); }

    public static T GetComponentCached<T>(SceneObject obj) where T : Component, new() => obj.Get<T>() ?? obj.Add<T>();

    /// <summary>One of each kind for an element.</summary>
    private static PanelFtueAnimaton? Create(string path, Transform parent, Vector2 anchoredPosition, Vector3 scale, float rotation)
    {
        // Gives null when the prefab can't be loaded, so callers must check before they animate.
        if (AssetBundleObjectLoader.LoadAsset<SceneObject>(path)?.GetObject<SceneObject>() is not { } model) return null;
        // A pointer that is already there comes back as it stands; the position, scale and
        // rotation passed in count only for the first one.
        if (parent.Object.Child(model.Name) is { } known) return known.Get<PanelFtueAnimaton>();
        var made = Objects.Clone(model, parent);
        // The clone needs the model's exact name, or the search above would not find it next time
        // and a second pointer would appear.
        made.Name = model.Name;
        (made.Transform.LocalScale, made.Transform.LocalPosition, made.Transform.LocalEuler) = (scale, default, new(0, 0, rotation));
        made.Get<UiRect>()!.Anchored = anchoredPosition;
        return made.Get<PanelFtueAnimaton>();
    }
}

/// <summary>Moves a pointer to and fro.</summary>
public sealed class PanelFtueAnimaton : Component
{
    public void PlayAnimation(float offset_x, float offset_y, float duration, LoopKind loopType)
    {
        var rect = Get<UiRect>()!;
        // The goal is reckoned from the present place: from (10, 0) an offset of (0, 20) leads to
        // (10, 20). The pointer must therefore be placed before this call.
        Tweens.Place(rect, rect.Anchored + new Vector2(offset_x, offset_y), duration).Loops(-1, loopType).Unscaled().BindTo(this);
    }
}
