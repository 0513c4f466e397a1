/*
 * Maps the name of a plate to a function that builds its stack of sprite layers. Nothing is drawn
 * here: a layer only names a shape from Skin and says how to colour, inset, place or stripe it.
 * Layers are listed from the bottom up, so shadows and lips come first and edges, frames and
 * lights last. Margins run left, top, right, bottom, and negative ones reach beyond the rectangle.
 * Raised buttons show a lip under their face, while their pressed forms drop the lip and move the
 * face down.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Content;

/// <summary>Whole surfaces and buttons, composed of shapes: what a plate looks like stands here and nowhere else.</summary>
internal static class Plates
{
    /// <summary>
    /// Lip is the height that a raised face leaves free below it, and Sunk is how far a pressed
    /// face moves down. Sunk must not exceed Lip, or the pressed face would get a negative bottom
    /// margin and stick out below.
    /// </summary>
    private const float Lip = 4, Sunk = 3;
    private static readonly Rgba darkLip = Rgba.Hex("#14100D"), blackLip = Rgba.Hex("#0D0907"), wellEdge = Rgba.Hex("#4D4239"), light = Rgba.White.Fade(0.28f);

    /// <summary>
    /// The values are functions, so every call builds new layers and the shapes are asked for only
    /// then. Entries are set through the indexer: a name written twice raises no error, and the
    /// later entry replaces the earlier one.
    /// </summary>
    public static readonly Dictionary<string, Func<SpriteLayer[]>> All = new()
    {
        ["window"] = () => [Shadow(), Fill(18, Palette.Panel), Edge(18)],
        ["popup"] = () => [Shadow(), Fill(14, Palette.Panel), Livery([25, 13, 6], 10, -22), Edge(14)],
        ["head"] = () => [Shape("top-18", new Grade(Rgba.Black.Fade(0.32f), Rgba.Black.Fade(0.32f))), RewardLivery(false), RewardLivery(true), Plain(Palette.Orange, 3, 1), Shape("edge-18", Palette.Chalk.Fade(0.05f))],
        ["glass"] = () => [Fill(14, Palette.Glass.Fade(0.88f)), Edge(14)],
        ["glass-strong"] = () => [Fill(14, Palette.Glass.Fade(0.96f)), Edge(14)],
        ["glass-pressed"] = () => [Fill(14, Palette.Lit)],
        ["status"] = () => [Shape("bottom-14", Palette.Glass.Fade(0.96f)), new() { Upper = Palette.Chalk.Fade(0.14f), Size = new(0, 1), Hang = new(0, 0) }],
        ["map-frame"] = () => [Shape("top-14", Palette.Glass.Lower)],
        ["map-frame-closed"] = () => [Fill(14, Palette.Glass.Lower)],
        ["pedal"] = () => [Fill(14, Palette.Glass.Fade(0.75f)), Inner(Palette.Card)],
        ["pedal-pressed"] = () => [Fill(14, Palette.Glass.Fade(0.75f)), Inner(Palette.Lit)],
        ["key-line"] = () => [new() { Upper = Palette.Chalk.Fade(0.14f), Size = new(1, 0), Margins = new(0, 18, 0, 18) }],
        ["toast"] = () => [Fill(10, Palette.Glass.Fade(0.88f)), Edge(10)],
        ["top-bar"] = () => [new() { Picture = null, Upper = Rgba.Black.Fade(0.3f), Lower = Rgba.Black.Fade(0), Size = new(0, 20), Hang = new(0, 1), Margins = new(0, 0, 0, -20) }, Plain(new("#2C241F", "#1B1612")), Plain(Rgba.Hex("#0E0A08"), 2, 1)],

        ["card"] = () => [Fill(14, Palette.Card), Edge(14)],
        ["card-marked"] = () => [Fill(14, Palette.Card), Shape("frame-14", Palette.Signal)],
        ["card-dark"] = () => [Fill(14, darkLip), Edge(14)],
        ["card-today"] = () => [Fill(14, Palette.Paint), Shape("frame-14", Rgba.Hex("#FFE2A8"))],
        ["card-best"] = () => [Fill(14, new Grade("#5A4630", "#32271E")), BestLivery(), Shape("frame-14", Palette.Amber)],
        ["slot"] = () => [Fill(12, Palette.Slot), Edge(12)],
        ["slot-chosen"] = () => [Fill(12, Palette.SlotChosen), Shape("frame-12", Palette.Orange)],
        ["slot-premium"] = () => [Fill(12, new Grade("#4A3B1C", "#2A2117")), Edge(12, 0.3f)],
        ["slot-unfinished"] = () => [Fill(12, new Grade("#241E1A", "#1A1512")), Edge(12)],
        ["inset"] = () => [Fill(12, Rgba.Hex("#0D0907").Fade(0.62f)), Edge(12, 0.1f)],

        ["button-main"] = () => Rocker(Palette.Paint, Rgba.Hex("#A9470B")),
        ["button-main-pressed"] = () => Pressed(Palette.PaintPressed),
        ["button-hero"] = () => Hero(Palette.Paint, Rgba.Hex("#A9470B")),
        ["button-plain"] = () => Rocker(Palette.Key, darkLip),
        ["button-go"] = () => Rocker(Palette.Go, Rgba.Hex("#0F4525")),
        ["button-advert"] = () => Rocker(Palette.Advert, Rgba.Hex("#173F61")),
        ["button-pressed"] = () => Pressed(Palette.Lit),
        ["button-blocked"] = () => Rocker(Palette.Blocked, darkLip),

        ["price-money"] = () => Price(Palette.PriceMoney, Palette.Money),
        ["price-money-pressed"] = () => PricePressed(Palette.PriceMoney, Rgba.Hex("#4DF9B3")),
        ["price-gold"] = () => Price(Palette.PriceGold, Palette.Gold),
        ["price-gold-pressed"] = () => PricePressed(Palette.PriceGold, Rgba.Hex("#FFDB4A")),
        ["price-free"] = () => Price(Palette.Key, Palette.Sand),
        ["price-free-pressed"] = () => PricePressed(Palette.Key, Palette.Chalk),

        ["tabs"] = () => [Fill(12, Rgba.Hex("#0D0907").Fade(0.72f)), Edge(12, 0.1f)],
        ["tab-current"] = () => [Fill(10, Palette.Lit)],
        ["count"] = () => [Fill(6, Palette.Lit)],
        ["gear"] = () => [Fill(6, Palette.Well.Fade(0.8f))],
        ["gear-current"] = () => [Fill(6, Palette.Lit)],
        ["shop-tab"] = () => [Shape("top-10", Rgba.Hex("#0D0907").Fade(0.38f))],
        ["shop-tab-current"] = () => [Shape("top-10", new Grade("#4B3C2A", "#3C3023")), Plain(Rgba.Hex("#F5CC1A"), 4, 1)],
        ["option"] = () => [Below(blackLip), Fill(10, new Grade("#42372F", "#332A24"), 0, Lip), Edge(10, 0.13f, Lip), Lamp(Palette.Ink)],
        ["option-chosen"] = () => [Fill(10, blackLip), Fill(10, Palette.Option, 2), new() { Picture = Skin.Shape("frame-10"), Upper = Palette.Orange, Margins = new(0, 2, 0, 0) }, LampGlow(), Lamp(Rgba.Hex("#FFE2A8"))],

        ["well-8"] = () => Well(8),
        ["well-5"] = () => Well(5),
        ["well-10"] = () => [Fill(10, Palette.Well), Shape("edge-10", wellEdge)],
        ["field-mark"] = () => [Shape("frame-10", Palette.Orange)],
        ["list"] = () => [Shadow(), Fill(12, Palette.Panel), Edge(12, 0.2f)],
        ["cell-large"] = () => Well(6),
        ["knob"] = () => [Fill(8, Rgba.Hex("#8D7F6C")), Fill(8, Palette.Lit, 0, 3), Groove(-6), Groove(0), Groove(6)],
        ["hatch"] = () => [Fill(10, Palette.Paint), Hatch()],
        ["hazard"] = () => [new() { Upper = Palette.Amber }, new() { Stripes = new() { Widths = [14], Colors = [Palette.Ink], Gap = 14, Slant = 0.5f, Repeats = true } }],

        ["lamp"] = () => [Glow(14, 0.32f), Fill(7, new Grade("#FFD97A", "#FFBD2E"))],
        ["lamp-off"] = () => [Fill(7, Palette.Well), Shape("edge-7", Rgba.Hex("#5C5045"))],
        ["glow"] = () => [Glow(32, 1)],
        ["level"] = () => [Fill(10, Palette.Lit), new() { Picture = Skin.Shape("frame-7"), Upper = Palette.Ink, Margins = new(3) }],
        ["plate"] = () => [Shape("fill-6", Palette.Ink), Shape("edge-6", Palette.Chalk.Fade(0.35f))],
        ["badge"] = () => [new() { Picture = Skin.Shape("disc"), Upper = Palette.Panel.Upper }, new() { Picture = Skin.Shape("disc"), Upper = Palette.Red, Margins = new(2) }],
        ["world-close"] = () => [.. Rocker(Palette.Key, darkLip), new() { Picture = Skin.Icon("close"), Upper = Palette.Chalk, Size = new(34), Margins = new(0, 0, 0, 4) }],
        ["sign"] = () => Sign(Palette.Chalk),
        ["sign-own"] = () => Sign(Palette.Orange),
        ["sign-locked"] = () => Sign(Rgba.Hex("#8C8177")),
    };

    /// <summary>
    /// Takes the full name of the shape and covers the whole rectangle, without margins. A single
    /// Rgba may be passed too, as it converts to a Grade.
    /// </summary>
    private static SpriteLayer Shape(string name, Grade colors) => new() { Picture = Skin.Shape(name), Upper = colors.Upper, Lower = colors.Lower };

    /// <summary>
    /// The radius becomes part of the shape's name, so a new radius needs a "fill-" shape of that
    /// number in Skin. The margins let the layer beneath show: in "knob" a bottom of 3 leaves a
    /// brown strip under the lighter face.
    /// </summary>
    private static SpriteLayer Fill(int radius, Grade colors, float top = 0, float bottom = 0) =>
        new() { Picture = Skin.Shape("fill-" + radius), Upper = colors.Upper, Lower = colors.Lower, Margins = new Vector4(0, top, 0, bottom) };

    /// <summary>The thin line of light along every dark surface.</summary>
    private static SpriteLayer Edge(int radius, float strength = 0.12f, float bottom = 0) =>
        new() { Picture = Skin.Shape("edge-" + radius), Upper = Palette.Chalk.Fade(strength), Margins = new Vector4(0, 0, 0, bottom) };

    /// <summary>
    /// A smaller plate set 7 units inside the pedal on all sides. Pressing a pedal changes only the
    /// colours of this layer; the glass around it stays the same.
    /// </summary>
    private static SpriteLayer Inner(Grade colors) => new() { Picture = Skin.Shape("fill-10"), Upper = colors.Upper, Lower = colors.Lower, Margins = new(7) };

    /// <summary>A band across, as high as said, or everything.</summary>
    private static SpriteLayer Plain(Grade colors, float height = 0, float hang = 0) => new() { Upper = colors.Upper, Lower = colors.Lower, Size = new(0, height), Hang = new(0, hang) };

    /// <summary>
    /// Reaches 28 units out at the sides, 18 above and 38 below, which puts its middle 10 units
    /// lower than the plate's. It has to be the first layer, so that the panel covers it.
    /// </summary>
    private static SpriteLayer Shadow() => new() { Picture = Skin.Shape("shadow"), Upper = Rgba.Black.Fade(0.6f), Margins = new Vector4(-28, -18, -28, -38), IsHollow = true };

    /// <summary>
    /// Spreads the same reach on all four sides: around a lamp of 14 by 14, a reach of 14 gives a
    /// glow of 42 by 42.
    /// </summary>
    private static SpriteLayer Glow(float reach, float strength) => new() { Picture = Skin.Shape("glow"), Upper = Palette.Amber.Fade(strength), Margins = new Vector4(-reach) };

    /// <summary>
    /// Fill and edge take the same radius, so that the line follows the corners of the fill.
    /// </summary>
    private static SpriteLayer[] Well(int radius) => [Shape("fill-" + radius, Palette.Well), Shape("edge-" + radius, wellEdge)];

    /// <summary>Only what the face leaves free: its upper part would be hidden.</summary>
    private static SpriteLayer Below(Rgba lip) => new() { Picture = Skin.Shape("fill-10"), Upper = lip, Size = new(0, 24), Hang = new(0.5f, 1) };

    /// <summary>A dark lip below, a face above, a thin light on the face's upper edge.</summary>
    private static SpriteLayer[] Rocker(Grade face, Rgba lip) => [Below(lip), Fill(10, face, 0, Lip), Light(0, Lip)];

    /// <summary>
    /// The margins 3 above and 1 below add up to Lip, so the face keeps its height and only moves.
    /// On a button 60 high the raised face spans 0 to 56 and the pressed one 3 to 59. No lip is
    /// drawn, as the face has sunk into its place.
    /// </summary>
    private static SpriteLayer[] Pressed(Grade face) => [Fill(10, face, Sunk, Lip - Sunk), Light(Sunk, Lip - Sunk)];

    /// <summary>
    /// Must get the same margins as the face beneath it, or the line of light would leave the
    /// face's upper edge.
    /// </summary>
    private static SpriteLayer Light(float top, float bottom) => new() { Picture = Skin.Shape("light-10"), Upper = light, Margins = new Vector4(0, top, 0, bottom) };

    /// <summary>
    /// A Rocker with stripes at both ends of its face. They are a layer of their own, between the
    /// face and its light.
    /// </summary>
    private static SpriteLayer[] Hero(Grade face, Rgba lip)
    {
        // The bottom margin keeps the stripes off the lip, and the fill shape cuts them to the
        // face's round corners. The three widths and the two gaps between them take 24 + 7 + 16 +
        // 7 + 6.5 = 60.5 units.
        SpriteLayer Bars(bool right, float start) => new()
        {
            Picture = Skin.Shape("fill-10"), Margins = new Vector4(0, 0, 0, Lip),
            Stripes = new() { Widths = [24, 16, 6.5f], Colors = [Rgba.Hex("#D9530C"), Rgba.Hex("#E0610F"), Rgba.Hex("#E56E1A")], Gap = 7, Start = start, FromRight = right },
        };
        // The light comes last, so that the stripes do not cover it. The two groups start at
        // different distances, 18 from the left and 7 from the right, so they are not mirror
        // images.
        return [Below(lip), Fill(10, face, 0, Lip), Bars(false, 18), Bars(true, 7), Light(0, Lip)];
    }

    /// <summary>
    /// Built like a Rocker, but with a frame in the legend's colour in place of the light, and with
    /// the same black lip for every price.
    /// </summary>
    private static SpriteLayer[] Price(Grade face, Rgba legend) => [Below(blackLip), Fill(10, face, 0, Lip), Frame(legend, 0, Lip)];

    /// <summary>
    /// Face and frame sink together by the same margins as in Pressed. The entries in All keep the
    /// face's colours and pass another legend colour, so the press shows in the movement and the
    /// frame.
    /// </summary>
    private static SpriteLayer[] PricePressed(Grade face, Rgba legend) => [Fill(10, face, Sunk, Lip - Sunk), Frame(legend, Sunk, Lip - Sunk)];

    /// <summary>
    /// Unlike a frame made with Shape, this one has margins, so it can follow a face that stands
    /// above its lip or has sunk.
    /// </summary>
    private static SpriteLayer Frame(Rgba color, float top, float bottom) => new() { Picture = Skin.Shape("frame-10"), Upper = color, Margins = new Vector4(0, top, 0, bottom) };

    /// <summary>
    /// A strip 28 wide and 5 high, hung from the middle of the upper edge and pushed down by 7, so
    /// it spans 7 to 12.
    /// </summary>
    private static SpriteLayer Lamp(Rgba color) => new() { Picture = Skin.Shape("fill-5"), Upper = color, Size = new(28, 5), Hang = new(0.5f, 0), Margins = new(0, 7, 0, 0) };

    /// <summary>
    /// Shares its middle with Lamp: it spans -1 to 20 and the lamp 7 to 12, both centred on 9.5.
    /// The glow thus stands out 8 units on every side, and whoever moves or resizes one must adjust
    /// the other. It is listed before the lamp, which lies on top.
    /// </summary>
    private static SpriteLayer LampGlow() => new() { Picture = Skin.Shape("glow"), Upper = Palette.Amber.Fade(0.45f), Size = new(44, 21), Hang = new(0.5f, 0), Margins = new(0, -1, 0, 0) };

    /// <summary>
    /// Left and right margins are opposite, so the line moves sideways by that amount while the
    /// space it is placed in keeps its width. The knob has three, at -6, 0 and 6.
    /// </summary>
    private static SpriteLayer Groove(float aside) => new() { Upper = Palette.Ink.Fade(0.45f), Size = new(2, 21), Margins = new(aside, 0, -aside, 2) };

    /// <summary>
    /// Stripe and gap are both 22, so the pattern repeats every 44 units and half of the fill
    /// beneath stays visible. The shape must have the radius of that fill, or the stripes would not
    /// fit its corners.
    /// </summary>
    private static SpriteLayer Hatch() => new()
    {
        Picture = Skin.Shape("fill-10"),
        Stripes = new() { Widths = [22], Colors = [Rgba.Hex("#D9530C")], Gap = 22, Slant = 0.5f, Repeats = true, Start = 8 },
    };

    /// <summary>
    /// Widths needs three values, one for each colour. The popup passes a start of -22, so its
    /// first stripe begins outside the left edge.
    /// </summary>
    private static SpriteLayer Livery(float[] widths, float gap, float start) => new()
    {
        Picture = Skin.Shape("fill-14"), Until = 56,
        Stripes = new() { Widths = widths, Colors = [Palette.Orange, Palette.LiveryRed, Palette.Chalk], Gap = gap, Start = start },
    };

    /// <summary>
    /// The margin of 2 equals the line width of the frame in "card-best", so the stripes end where
    /// the frame begins.
    /// </summary>
    private static SpriteLayer BestLivery() => new()
    {
        Picture = Skin.Shape("fill-14"), Margins = new(2),
        Stripes = new() { Widths = [62, 38, 16], Colors = [Palette.Orange, Palette.LiveryRed, Palette.Chalk], Gap = 16, Start = -30 },
    };

    /// <summary>
    /// The bottom margin of 3 leaves room for the orange band of that height in "head". That plate
    /// uses this layer twice, once from each side, and the shape rounds the stripes off at the
    /// upper corners only.
    /// </summary>
    private static SpriteLayer RewardLivery(bool right) => new()
    {
        Picture = Skin.Shape("top-18"), Margins = new(0, 0, 0, 3),
        Stripes = new() { Widths = [48, 23.5f, 11], Colors = [Palette.Orange, Palette.LiveryRed, Palette.Chalk], Gap = 11, Start = -14, FromRight = right },
    };

    /// <summary>For a rectangle of 44 with 8 more below: the tail's tip is the place.</summary>
    private static SpriteLayer[] Sign(Rgba color) =>
    [
        new() { Picture = Skin.Shape("tail"), Upper = Palette.Ink, Size = new(20, 12), Hang = new(0.5f, 1) },
        Fill(10, Palette.Ink, 0, 8),
        new() { Picture = Skin.Shape("fill-7"), Upper = color, Margins = new(3, 3, 3, 11) },
    ];
}
