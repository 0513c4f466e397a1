/*
 * Draws the launcher's ring, progress arc and note, and in a second small class a play triangle,
 * all through RingMesh in a box of 44. TruckTunefoldOverlay calls SetPlayback from its OnFrame;
 * this stores the state, recolours the note and asks for a new mesh only when something visible
 * has changed. Fill then draws from the stored values alone.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>The ring around the note of the music button: it follows the track, and spins while the player loads. Drawn in a box of 44 by 44, y down.</summary>
public sealed class TunefoldLauncherGraphic : UiMeshGraphic
{
    private const float Box = 44, ArtX = 10, ArtY = 9.5f, ArtSize = 24;
    private const float Orbit = 13.5f;
    private static readonly Vector2 center = new(22);

    private UiImage? emblem;
    private Rgba accent = new(0.91f, 0.72f, 0.45f);
    private bool playing;
    /// <summary>
    /// What is drawn, not what the player reports: while loading, progress is 0.25 and rotation
    /// turns.
    /// </summary>
    private float progress, rotation;

    public static TunefoldLauncherGraphic Create(Transform parent)
    {
        var o = new SceneObject("Tunefold Note Orbit", parent) { Layer = parent.Object.Layer };
        o.Add(new UiRect().Stretch());
        var graphic = o.Add<TunefoldLauncherGraphic>();
        graphic.TakesHits = false;
        return graphic;
    }

    public void SetPlayback(Rgba gameAccent, bool active, float position, bool loading)
    {
        // 420 degrees a second: after 1 s the arc stands at 60. The remainder is taken in double,
        // so a long session doesn't make the spin jerky.
        var turn = loading ? (float)(420 * Time.UnscaledNow % 360) : 0;
        var share = loading ? 0.25f : Math.Clamp(position, 0, 1);
        var distance = new Vector4(gameAccent.R - accent.R, gameAccent.G - accent.G, gameAccent.B - accent.B, gameAccent.A - accent.A).LengthSquared();
        // Compares with what was last drawn, so slow changes add up until they pass the limit and
        // are not lost.
        if (distance < 1e-10f && active == playing && MathF.Abs(share - progress) <= 1e-4f && MathF.Abs(turn - rotation) <= 0.1f) return;
        (accent, playing, progress, rotation) = (gameAccent, active, share, turn);
        ShowEmblem();
        MarkChanged();
    }

    protected override void OnEnable() => ShowEmblem();

    protected override void Fill(List<UiVertex> triangles)
    {
        var mesh = new RingMesh(triangles, Rect.Rect, Box);
        mesh.Feathered(center, 20, 1, 1, 0, Tint(0.32f));
        // At rest there is only the outer ring.
        if (!playing) return;
        mesh.Feathered(center, Orbit, 2.4f, 1, 0, Tint(0.24f));
        // Three faint, wider arcs below the real one make a glow.
        foreach (var width in new[] { 3.6f, 3.2f, 2.8f }) mesh.Arc(center, Orbit, width, progress, rotation, Tint(0.025f));
        mesh.Feathered(center, Orbit, 2.4f, progress, rotation, Tint(1));
        // The arc's end: at a quarter without rotation it is 90 degrees, the point (35.5, 22). The
        // discs there round it off.
        var head = RingMesh.On(center, Orbit, progress * 360 + rotation);
        mesh.Disc(head, 3, Tint(0.035f));
        mesh.Disc(head, 2.6f, Tint(0.035f));
        mesh.Disc(head, 2.2f, Tint(1));
    }

    /// <summary>
    /// Takes the alpha from Color and the given opacity; the accent's own alpha has no part in it.
    /// </summary>
    private Rgba Tint(float opacity) => new(accent.R * Color.R, accent.G * Color.G, accent.B * Color.B, Color.A * opacity);

    private void ShowEmblem()
    {
        // The note is made once, at the first call, and later only recoloured. Its anchors turn
        // the box's y over: 9.5 to 33.5 from the top become about 0.24 to 0.78 from the bottom.
        if (!emblem.Exists())
        {
            var o = new SceneObject("Tunefold Note", Transform) { Layer = Object.Layer };
            var rect = o.Add<UiRect>();
            (rect.AnchorMin, rect.AnchorMax) = (new(ArtX / Box, 1 - (ArtY + ArtSize) / Box), new((ArtX + ArtSize) / Box, 1 - ArtY / Box));
            (rect.OffsetMin, rect.OffsetMax) = (Vector2.Zero, Vector2.Zero);
            emblem = o.Add<UiImage>();
            (emblem.Sprite, emblem.TakesHits) = (PackagedPicture.Load("Tunefold/note"), false);
        }
        emblem!.Color = Color.Fade(playing ? 1 : 0.72f);
    }
}

/// <summary>A triangle in the same box: "play".</summary>
public sealed class TruckTunefoldPlayGlyph : UiMeshGraphic
{
    protected override void Fill(List<UiVertex> triangles)
    {
        var mesh = new RingMesh(triangles, Rect.Rect, 44);
        // The tip points right at half height; the corners average to (21.8, 22), close to the
        // middle of the box.
        mesh.Triangle(new(18.2f, 15.4f), new(29, 22), new(18.2f, 28.6f), Color);
    }
}
