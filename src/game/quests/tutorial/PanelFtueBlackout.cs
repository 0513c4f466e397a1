/*
 * Puts chosen elements above a darkened or clear cover and shows a character's hint.
 * PanelFtueBlackout moves each element under its own parent and keeps a TransformParentInfo for
 * it, which Hide uses to send it home. PanelFtueHelp stores its panel's first layout once, returns
 * to it at each showing, and only then applies the wanted position.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Quests;

/// <summary>No guided lesson runs in this game; its panels are there for scenes that want one.</summary>
public sealed class FtueController : Component
{
    public static bool UseFTUE => false;
}

/// <summary>Darkens the screen but for chosen elements, which lie above the dark.</summary>
public sealed class PanelFtueBlackout : Component
{
    private const float Dark = 0.6f;

    public SceneObject? _panel;
    public UiImage? _imageBlack;
    public Transform? _parent;
    private readonly List<TransformParentInfo> _parentInfoList = [];

    public void ShowBlackout() => Show(Dark);

    /// <summary>Nothing else can be pressed.</summary>
    public void ShowTransparent() => Show(0);

    public void AddObject(SceneObject obj)
    {
        // An element already above the dark is skipped; recording it again would take _parent for
        // its home.
        if (obj.Transform.Parent == _parent) return;
        // The record must be made before the move, since it reads the parent and sibling index as
        // they are at that moment.
        var info = new TransformParentInfo(obj);
        info.SetParent(_parent!);
        _parentInfoList.Add(info);
    }

    public void Hide()
    {
        _panel!.SetActive(false);
        foreach (var info in _parentInfoList) info.Reset();
        _parentInfoList.Clear();
    }

    private void Show(float opacity)
    {
        _panel!.SetActive(true);
        _imageBlack!.Color = Rgba.Black.Fade(opacity);
    }
}

/// <summary>Where an element belongs while it is shown somewhere else.</summary>
internal sealed class TransformParentInfo(SceneObject obj)
{
    private readonly int _defaultSiblingIndex = obj.Transform.SiblingIndex;

    public SceneObject Object { get; } = obj;
    public Transform? DefaultParent { get; } = obj.Transform.Parent;

    /// <summary>It keeps its place and size on the screen.</summary>
    public void SetParent(Transform parent)
    {
        // Position and canvas scale are read before the parent changes, and the position is
        // written back afterwards.
        var (place, before) = (Object.Transform.Position, ScaleOver(Object.Transform));
        Object.Transform.SetParent(parent, false);
        Object.Transform.Position = place;
        Object.Transform.LocalScale *= ScaleOver(Object.Transform) / before;
    }

    public void Reset()
    {
        // The element may have been destroyed while it was borrowed, and then nothing is left to
        // put back.
        if (!Object.Exists()) return;
        // An object that had no parent when it was recorded is destroyed, not returned.
        if (DefaultParent is not { } home) { Objects.Destroy(Object); return; }
        if (Object.Transform.Parent != home) SetParent(home);
        // The index counts among the children of the home parent, so it is set only after the
        // return.
        Object.Transform.SiblingIndex = _defaultSiblingIndex;
    }

    /// <summary>
    /// An element with no canvas above it counts as scale 1.
    /// </summary>
    private static float ScaleOver(Transform place) => place.Object.GetUpwards<UiCanvas>()?.Transform.Scale.X ?? 1;
}

/// <summary>A hint, spoken by a character.</summary>
public sealed class PanelFtueHelp : GamePanel
{
    public UiRect? _panel;
    public UiImage? _imgCharacter;
    public UiLabel? _textCharacterHint;
    private (Vector2 Anchored, Vector2 Min, Vector2 Max, Vector2 Offset)? home;

    public void Show(int npcId, string textKey) => Show(npcId, textKey, Vector2.Zero);

    /// <param name="anchoredPosition">Zero: its own place.</param>
    public void Show(int npcId, string textKey, Vector2 anchoredPosition)
    {
        Show();
        _textCharacterHint!.Text = Localization.GetText(textKey);
        _imgCharacter!.Sprite = NpcTemplates.Instance.GetNPC(npcId)?.GetWalkieTalkieIcon();
        SetDefaultPosition();
        SetAnchoredPosition(anchoredPosition);
    }

    public void SetDefaultPosition()
    {
        var panel = _panel!;
        // Taken only the first time. AnchorsToCorners changes the anchors later, so taking it
        // again would store a moved layout as the home.
        home ??= (panel.Anchored, panel.AnchorMin, panel.AnchorMax, panel.OffsetMin);
        (panel.AnchorMin, panel.AnchorMax, panel.OffsetMin, panel.Anchored) = (home.Value.Min, home.Value.Max, home.Value.Offset, home.Value.Anchored);
        UiLayout.Now();
    }

    public void SetAnchoredPosition(Vector2 position)
    {
        // A length below 0.00001 counts as zero and means the home position. That case needs
        // SetDefaultPosition to have run before, or home is still empty.
        _panel!.Anchored = position.LengthSquared() < 1e-10f ? home!.Value.Anchored : position;
        UiLayout.Now();
        AnchorsToCorners(_panel);
    }

    /// <summary>Upwards its place is a share of its parent's height from now on.</summary>
    public static void AnchorsToCorners(UiRect rect)
    {
        // Without a parent rectangle of positive height there is nothing to divide by, and the
        // layout stays as it is.
        if (rect.Transform.Parent?.Object.Get<UiRect>() is not { Size.Y: > 0 } parent) return;
        var (min, max) = (rect.OffsetMin, rect.OffsetMax);
        // In a parent 1000 high, a lower offset of 100 and an upper one of -200 turn anchors 0 and
        // 1 into 0.1 and 0.8; both vertical offsets then become 0.
        rect.AnchorMin.Y += min.Y / parent.Size.Y;
        rect.AnchorMax.Y += max.Y / parent.Size.Y;
        (rect.OffsetMin, rect.OffsetMax) = (min with { Y = 0 }, max with { Y = 0 });
    }
}
