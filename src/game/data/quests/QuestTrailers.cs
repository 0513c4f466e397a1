/*
 * Picks the trailer for a quest by weight from the quest's own list, preferring entries whose
 * trailer the player owns.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Data;

public sealed class QuestTrailersRoot
{
    private static readonly Dice dice = new(Environment.TickCount + 3);
    public QuestTrailerArray[] quest_trailer_array { get; set; } = [];

    /// <summary>Among those that the player owns, else among all; -1 when there is none.</summary>
    public int GetTrailerId(IReadOnlyList<PlayerTrailerInfo> playerTrailers) => GetTrailerId(playerTrailers, sum => dice.Next(0, sum));

    internal int GetTrailerId(IReadOnlyList<PlayerTrailerInfo> playerTrailers, Func<int, int> draw)
    {
        // Runs over the player's trailers, so owning two of a kind enters its entry twice and
        // doubles its weight.
        var owned = playerTrailers.Select(p => Array.Find(quest_trailer_array, t => t.trailer_id == p.TemplateId)).OfType<QuestTrailerArray>().ToArray();
        // The full list is used only when no entry is owned; owned entries that all weigh 0 give
        // -1.
        return Weighted.Draw(owned.Length > 0 ? owned : quest_trailer_array, t => t.weight, draw)?.trailer_id ?? -1;
    }

    public TrailerTemplate? GetTrailerTemplate(IReadOnlyList<PlayerTrailerInfo> playerTrailers) => TrailerTemplates.Instance.GetTrailer(GetTrailerId(playerTrailers));
}

public sealed class QuestTrailerArray
{
    public int weight { get; set; }
    public int trailer_id { get; set; }
}
