/*
 * Builds the quest wording shown on screens: title, description, point names and the sentence that
 * says what to do now. Texts come from Localization, mostly by keys in the quest's rows, and
 * ReplaceKeywords puts the values of KeywordValues in place of their %...% marks. The values are
 * gathered anew at each call, so they follow the truck, cargo and finish points of that moment.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

/// <summary>What the screens say of it.</summary>
public sealed partial class QuestState
{
    /// <summary>
    /// Nothing stands in for missing cargo, and GetQuestStartText searches the finished sentence
    /// for it; the two uses must stay the same word.
    /// </summary>
    private const string ValueColor = "#E99107FF", Nothing = "null";

    /// <summary>Random quests are called after what they carry.</summary>
    public string GetQuestTitle() => Localization.GetText(IsRandom && CargoTemplate != null ? CargoTemplate.title : Template.title);

    /// <summary>
    /// A null list and an empty one both fail the pattern and give the fixed fallback text.
    /// </summary>
    public string GetQuestDescription() =>
        Template.quest_descriptions is [var first, ..] ? ReplaceKeywords(Localization.GetText(first.quest_description), false) : "null quest_description";

    public int GetQuestStarNpcId() => Template.quest_descriptions is [var first, ..] ? first.start_npc_id : 0;

    public string GetStartPointLocalizationName() => GetStartPoint()?.GetLocalizationName() ?? "";
    public string GetFinishPointLocalizationName() => FinishPoints.FirstOrDefault()?.GetLocalizationName() ?? "";

    /// <summary>What to do now, in one sentence.</summary>
    public string GetQuestStartText()
    {
        var type = QuestTypeTemplates.Instance.GetQuestType(Template.type);
        if (Status is QuestStatusEnum.Visible or QuestStatusEnum.Available or QuestStatusEnum.Routing) return ReplaceKeywords(Localization.GetText(type.quest_route_text), true);
        var text = ReplaceKeywords(Localization.GetText(type.quest_started_text), true);
        // Without cargo, "Bring %cargotype%" ends up containing "null", so the simple text is used
        // instead.
        return text.Contains(Nothing, StringComparison.Ordinal) ? ReplaceKeywords(Localization.GetText(type.quest_started_text_simple), true) : text;
    }

    /// <param name="useRichText">Values stand out in colour.</param>
    public string ReplaceKeywords(string text, bool useRichText)
    {
        // Pairs are applied in order, so a keyword inside an inserted value is replaced only if
        // its pair comes later.
        foreach (var (keyword, value) in KeywordValues()) text = text.Replace(keyword, useRichText ? $"<color={ValueColor}>{value}</color>" : value, StringComparison.Ordinal);
        return text;
    }

    private (string, string)[] KeywordValues()
    {
        var truck = PlayerTrucksList.GetActiveTruck()?.Template;
        return
        [
            ("%username%", UiLabel.Escape(Profile.Name.Value)),
            ("%truck_id%", truck?.GetFullName() ?? ""),
            ("%waypoint_id%", GetFinishPointLocalizationName()),
            ("%start_waypoint_id%", GetStartPointLocalizationName()),
            ("%cargotype%", CargoTemplate == null ? Nothing : Localization.GetText(CargoTemplate.title)),
            ("%quest_title%", GetQuestTitle()),
            ("%start_npc%", GetQuestStarNpcId() is var npc and not 0 ? Localization.GetText(NpcTemplates.Instance.GetNPC(npc)?.name) : ""),
        ];
    }
}
