/*
 * Lists the sound banks as content items under "Sounds/", handing each item a method that makes
 * its bank instead of a finished bank.
 */
namespace Haulvane.Content;

/// <summary>All sound banks, loaded by their names.</summary>
public static class SoundItems
{
    /// <summary>
    /// Each reading of the property builds the items anew.
    /// </summary>
    public static IEnumerable<ContentItem> All =>
    [
        Bank("UI", InterfaceSounds.Make),
        Bank("TruckEurope", TruckSounds.Europe),
        Bank("TruckAmerica", TruckSounds.America),
        Bank("Traffic", TrafficSounds.Make),
        Bank("Weather", WeatherSounds.Make),
        Bank("Garage", GarageMusic.Make),
        .. AmbienceSounds.All.Select(a => Bank(a.Bank, () => AmbienceSounds.Bank(a.Bank, a.Make))),
    ];

    private static ContentItem Bank(string name, Func<object> make) => new("Sounds/" + name, make, "sounds") { IsResource = true };
}
