/*
 * Builds plants and rocks from a kind, a place, a size and a seed, each as a detailed shape in a
 * near mesh and a coarse one in a far mesh. The public Draw methods choose the meshes; the private
 * one sets the same transform on both and passes them to the builder of that kind. The builders
 * share a few pieces: Stem, Cone, and Blob and Round, which are both made from one ball of twenty
 * faces. Variation comes from noise on the seed, so the same seed gives the same plant and both
 * meshes agree in colour.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>
/// A new kind needs a case in the private Draw, or nothing appears. Elsewhere it falls to the
/// defaults: a radius of 1.7, a trunk that stops trucks, and no room kept for its crown.
/// </summary>
public enum Plant { Spruce, YoungSpruce, Larch, Broadleaf, Birch, FruitTree, Poplar, Bush, Rock, Cactus, RedRock, Sage, Yucca, PricklyPear, Palm, Juniper, Plane }

/// <summary>The shapes of trees, bushes and rocks: a few dozen triangles near by, a handful from afar.</summary>
internal static class PlantShapes
{
    private const int Vertices = 420;

    private static readonly Rgba bark = Rgba.Hex("5E4734"), birchBark = Rgba.Hex("CFCBBF"), stone = Rgba.Hex("8C877D"), redStone = Rgba.Hex("A5583A"), blossom = Rgba.Hex("D9C9BE");
    /// <summary>
    /// Pick takes one entry of a palette by seed and varies its brightness, so a list may grow or
    /// shrink but must not be empty.
    /// </summary>
    private static readonly Rgba[]
        spruce = [Rgba.Hex("2F5233"), Rgba.Hex("36592F"), Rgba.Hex("2A4A35"), Rgba.Hex("3C6036")],
        larch = [Rgba.Hex("6E8A3A"), Rgba.Hex("7B9441"), Rgba.Hex("8A9A45")],
        leaves = [Rgba.Hex("557A33"), Rgba.Hex("62853A"), Rgba.Hex("4B7034"), Rgba.Hex("788E3F"), Rgba.Hex("9A9542")],
        juniper = [Rgba.Hex("4C6340"), Rgba.Hex("566C44"), Rgba.Hex("455B43")],
        sage = [Rgba.Hex("7F8A66"), Rgba.Hex("8C9370"), Rgba.Hex("98925F"), Rgba.Hex("6F7F5E")],
        scrub = [Rgba.Hex("5C7A38"), Rgba.Hex("6B8440"), Rgba.Hex("4F6E3A")];

    public static float Radius(Plant plant) => plant switch { Plant.Bush or Plant.Sage or Plant.PricklyPear => 1, Plant.Rock or Plant.RedRock => 1.2f, Plant.Spruce or Plant.Broadleaf or Plant.Plane => 2.6f, _ => 1.7f };

    /// <summary>Whether a truck stops at its trunk.</summary>
    public static bool HasTrunk(Plant plant) => !IsRock(plant) && plant is not (Plant.Bush or Plant.YoungSpruce or Plant.Sage or Plant.PricklyPear);

    public static bool IsRock(Plant plant) => plant is Plant.Rock or Plant.RedRock;

    /// <summary>Each stands turned in its own way.</summary>
    public static float Heading(int seed) => Noise.Chance(seed, 1, 51) * 360;

    /// <param name="seed">Makes each one a little different.</param>
    /// <param name="isNear">Near a road the camera keeps out of crowns, and trucks feel bushes.</param>
    public static void Draw(Group group, Plant plant, Vector3 place, float size, int seed, bool isNear = true)
    {
        // The pattern binds as a whole, so isNear governs both kinds. These low plants go into
        // Brush, other near ones into Crowns, and the visible shape is added below in either case.
        if (isNear && plant is Plant.Bush or Plant.YoungSpruce) using (group.Brush.At(place, 0, size)) Cone(group.Brush, Rgba.White, 1, 0, 1.3f, 4);
        else if (isNear) DrawCrown(group.Crowns, plant, place, size);
        Draw(group.Near(Surface.Leaves, Vertices), group.Far(Surface.Leaves, 40), plant, place, size, seed);
    }

    /// <summary>The room that its leaves fill, in few triangles.</summary>
    private static void DrawCrown(MeshBuilder b, Plant plant, Vector3 place, float size)
    {
        // Here wide is a height, the one at which the room is broadest. A spruce starts at a point
        // 1.2 up, opens to a radius of 2.3 at 1.5 and closes at 12.
        var (radius, low, wide, top) = plant switch
        {
            Plant.Spruce => (2.3f, 1.2f, 1.5f, 12),
            Plant.Larch => (1.8f, 1.6f, 2, 11),
            Plant.Broadleaf => (2.4f, 2.8f, 5, 7.6f),
            Plant.Birch => (1.4f, 3.4f, 6, 8.6f),
            Plant.FruitTree => (1.4f, 1.5f, 2.6f, 3.8f),
            Plant.Poplar => (1.2f, 1.8f, 7, 14),
            _ => default,
        };
        // Kinds without an entry have radius zero and take up no room.
        if (radius == 0) return;
        using (b.At(place, 0, size))
        {
            Cone(b, Rgba.White, radius, wide, top, 4);
            // From below it closes downwards; turned over, its faces look outwards again.
            var foot = b.Vertex(new(0, low, 0), -Vector3.UnitY, Rgba.White);
            for (var i = 0; i < 4; i++)
            {
                // The same four corners that Cone sets with four sides, so the lower half meets
                // the upper one.
                var ((sin, cos), (sin2, cos2)) = (MathF.SinCos(i * MathF.Tau / 4), MathF.SinCos((i + 1) * MathF.Tau / 4));
                b.Triangle(b.Vertex(new(sin2 * radius, wide, cos2 * radius), Vector3.UnitY, Rgba.White), b.Vertex(new(sin * radius, wide, cos * radius), Vector3.UnitY, Rgba.White), foot);
            }
        }
    }

    /// <summary>On a plot among other things.</summary>
    public static void Draw(Plot plot, Plant plant, Vector3 place, float size, int seed)
    {
        Draw(plot.On(Surface.Leaves), plot.Far.Part((int)Surface.Leaves), plant, place, size, seed);
        // The answer is dropped: the call matters for what it leaves selected in plot.Far, which
        // the line before had set to leaves.
        plot.Far.Part((int)Surface.Solid);
    }

    private static void Draw(MeshBuilder near, MeshBuilder far, Plant plant, Vector3 place, float size, int seed)
    {
        // One turn for both meshes, so that the outline does not jump when the far shape takes the
        // place of the near one.
        var turn = Heading(seed);
        using (near.At(place, turn, size))
        using (far.At(place, turn, size))
            switch (plant)
            {
                // After the colour come the number of skirts, the radius, the height and the bare
                // length of stem.
                case Plant.Spruce: Conifer(near, far, Pick(spruce, seed), 4, 2.7f, 13.5f, 0.35f, seed); break;
                case Plant.YoungSpruce: Conifer(near, far, Pick(spruce, seed), 2, 1.5f, 4.6f, 0.12f, seed); break;
                case Plant.Larch: Conifer(near, far, Pick(larch, seed), 4, 2.1f, 12.5f, 0.8f, seed); break;
                // After the colours come the bare stem, then half the width and half the height of
                // the crown, then the number of clouds. A broadleaf has its middle at 5.3 and its
                // top near 8.
                case Plant.Broadleaf: Crown(near, far, Pick(leaves, seed), bark, 2.6f, 2.6f, 2.7f, 6, seed); break;
                case Plant.Birch: Crown(near, far, Pick(larch, seed), birchBark, 3.2f, 1.5f, 2.9f, 4, seed); break;
                // A chance below a quarter gives a tree in blossom, otherwise one in leaf.
                case Plant.FruitTree: Crown(near, far, Noise.Chance(seed, 2, 51) < 0.25f ? blossom : Pick(leaves, seed), bark, 1.3f, 1.6f, 1.3f, 4, seed); break;
                case Plant.Poplar: Crown(near, far, Pick(leaves, seed), bark, 1.6f, 1.35f, 6.5f, 4, seed); break;
                case Plant.Bush:
                    Blob(near, new(0, 0.55f, 0), new(1.15f, 0.9f, 1), Pick(scrub, seed), seed, new(0, 0.4f, 0), new(1.15f, 0.9f, 1));
                    // Pick gives the same colour for the same seed, so this cone matches the bush
                    // near by.
                    Cone(far, Pick(scrub, seed), 1.2f, 0, 1.5f, 4);
                    break;
                case Plant.Rock: Boulder(near, far, stone, seed); break;
                case Plant.RedRock: Boulder(near, far, redStone, seed); break;
                case Plant.Cactus: Cactus(near, far, seed); break;
                case Plant.Sage: Sage(near, far, seed); break;
                case Plant.Yucca: Yucca(near, far, seed); break;
                case Plant.PricklyPear: PricklyPear(near, far, seed); break;
                case Plant.Palm: Palm(near, far, seed); break;
                case Plant.Plane: Crown(near, far, Pick(leaves, seed) * 1.05f, Rgba.Hex("B9AF96"), 2.9f, 2.3f, 2.2f, 6, seed); break;
                case Plant.Juniper: Crown(near, far, Pick(juniper, seed), bark, 0.5f, 1.7f, 1.9f, 4, seed); break;
            }
    }

    public static void DrawRock(MeshBuilder near, Vector3 place, float size, int seed, bool red)
    {
        // Boulder also writes a far shape, which goes into a new builder here and is dropped with
        // it.
        using (near.At(place, 0, size)) Boulder(near, new(), red ? redStone : stone, seed);
    }

    /// <summary>
    /// The remainder is taken without sign, so the index stays within the palette. Brightness lies
    /// between 0.9 and 1.1 for chances from 0 to 1.
    /// </summary>
    private static Rgba Pick(Rgba[] colors, int seed) => colors[(int)(Noise.Hash(seed, 3, 51) % (uint)colors.Length)] * (0.9f + 0.2f * Noise.Chance(seed, 4, 51));

    /// <summary>Skirts of branches above each other, their tips hanging and uneven.</summary>
    private static void Conifer(MeshBuilder near, MeshBuilder far, Rgba color, int skirts, float radius, float height, float bare, int seed)
    {
        const int sides = 12;
        // Thickness follows the radius: a spruce of 2.7 gets 0.25. The stem ends at about 2.5,
        // above the lowest branches at 1.3, so its open top is hidden.
        Stem(near, bark, 0.19f * radius / 2.7f + 0.06f, bare + height * 0.16f);
        var foot = bare + height * 0.07f;
        // True for the larch with 0.8 bare; both spruces stay below the limit.
        var hasStem = bare > 0.5f;
        for (var i = 0; i < skirts; i++)
        {
            var share = i / (float)skirts;
            var low = foot + (height - foot) * share * 0.92f;
            // Each skirt reaches past the foot of the next. With four skirts on a spruce, the
            // first runs from 1.3 to 5.9 and the second starts at 4.1. The last would end at 14.3
            // and is held to the height of 13.5.
            var top = MathF.Min(height, low + (height - foot) * (1.5f / skirts));
            var wide = radius * (1 - share * 0.82f);
            var light = color * (0.82f + 0.32f * share);
            var lean = new Vector3(Noise.Chance(seed, i, 52) - 0.5f, 0, Noise.Chance(seed, i, 53) - 0.5f) * 0.25f;
            // Lower tips are hidden inside the next skirt and are darkened, which reads as shade;
            // the topmost one is bright. The wind share rises with height.
            var tip = near.Vertex(new Vector3(0, top, 0) + lean, Vector3.UnitY, Wind(light * (i == skirts - 1 ? 1.1f : 0.6f), 0.3f + 0.4f * share));
            int first = 0, last = 0;
            for (var side = 0; side <= sides; side++)
            {
                // Half a step for each skirt, 15 degrees, so branches do not stand exactly above
                // each other. The remainder brings the last side back to the first.
                var angle = (side % sides + i * 0.5f) * MathF.Tau / sides;
                // Long and short branches in turn; the long ones hang and catch the light.
                var isLong = side % 2 == 0;
                var reach = wide * (isLong ? 0.95f + 0.2f * Noise.Chance(seed + i, side % sides, 54) : 0.62f);
                var p = new Vector3(MathF.Sin(angle) * reach, low + (isLong ? -0.18f : 0.10f) * reach, MathF.Cos(angle) * reach);
                // The last round reuses the first vertex, which closes the skirt without a seam.
                var at = side == sides ? first : near.Vertex(p, new(p.X, wide * 0.55f, p.Z), Wind(light * (isLong ? 1.08f : 0.66f), 0.25f + 0.4f * share));
                if (side == 0) first = at;
                else near.Triangle(last, at, tip);
                last = at;
            }
            // The same outline with far fewer branches; the lowest ones hide a short stem.
            using (far.At(default, i * 45)) Cone(far, light, wide * 1.08f, i == 0 && !hasStem ? bare : low - 0.15f * wide, top, 4);
        }
        // The far skirts leave a longer stem uncovered, so it gets a thin cone of its own that
        // ends at the lowest branches.
        if (hasStem) Cone(far, bark, 0.2f, -0.3f, foot, 3);
    }

    /// <summary>A stem with rounded clouds of leaves.</summary>
    private static void Crown(MeshBuilder near, MeshBuilder far, Rgba color, Rgba stem, float bare, float wide, float tall, int clouds, int seed)
    {
        // The stem stops below the middle of the crown, at 4.5 of 5.3 for a broadleaf, and so ends
        // inside the central cloud.
        Stem(near, stem, 0.12f + wide * 0.045f, bare + tall * 0.7f);
        var middle = new Vector3(0, bare + tall, 0);
        var whole = new Vector3(wide, tall, wide);
        // With other clouds around it the central one shrinks to 0.78, which leaves them room to
        // stand out. A single cloud fills the whole crown.
        Blob(near, middle, whole * (clouds > 1 ? 0.78f : 1), color, seed, middle, whole);
        // With six clouds, numbers 1 to 4 stand a quarter turn apart and 5 sits on top; with four,
        // 1 and 2 stand opposite each other. The lower limit of 1 avoids dividing by zero for two
        // clouds.
        for (var i = 1; i < clouds; i++)
        {
            // Around the stem in turn, so that no side stays bare; the last one sits on top.
            var angle = (i + 0.5f * Noise.Chance(seed, i, 55)) * MathF.Tau / MathF.Max(1, clouds - 2);
            var out1 = i == clouds - 1 ? 0.15f : 0.58f;
            var up = i == clouds - 1 ? 0.55f : Noise.Chance(seed, i, 56) * 0.65f - 0.35f;
            // Offsets are shares of the crown's half size. Each cloud has its own seed for its
            // shape but gets the whole crown for shading, so light runs across all of them
            // together.
            Blob(near, middle + new Vector3(MathF.Sin(angle) * out1, up, MathF.Cos(angle) * out1) * whole, whole * (0.46f + 0.14f * Noise.Chance(seed, i, 57)), color, seed + i, middle, whole);
        }
        Round(far, color, stem, new(0, bare + tall, 0), new(wide * 1.08f, tall, wide * 1.08f));
    }

    private static void Stem(MeshBuilder near, Rgba color, float radius, float height)
    {
        // Open at both ends: the foot is 0.4 below ground, where slopes do not bare it, and the
        // top must end inside leaves. It narrows from 1.25 to 0.7 of the radius and does not move
        // in the wind.
        const int sides = 4;
        int lastLow = 0, lastHigh = 0;
        for (var i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            int low = near.Vertex(new(sin * radius * 1.25f, -0.4f, cos * radius * 1.25f), new(sin, 0, cos), Wind(color * 0.8f, 0)), high = near.Vertex(new(sin * radius * 0.7f, height, cos * radius * 0.7f), new(sin, 0, cos), Wind(color, 0));
            if (i > 0) { near.Triangle(lastLow, low, high); near.Triangle(lastLow, high, lastHigh); }
            (lastLow, lastHigh) = (low, high);
        }
    }

    /// <summary>An uneven ball of twenty faces, shaded as a part of the whole crown: dark below and towards the stem.</summary>
    private static void Blob(MeshBuilder near, Vector3 middle, Vector3 size, Rgba color, int seed, Vector3 crown, Vector3 crownSize, float wind = 0.65f)
    {
        Span<int> at = stackalloc int[12];
        for (var i = 0; i < 12; i++)
        {
            var d = ball[i];
            // The noise belongs to the corner, not the face, so faces that share a corner still
            // meet.
            var p = middle + d * size * (0.84f + 0.32f * Noise.Chance(seed, i, 58));
            var from = (p - crown) / crownSize;
            // At the middle of the crown this gives 0.75, at its top about 1.2 and at its
            // underside 0.84.
            var light = 0.62f + 0.26f * Math.Clamp(from.Y + 0.5f, 0, 1.4f) + 0.22f * MathF.Min(1, from.Length());
            // The normal mixes the direction out of the crown with that out of this cloud, each
            // divided by its size as for an ellipsoid. No component of either size may be zero.
            at[i] = near.Vertex(p, from / crownSize + d * 0.35f / size, Wind(color * light, wind));
        }
        for (var i = 0; i < faces.Length; i += 3) near.Triangle(at[faces[i]], at[faces[i + 1]], at[faces[i + 2]]);
    }

    /// <summary>A cushion of leaves that clings to a wall.</summary>
    public static void Ivy(MeshBuilder near, Wall wall, float x, float y, float size, int seed)
    {
        var flat = new Vector3(0.16f);
        // Wide along the wall and up, but zero across it. The maximum below raises that to 0.16,
        // without which Blob would divide by zero.
        var wide = Vector3.Abs(wall.Right) * size + Vector3.UnitY * (size * 1.1f);
        // The crown is set lower and twice as large, so the cushion is shaded as an upper part of
        // it. A wind share of zero keeps it still on the wall.
        Blob(near, wall.At(x, y), Vector3.Max(wide, flat), Pick(scrub, seed), seed, wall.At(x, y - size), Vector3.Max(wide, flat) * 2, 0);
    }

    private static void Boulder(MeshBuilder near, MeshBuilder far, Rgba paint, int seed)
    {
        var color = paint * (0.85f + 0.3f * Noise.Chance(seed, 5, 51));
        var p = new Vector3[12];
        // Corners move between 0.7 and 1.3 of their distance. The lowest ones stay at least a
        // quarter of a metre below the ground, so no rock floats.
        for (var i = 0; i < 12; i++) p[i] = new Vector3(0, 0.25f, 0) + ball[i] * new Vector3(1.3f, 0.85f, 1) * (0.7f + 0.6f * Noise.Chance(seed, i, 59));
        // Each face gets its own shade and one normal, the sum of its corners, which makes the
        // stone look cut and not round.
        for (var i = 0; i < faces.Length; i += 3) near.Triangle(p[faces[i]], p[faces[i + 1]], p[faces[i + 2]], Wind(color, 0) * (0.94f + 0.12f * Noise.Chance(seed, i, 60)), p[faces[i]] + p[faces[i + 1]] + p[faces[i + 2]]);
        Cone(far, color, 1.1f, 0, 1);
    }

    private static void Cactus(MeshBuilder near, MeshBuilder far, int seed)
    {
        var color = Rgba.Hex("5F7A45") * (0.9f + 0.2f * Noise.Chance(seed, 6, 51));
        near.Cylinder(new(0, -0.3f, 0), new(0, 4.4f, 0), 0.36f, 0.26f, 7, color);
        for (var side = -1; side <= 1; side += 2)
        {
            // The side goes into the noise, so the two arms start at different heights, between
            // 1.4 and 2.4.
            var low = 1.4f + Noise.Chance(seed, side, 61);
            near.Cylinder(new(0, low, 0), new(side * 0.95f, low + 0.1f, 0), 0.2f, 0.2f, 6, color);
            near.Cylinder(new(side * 0.95f, low, 0), new(side * 0.95f, low + 1.5f, 0), 0.2f, 0.15f, 6, color);
        }
        Cone(far, color, 0.5f, 0, 4.4f);
    }

    /// <summary>Silver-green or straw-coloured tufts, close to the ground.</summary>
    private static void Sage(MeshBuilder near, MeshBuilder far, int seed)
    {
        var color = Pick(sage, seed);
        const int blades = 9;
        for (var i = 0; i < blades; i++)
        {
            // Steps of 2.4 radians, about 137 degrees, spread the blades without lining any two
            // up; the noise adds up to one radian.
            var angle = i * 2.4f + Noise.Chance(seed, i, 62);
            var (sin, cos) = MathF.SinCos(angle);
            // Blades that reach farther out stay lower: a reach of 0.25 rises to about 0.83, one
            // of 0.9 to 0.5.
            float reach = 0.25f + 0.65f * Noise.Chance(seed, i, 63), up = 0.95f - 0.5f * reach;
            Vector3 side = new Vector3(cos, 0, -sin) * 0.2f, root = new Vector3(sin, -0.1f, cos) * 0.14f, tip = new(sin * reach, up, cos * reach);
            // The roots have no wind share and the tips half, so a blade bends and does not slide.
            var (dark, light) = (Wind(color * 0.62f, 0), Wind(color * (0.95f + 0.25f * Noise.Chance(seed, i, 64)), 0.5f));
            int a = near.Vertex(root - side, Vector3.UnitY, dark), b = near.Vertex(root + side, Vector3.UnitY, dark), c = near.Vertex(tip, Vector3.UnitY, light);
            near.Triangle(a, b, c);
            near.Triangle(b, a, c);
        }
        Cone(far, color * 0.85f, 0.7f, 0, 0.75f, 4);
    }

    /// <summary>A crooked stem that forks, with a ball of spikes at each end.</summary>
    private static void Yucca(MeshBuilder near, MeshBuilder far, int seed)
    {
        Rgba stem = Wind(Rgba.Hex("7A6348"), 0), leaf = Rgba.Hex("6F7F4A") * (0.9f + 0.2f * Noise.Chance(seed, 6, 51));
        var fork = new Vector3(0.2f, 2, 0.1f);
        near.Cylinder(new(0, -0.3f, 0), fork, 0.24f, 0.18f, 5, stem, caps: false);
        for (var arm = 0; arm < 3; arm++)
        {
            // A third of a turn between the arms, with up to one radian of noise.
            var angle = arm * MathF.Tau / 3 + Noise.Chance(seed, arm, 65);
            var end = fork + new Vector3(MathF.Sin(angle) * 1.1f, 1 + 0.9f * Noise.Chance(seed, arm, 66), MathF.Cos(angle) * 1.1f);
            near.Cylinder(fork, end, 0.16f, 0.12f, 4, stem, caps: false);
            for (var i = 0; i < 12; i++)
            {
                // The twelve corners of the ball serve as directions, raised a little so that the
                // tuft points upwards.
                var spike = ball[i] * (0.62f + 0.2f * Noise.Chance(seed + arm, i, 67)) + Vector3.UnitY * 0.1f;
                // The slanted axis is parallel to none of the spikes. If it were, the cross
                // product would be zero and Normalize would give no usable direction.
                var across = Vector3.Normalize(Vector3.Cross(spike, new(0.3f, 1, 0.2f))) * 0.13f;
                int a = near.Vertex(end - across, ball[i], Wind(leaf * 0.6f, 0)), b = near.Vertex(end + across, ball[i], Wind(leaf * 0.6f, 0)), c = near.Vertex(end + spike, ball[i], Wind(leaf * 1.15f, 0.2f));
                near.Triangle(a, b, c);
                near.Triangle(b, a, c);
            }
        }
        Cone(far, stem, 0.3f, 0, 2.6f, 3);
        Round(far, leaf, stem, new(0, 3.2f, 0), new(1.4f, 0.7f, 1.4f));
    }

    private static void PricklyPear(MeshBuilder near, MeshBuilder far, int seed)
    {
        var color = Rgba.Hex("6C8A4E") * (0.9f + 0.2f * Noise.Chance(seed, 6, 51));
        (Vector3 Foot, float Turn, float Size)[] pads = [(new(0, 0, 0), 10, 0.5f), (new(0.3f, 0.75f, 0), 50, 0.4f), (new(-0.3f, 0.7f, 0.05f), -35, 0.42f), (new(0.1f, 0, 0.5f), 80, 0.42f), (new(0.1f, 0.65f, 0.75f), 120, 0.34f), (new(-0.5f, 0, -0.3f), -70, 0.44f)];
        foreach (var (foot, turn, size) in pads)
        {
            var flat = new Vector3(MathF.Sin(turn), 0.1f, MathF.Cos(turn)) * 0.07f;
            // Less than a full radius above the foot, so a pad sinks into what carries it: one of
            // size 0.5 has its middle at 0.425 and its rim just below ground.
            var middle = foot + Vector3.UnitY * size * 0.85f;
            // A pad is a very short cylinder, with size as its radius.
            near.Cylinder(middle - flat, middle + flat, size, size, 7, Wind(color, 0));
            near.Cylinder(middle + Vector3.UnitY * size * 0.95f, middle + Vector3.UnitY * (size + 0.12f), 0.07f, 0.04f, 4, Wind(Rgba.Hex("C2476A"), 0));
        }
        Cone(far, color, 0.8f, 0, 1.3f, 4);
    }

    private static void Palm(MeshBuilder near, MeshBuilder far, int seed)
    {
        const int fronds = 11;
        float high = 6.5f + 2 * Noise.Chance(seed, 6, 51);
        Rgba stem = Wind(Rgba.Hex("8A7458"), 0), leaf = Rgba.Hex("5E7F3C") * (0.9f + 0.2f * Noise.Chance(seed, 7, 51));
        // The two pieces of the stem share this bend and the same radius there, 0.17, so they join
        // without a step.
        Vector3 bend = new(0.35f, high * 0.55f, 0), top = new(0.25f, high, 0);
        near.Cylinder(new(0, -0.3f, 0), bend, 0.24f, 0.17f, 6, stem, caps: false);
        near.Cylinder(bend, top, 0.17f, 0.15f, 6, stem, caps: false);
        near.Cylinder(top - Vector3.UnitY * 0.9f, top, 0.2f, 0.36f, 6, Wind(Rgba.Hex("8E7A4A"), 0), caps: false);
        for (var i = 0; i < fronds; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / fronds + Noise.Chance(seed, i, 68) * 0.4f);
            // Fronds are high and low in turn. Their tips end 1.3 below this rise, so even the
            // high ones hang below the top of the stem.
            var rise = i % 2 == 0 ? 0.7f : 0.15f;
            Vector3 out1 = new(sin, 0, cos), side = new Vector3(cos, 0, -sin) * 0.42f;
            Vector3 middle = top + out1 * 1.3f + Vector3.UnitY * rise, tip = top + out1 * 2.5f + Vector3.UnitY * (rise - 1.3f);
            // The edges lie 0.2 below the middle rib, which folds the frond like a roof. The wind
            // share grows from 0.1 at the root to 0.9 at the tip.
            int r = near.Vertex(top, Vector3.UnitY, Wind(leaf * 0.75f, 0.1f)), a = near.Vertex(middle - side - Vector3.UnitY * 0.2f, Vector3.UnitY, Wind(leaf, 0.4f)), m = near.Vertex(middle, Vector3.UnitY, Wind(leaf * 1.2f, 0.4f)),
                b = near.Vertex(middle + side - Vector3.UnitY * 0.2f, Vector3.UnitY, Wind(leaf, 0.4f)), t = near.Vertex(tip, Vector3.UnitY, Wind(leaf * 1.05f, 0.9f));
            // Two triangles on each side of the rib, each added in both windings since fronds are
            // seen from above and below.
            foreach (var (p, q, s) in new[] { (r, a, m), (r, m, b), (a, t, m), (m, t, b) })
            {
                near.Triangle(p, q, s);
                near.Triangle(p, s, q);
            }
        }
        Cone(far, stem, 0.24f, -0.3f, high, 3);
        Round(far, leaf, stem, top - Vector3.UnitY * 0.1f, new(2, 0.6f, 2));
    }

    /// <summary>The wind moves a corner as far as its colour is opaque.</summary>
    private static Rgba Wind(Rgba color, float share) => color with { A = share };

    /// <summary>
    /// Open underneath: callers put the lower rim on the ground or among other parts, and DrawCrown
    /// adds its own underside. Its wind share is zero throughout.
    /// </summary>
    private static void Cone(MeshBuilder far, Rgba color, float radius, float low, float top, int sides = 5)
    {
        int tip = far.Vertex(new(0, top, 0), Vector3.UnitY, Wind(color * 1.05f, 0)), first = 0, last = 0;
        for (var i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            var at = i == sides ? first : far.Vertex(new(sin * radius, low, cos * radius), new(sin, 0.4f, cos), Wind(color * 0.8f, 0));
            if (i == 0) first = at;
            else far.Triangle(last, at, tip);
            last = at;
        }
    }

    /// <summary>A crown from afar: round, light above and dark below, on a stem of three sides.</summary>
    private static void Round(MeshBuilder far, Rgba color, Rgba stem, Vector3 middle, Vector3 size)
    {
        Span<int> at = stackalloc int[12];
        // The same ball as in Blob but without noise. Corner heights run from -0.85 to 0.85, so
        // brightness goes from 0.69 to 1.03.
        for (var i = 0; i < 12; i++) at[i] = far.Vertex(middle + ball[i] * size, ball[i] / size, Wind(color * (0.86f + 0.2f * ball[i].Y), 0));
        for (var i = 0; i < faces.Length; i += 3) far.Triangle(at[faces[i]], at[faces[i + 1]], at[faces[i + 2]]);
        // A crown that comes within half a metre of the ground hides its stem, so none is drawn.
        if (middle.Y - size.Y > 0.5f) Cone(far, stem, 0.2f, -0.3f, middle.Y, 3);
    }

    /// <summary>
    /// Must stay above faces: static fields are set in the order they are written, and Faces reads
    /// this one.
    /// </summary>
    private static readonly Vector3[] ball = Ball();

    /// <summary>Faces of the ball with twenty sides, seen from outside.</summary>
    private static readonly int[] faces = Faces();

    private static Vector3[] Ball()
    {
        // The squares of the two add up to 1, so each corner lies at distance one from the middle
        // and a size given to the ball is its half extent.
        const float a = 0.5257311f, b = 0.8506508f;
        return
        [
            new(-a, b, 0), new(a, b, 0), new(-a, -b, 0), new(a, -b, 0), new(0, -a, b), new(0, a, b),
            new(0, -a, -b), new(0, a, -b), new(b, 0, -a), new(b, 0, a), new(-b, 0, -a), new(-b, 0, a),
        ];
    }

    private static int[] Faces()
    {
        // Three corner numbers for each face, in no fixed direction; the loop below turns them all
        // outwards.
        int[] all =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
        for (var i = 0; i < all.Length; i += 3)
        {
            var (p, q, r) = (ball[all[i]], ball[all[i + 1]], ball[all[i + 2]]);
            // The cross product shows which way a face is wound, and the sum of its corners points
            // outwards. A negative product means the face looks inwards, and swapping two corners
            // turns it over. The first face, 0, 11, 5, gives about 2.3 and stays as it is.
            if (Vector3.Dot(Vector3.Cross(q - p, r - p), p + q + r) < 0) (all[i + 1], all[i + 2]) = (all[i + 2], all[i + 1]);
        }
        return all;
    }
}
