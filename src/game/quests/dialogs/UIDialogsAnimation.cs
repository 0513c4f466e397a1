/*
 * Moves the dialog picture in and out with one tween sequence, built at the first Play and reused
 * for each dialog. UIDialogsWindow calls Play at the start, Complete when a tap cuts the opening
 * short, and PlayBackwards at the end; it times its own steps by Length. The sequence also drives
 * GrainCurrentAlpha, which UIDialogsGrainAlpha hands to its material each frame.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Quests;

/// <summary>The picture becomes a film: bars above and below, then the text's plate, then who speaks, at last the keys.</summary>
public sealed class UIDialogsAnimation : Component
{
    /// <summary>Seconds; as long backwards.</summary>
    public const float Length = 2.2666667f;

    /// <summary>
    /// The opacity at which the grain settles.
    /// </summary>
    private const float Grain = 0.18f;

    public UiRect? CinematicLineBottom, CinematicLineTop, TextPlane;
    public UIDialogsGrainAlpha? GrainAlpha;
    public UiGraphic? CharacterImage, CharacterName;
    public UiGroup? WalkieTalkieCanvasGroup, SkipButtonCanvasGroup, CloseButtonCanvasGroup, RouteButtonCanvasGroup;

    private TweenSequence? sequence;

    public void Play()
    {
        sequence ??= Make();
        sequence.Replay();
    }

    public void Complete()
    {
        // Jumps to the final picture; a sequence that has ended or was never made is left alone.
        if (sequence is { IsPlaying: true }) sequence.Complete();
    }

    public void PlayBackwards()
    {
        // Brought to its end first, so that the way back takes the full Length for which the
        // window waits, even when skipped during the opening.
        Complete();
        sequence?.PlayBackwards();
    }

    protected override void OnDestroy() => sequence?.Kill();

    private TweenSequence Make()
    {
        // Bars and grain start at 0, the plate at 0.75, the speaker at 1.5 and the keys at 2
        // seconds. The last tweens end at 1.5 + 0.767 = 2 + 0.267 = 2.267, which is Length: change
        // both together.
        var s = Tweens.Sequence().Keep().Paused();
        foreach (var line in new[] { CinematicLineBottom!, CinematicLineTop! }) s.Insert(0, Tweens.Scale(line.Transform, Vector3.One, 0.75f));
        if (GrainAlpha != null) s.Insert(0, Tweens.To(() => GrainAlpha.GrainCurrentAlpha, v => GrainAlpha.GrainCurrentAlpha = v, Grain, 0.6333333f));
        s.Insert(0.75f, Tweens.Scale(TextPlane!.Transform, Vector3.One, 0.75f));
        foreach (var graphic in new[] { CharacterImage!, CharacterName! }) s.Insert(1.5f, Tweens.Fade(graphic, 1, 0.76666665f));
        if (WalkieTalkieCanvasGroup != null) s.Insert(1.5f, Tweens.Fade(WalkieTalkieCanvasGroup, 1, 0.76666665f));
        foreach (var group in new[] { SkipButtonCanvasGroup, CloseButtonCanvasGroup, RouteButtonCanvasGroup })
            if (group != null) s.Insert(2, Tweens.Fade(group, 1, 0.26666668f));
        s.Unscaled();
        return s;
    }
}

/// <summary>The grain of old film over the picture.</summary>
public sealed class UIDialogsGrainAlpha : Component
{
    private const double Period = 10;

    public float GrainCurrentAlpha;
    private Material? _grainMaterial;

    protected override void OnStart()
    {
        // A copy is changed, not the shared material, which other pictures may use.
        if (Get<UiImage>() is { Material: { } shared } image) image.Material = _grainMaterial = shared.Copy();
    }

    protected override void OnFrame()
    {
        // Wrapped to 0 up to 10 seconds before the cast, as a float loses fine steps when the time
        // grows large.
        _grainMaterial?.Set("_UnscaledTime", (float)(Time.UnscaledNow % Period));
        _grainMaterial?.Set("_TransparentKoef", GrainCurrentAlpha);
    }
}
