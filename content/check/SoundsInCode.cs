using Haulvane.Game.Core;

namespace Haulvane.Content;

/// <summary>Sounds of the interface that the program plays by name.</summary>
internal static class SoundsInCode
{
    public static IEnumerable<string> All()
    {
        var player = new AudioSoundsController();
        return typeof(AudioSoundsController).GetFields().Where(field => field.Name.EndsWith("Event", StringComparison.Ordinal)).Select(field => (string)field.GetValue(player)!);
    }
}
