/*
 * Describes the glass panels that list stats in the shop and connects them to the components that
 * fill them. The work goes in two steps: Truck or Trailer returns a tree of pieces, and once that
 * tree is built, WireTruck or WireTrailer takes the built panel, finds its parts by name and adds
 * the components. Row and Wire are two halves of one contract, so a child renamed in one must be
 * renamed in the other.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Garage;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Glass panels with a row for each stat.</summary>
internal static class StatPanels
{
    public const float Width = 328, Below = 104;
    private const float RowHeight = 50, Padding = 16;

    /// <summary>
    /// Rows stand from top to bottom in this order. The list also sets the panel's height and the
    /// order of Slots, so those follow when a stat is added or taken away.
    /// </summary>
    private static readonly StatEnum[] ofTrucks =
        [StatEnum.speed_limiter, StatEnum.max_power, StatEnum.max_torque, StatEnum.fuel_consume_rate, StatEnum.max_durability, StatEnum.max_energy, StatEnum.Quest_Soft_Rate_Percent];

    /// <summary>
    /// Seven rows of 50 and 12 to spare make 362: the rows begin at 8 and end at 358, which leaves
    /// 4 below them.
    /// </summary>
    public static float TruckHeight => ofTrucks.Length * RowHeight + 12;

    public static Piece Truck(Place place) => new()
    {
        Name = "Values", Place = place, Plate = "glass",
        Children = [.. ofTrucks.Select((stat, i) => Row(stat.ToString(), Place.Across(8 + i * RowHeight, RowHeight, Padding, Padding), false))],
    };

    public static UITruckCharacteristic WireTruck(SceneObject panel)
    {
        // Each row is found by the same stat.ToString() that named it in Truck. Select is lazy and
        // its body adds a component to the row, so the sequence must be run through only once, as
        // the spread below does.
        var slots = ofTrucks.Select(stat =>
        {
            var slot = Wire(new UITruckCharacteristicSlot { colorUniqueStat = Palette.Amber }, panel.Child(stat.ToString())!);
            slot.stat = stat;
            return slot;
        });
        var all = new UITruckCharacteristic { Slots = [.. slots] };
        panel.Add(all);
        return all;
    }

    /// <summary>What a trailer can carry, now and with its next level.</summary>
    public static Piece Trailer(Place place) => new()
    {
        Name = "Values", Place = place, Plate = "glass",
        Children = [new Text { Name = "Title", Place = Place.Across(12, 36, Padding, Padding), Style = TypeStyle.Name }, Row("Capacity", Place.Across(56, RowHeight, Padding, Padding), true)],
    };

    public static UITrailerCharacteristic WireTrailer(SceneObject panel)
    {
        var row = panel.Child("Capacity")!;
        // "Then" is there only because Trailer asks Row for hasNext; a row made without it has no
        // such child to find.
        var slot = Wire(new UITrailerCharacteristicSlot { textCountNew = row.Child("Numbers")!.Child("Then")!.Get<UiLabel>(), slider = row.Child("Well") }, row);
        slot.stat = StatEnum.Capacity;
        var all = new UITrailerCharacteristic { textName = panel.Child("Title")!.Get<UiLabel>(), Slots = [slot] };
        panel.Add(all);
        return all;
    }

    /// <summary>
    /// With hasNext, an arrow and a second number stand between "Now" and "Change"; without it
    /// those two are neighbours.
    /// </summary>
    private static Piece Row(string name, Place place, bool hasNext)
    {
        Text Number(string part) => new() { Name = part, Place = Place.Sized(0, 24), Style = TypeStyle.Button, Fits = true };
        Piece Bar(string part) => new() { Name = part, Parts = [new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Filled, FillKind = FillKind.Length, TakesHits = false }] };
        return new Piece
        {
            Name = name, Place = place,
            Children =
            [
                new Text { Name = "Name", Place = Place.Across(4, 24, 0, 96), Style = TypeStyle.Body },
                new Row
                {
                    Name = "Numbers", Place = Place.Across(4, 24), Align = TextAlign.Right, Spacing = 6,
                    Children = [Number("Now"), .. hasNext ? [new Icon("next") { Name = "Arrow", Place = Place.Sized(16, 16), Color = Palette.Sand }, Number("Then")] : Array.Empty<Piece>(), new Text { Name = "Change", Place = Place.Sized(0, 24), Style = TypeStyle.Body, Fits = true }],
                },
                new Piece { Name = "Well", Place = Place.Across(32, 8), Parts = [new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Sliced, Color = Palette.Well, TakesHits = false }], Children = [Bar("Higher"), Bar("Lower")] },
            ],
        };
    }

    /// <summary>
    /// Fills the fields that truck and trailer slots share, then adds the slot to its row. The stat
    /// is left to the caller, as are the fields that only trailers have.
    /// </summary>
    private static T Wire<T>(T slot, SceneObject row) where T : CharacteristicSlot
    {
        SceneObject numbers = row.Child("Numbers")!, well = row.Child("Well")!;
        (slot.textName, slot.textCount, slot.textDelta) = (row.Child("Name")!.Get<UiLabel>(), numbers.Child("Now")!.Get<UiLabel>(), numbers.Child("Change")!.Get<UiLabel>());
        (slot.imageBack, slot.imageForward) = (well.Child("Higher")!.Get<UiImage>(), well.Child("Lower")!.Get<UiImage>());
        (slot.colorNormal, slot.colorPositive, slot.colorNegative) = (Palette.Chalk, Palette.Money, Palette.Alarm);
        row.Add(slot);
        return slot;
    }
}
