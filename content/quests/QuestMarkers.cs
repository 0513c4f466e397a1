/*
 * Builds the marks that stand at quest points, and the two pieces other marks are made of: Sign, a
 * picture turned to the camera, and Ring, a glowing wall with a band on the ground. Make looks up
 * the colours and icon for a PointVisualType, joins ring and sign under one object and hands both
 * to QuestWorldPointVisual. WorldPointMarkers uses Sign and Ring too, and relies on the ring being
 * one unit in radius when it scales it. Ring gets its faces from Both and its fading texture from
 * Fading.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Quests;

namespace Haulvane.Content.Quests;

/// <summary>The marks of quest points: a ring of light on the ground, and a sign above it that tells what is there.</summary>
internal static class QuestMarkers
{
    private const int Sides = 40;
    private const float SignHeight = 4.6f, SignSize = 1.9f, WallHeight = 1.5f;
    private const string Orange = "#F47B20", Chalk = "#F3EADB", Grey = "#8C8177", Ink = "#15100D", Green = "#258950";

    /// <summary>
    /// Face is the plate, Legend the icon drawn on it and Light the ring. QuestItems offers a mark
    /// for each value of PointVisualType and Make has no fallback, so a value without an entry here
    /// throws KeyNotFoundException when its mark is made.
    /// </summary>
    private static readonly Dictionary<PointVisualType, (string Face, string Legend, string Icon, string Light)> looks = new()
    {
        [PointVisualType.Marker_End] = (Green, "#FFFFFF", "finish", "#4CD98A"),
        [PointVisualType.Marker_Start] = (Orange, Ink, "job", "#FF9340"),
        [PointVisualType.Marker_Start_Story] = (Chalk, Ink, "experience", "#FFBD2E"),
        [PointVisualType.Marker_Start_Locked] = (Grey, Ink, "lock", Grey),
        [PointVisualType.Marker_Start_Story_Locked] = (Grey, Ink, "lock", Grey),
        [PointVisualType.Marker_Start_Disable] = (Grey, Ink, "job", Grey),
        [PointVisualType.Marker_Disable] = (Grey, Ink, "job", Grey),
    };

    public static SceneObject Make(PointVisualType look)
    {
        var (face, legend, icon, light) = looks[look];
        var marker = new SceneObject(look.ToString()) { Layer = GameLayers.Points };
        var ring = Ring(Rgba.Hex(light));
        ring.Transform.SetParent(marker.Transform, false);
        var sign = Sign(marker.Transform, icon, face, legend);
        // Only the ring is listed among the scaled objects, so the sign is left out of that
        // scaling. Marker_Start_Story alone gets a portrait; the other looks pass null.
        marker.Add(new QuestWorldPointVisual { _meshsIcon = [sign, ring], _scaledObjects = [ring], _npcIcon = look == PointVisualType.Marker_Start_Story ? Portrait(sign) : null });
        return marker;
    }

    /// <summary>Floats above a place.</summary>
    public static SceneObject Sign(Transform parent, string icon, string face, string legend = Ink)
    {
        var sign = new SceneObject("Sign", parent);
        sign.Transform.LocalPosition = new(0, SignHeight, 0);
        sign.Add<FacesCamera>();
        // PixelsPerUnit sets the size in place of a scale on the object: 192 / 1.9 is about 101,
        // so the 192 pixels span 1.9 units.
        sign.Add(new SpriteRenderer { Sprite = new Sprite { Name = icon, Texture = SignPictures.Make(icon, face, legend), PixelsPerUnit = SignPictures.Pixels / SignSize }, CastsShadow = false });
        return sign;
    }

    /// <summary>Of who waits there; it covers the icon once it is known.</summary>
    private static SpriteRenderer Portrait(SceneObject sign)
    {
        var portrait = new SceneObject("Portrait", sign.Transform);
        // The plate's middle lies 4 of 52 units above the picture's, here about 0.15. The small
        // step in z keeps the portrait out of the sign's own plane.
        portrait.Transform.LocalPosition = new(0, SignSize * 4 / 52, -0.01f);
        portrait.Transform.LocalScale = new(SignSize * 38 / 52 / 2.56f);
        var renderer = new SpriteRenderer { SortingOrder = 1, CastsShadow = false };
        portrait.Add(renderer);
        return renderer;
    }

    /// <summary>Where a whole town is the goal, nothing stands in the road.</summary>
    public static SceneObject MakeZone()
    {
        // Carries the same component as the other marks, but with neither sign nor ring assigned.
        var marker = new SceneObject("Marker_ZONE") { Layer = GameLayers.Points };
        marker.Add<QuestWorldPointVisual>();
        return marker;
    }

    /// <summary>One metre in radius.</summary>
    public static SceneObject Ring(Rgba light)
    {
        var ring = new SceneObject("Ring");
        var material = new Material("Unlit", "QuestLight") { Queue = 3000 };
        material.Set("_MainTex", Fading());
        material.Set("_Color", light);
        var b = new MeshBuilder();
        // Goes round in steps of 9 degrees, from (0, 0, 1) to (0.156, 0, 0.988) first. The last
        // step asks for At(40), which is a full turn and meets At(0) again, so the ring closes.
        for (var i = 0; i < Sides; i++)
        {
            Vector3 a = At(i), c = At(i + 1);
            Both(b, a, c, c + Vector3.UnitY * WallHeight, a + Vector3.UnitY * WallHeight);
            // The line on the ground is solid at its outer edge.
            Both(b, Low(a), Low(c), Low(c * 0.82f), Low(a * 0.82f));
        }
        ring.Add(new MeshRenderer { Mesh = b.Build("QuestRing"), SharedMaterial = material, CastsShadow = false });
        return ring;

        static Vector3 At(int i) => new(MathF.Sin(i * MathF.Tau / Sides), 0, MathF.Cos(i * MathF.Tau / Sides));
        // Lifts the ground band slightly above the marker's zero height, so that it does not lie
        // in the same plane as flat ground there.
        static Vector3 Low(Vector3 p) => p with { Y = 0.07f };
    }

    /// <summary>
    /// Adds the same quad with opposite normals, so the light has a face towards viewers inside the
    /// ring and outside it. The normal comes from the first three corners, which must not lie on
    /// one line, and the fourth is expected in their plane.
    /// </summary>
    private static void Both(MeshBuilder b, Vector3 a, Vector3 c, Vector3 d, Vector3 e)
    {
        var n = Vector3.Cross(c - a, d - a);
        b.Quad(a, c, d, e, Rgba.White, n);
        b.Quad(a, c, d, e, Rgba.White, -n);
    }

    /// <summary>Strong below, gone above.</summary>
    private static Texture Fading()
    {
        const int height = 64;
        var pixels = new byte[height * 4 * 4];
        for (var y = 0; y < height; y++)
        {
            // Row 0 is the faded end. There up is 0.992 and the alpha comes to 0; in row 63 it is
            // 0.008 and the alpha 213, just under the limit of 255 * 0.85. The colour stays white
            // so that the material's _Color alone tints it.
            var up = 1 - (y + 0.5f) / height;
            for (var x = 0; x < 4; x++)
            {
                var i = (y * 4 + x) * 4;
                pixels[i] = pixels[i + 1] = pixels[i + 2] = 255;
                pixels[i + 3] = (byte)(255 * 0.85f * MathF.Pow(1 - up, 1.8f));
            }
        }
        return Texture.FromPixels("QuestLight", 4, height, pixels);
    }
}
