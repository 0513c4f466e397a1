/*
 * Gathers the problems of one tree of scene objects, joining the findings of Labels and Voices
 * with those of three other rule classes. Labels holds each key against the known texts, and
 * Voices holds each event name against the sounds of its bank. Both do their testing only as the
 * result is enumerated, and do it again on a second pass. The sounds of a bank are kept in the
 * instance, so one instance should serve many scenes.
 */
using System.Collections.Concurrent;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Content;

/// <summary>What the components of a scene or a model name by a text: labels their texts, voices their sounds.</summary>
internal sealed class SceneRules(BuiltContent content, IReadOnlySet<string> texts)
{
    /// <summary>
    /// Threads that ask for a new bank at once may each make a Lazy, but only one is stored and
    /// used, so the sounds of a bank are loaded once.
    /// </summary>
    private readonly ConcurrentDictionary<string, Lazy<HashSet<string>>> events = [];

    public IEnumerable<(SceneObject Object, string Problem)> Check(SceneObject root) =>
        Labels(root).Concat(Voices(root)).Concat(WiringRules.Check(root)).Concat(LayerRules.Check(root)).Concat(VehicleRules.Check(root));

    /// <summary>
    /// A label's own key goes before the text of its UiLabel; a 3D label has only its text to be
    /// looked up by.
    /// </summary>
    private IEnumerable<(SceneObject, string)> Labels(SceneObject root) =>
        from label in root.AllInChildren<LocalizationStaticText>(true).Select(label => (label.Object, Key: label.key.Length > 0 ? label.key : label.Get<UiLabel>()?.Text ?? ""))
            .Concat(root.AllInChildren<LocalizationStatic3DText>(true).Select(label => (label.Object, Key: label.Get<TextRenderer>()?.Text ?? "")))
        where !texts.Contains(label.Key)
        select (label.Object, $"there is no text \"{label.Key}\"");

    private IEnumerable<(SceneObject, string)> Voices(SceneObject root)
    {
        var named = root.AllInChildren<AudioTruckSound>(true).SelectMany(truck => new[]
        {
            truck._TruckEvent, truck._HornEvent, truck._ReverseBeepEvent, truck._AirEvent, truck._BrokeEvent, truck._CrashEvent, truck._SquekOnEvent, truck._SquekOffEvent, truck._TireScreamEvent,
        }.Select(name => (truck.Object, Bank: truck._bank, Name: name))).Concat(root.AllInChildren<AudioAutobotSound>(true).SelectMany(car => new[] { car._AutobotEngine, car._AutobotHorn }.Select(name => (car.Object, Bank: "Traffic", Name: name))))
            .Concat(root.AllInChildren<AudioEnvironment>(true).Select(place => (place.Object, Bank: place.SoundBank, Name: place.EnvironmentEvent)));
        // A name with exactly one slash overrides the bank of its component: "Traffic/Horn" is
        // sought as Horn in Traffic. With no slash, or with two, the whole name is sought in the
        // component's bank.
        foreach (var (o, bank, name) in named)
        {
            // Some events name their bank themselves.
            var (place, sound) = name.Split('/') is [var b, var s] ? (b, s) : (bank, name);
            if (!EventsOf(place).Contains(sound)) yield return (o, $"there is no sound \"{place}/{sound}\"");
        }
    }

    private HashSet<string> EventsOf(string bank) => events.GetOrAdd(bank, name => new(() => content.SoundsOf(name))).Value;
}
