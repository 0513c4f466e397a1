/*
 * Turns experience into a level and into the numbers behind a progress bar. Rows are sorted by
 * level after each reload, and the search for the reached level relies on experience rising in
 * that same order. GetLevelProgress returns a PlayerLevelProgress, which computes the bar's fill
 * and its text.
 */
namespace Haulvane.Game.Data;

public sealed class PlayerLevelTemplates() : TemplateHolder<PlayerLevelTemplate>("player_levels")
{
    private static readonly Table<PlayerLevelTemplates> table = new(() => new());
    public static PlayerLevelTemplates Instance => table.Get();

    public PlayerLevelTemplate? MaxLevel { get; private set; }

    public PlayerLevelTemplate? GetLevel(int level) => Array.Find(Templates, t => t.level == level);

    /// <summary>The highest level that an experience has reached.</summary>
    public PlayerLevelTemplate? GetLevelOnExperience(int experience) => Array.FindLast(Templates, t => t.experience <= experience);

    /// <summary>The bar runs from the start of the level to that of the next; at the top it shows the last one full.</summary>
    public PlayerLevelProgress GetLevelProgress(int experience)
    {
        var now = GetLevelOnExperience(experience) ?? throw new TableException(deployFileName, $"no level begins at or below {experience} experience");
        // Looks for the very next number, so a gap in the levels is treated like the top.
        var next = GetLevel(now.level + 1);
        // If level 3 starts at 300 and level 4 at 500, 400 experience gives a bar from 300 to 500,
        // half full. At a top level that starts at 500, the bar runs from 300 to 500 and stays
        // full.
        return next != null
            ? new() { level = now.level, experience = experience, min = now.experience, max = next.experience }
            : new() { level = now.level, experience = experience, min = GetLevel(now.level - 1)?.experience ?? 0, max = now.experience };
    }

    protected override void AfterReload()
    {
        Templates = [.. Templates.OrderBy(t => t.level)];
        // An empty table leaves MaxLevel as it was.
        if (Templates.Length > 0 && Templates[^1].level > 0) MaxLevel = Array.Find(Templates, t => t.level == Templates[^1].level);
    }
}

public sealed class PlayerLevelTemplate
{
    public int level;
    public int experience;
    public Price? garage_teleport_price;
    public PlayerLevelRewardTemplate[] player_level_rewards = [];
}

public sealed class PlayerLevelRewardTemplate : RewardRoot
{
    /// <summary>An extra one, claimed by watching an advert.</summary>
    public bool is_ads_reward;
}

public sealed class PlayerLevelProgress
{
    public int level, experience, min, max;

    public float GetClamped01() => GetClamped01(experience);

    /// <summary>For animated bars.</summary>
    public float GetClamped01(float shown) => max == min ? shown >= min ? 1 : 0 : Math.Clamp((shown - min) / (max - min), 0, 1);

    public string GetString() => $"{experience - min}/{max - min}";
    /// <summary>
    /// The cast drops the fraction: shown 399.9 with min 300 and max 500 reads "99/200".
    /// </summary>
    public string GetString(float shown) => $"{(int)(shown - min)}/{max - min}";
}
