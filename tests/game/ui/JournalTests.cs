/*
 * Fills the journal and the lock panels with the packed tables and checks that texts and rewards
 * stay within their room. Both theories run once for each language and put one delivery or one
 * missing condition after another into the same screen. LabelRules.Check reports the labels at
 * fault, and the set of findings is asserted only after the loop, so a single run names them
 * together. The fact measures a row of rewards directly by its corners.
 */
using Haulvane.Content.Screens;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests.Data;

namespace Haulvane.Game.Tests.UI;

public class JournalTests : UITest
{
    [Theory]
    [MemberData(nameof(EveryScreenTests.Languages), MemberType = typeof(EveryScreenTests))]
    public void The_words_of_every_delivery_have_room(string language)
    {
        RealTables.Use(TestScreens.Packed);
        Localization.instance.Init(ModelManager.DeployPath);
        TestTexts.Use(language);
        var screen = JournalScreen.Make(new(), new(), new());
        var journal = screen.GetInChildren<PanelMissionJournal>(true)!;
        var findings = new HashSet<string>();
        foreach (var template in QuestTemplates.Instance.Templates)
        {
            // The check has to follow each Describe at once, because the next template overwrites
            // the texts. Findings that come back for several templates are kept once by the set.
            journal._scroll!.Describe(new(new(), template));
            findings.UnionWith(LabelRules.Check(screen));
        }
        Assert.True(findings.Count == 0, string.Join('\n', findings));
    }

    /// <summary>Beside the journal, and on the map.</summary>
    [Theory]
    [MemberData(nameof(EveryScreenTests.Languages), MemberType = typeof(EveryScreenTests))]
    public void What_a_delivery_lacks_has_room(string language)
    {
        RealTables.Use(TestScreens.Packed);
        Localization.instance.Init(ModelManager.DeployPath);
        TestTexts.Use(language);
        var (panels, sign) = (LockPanels.Make(), MapScreen.Card());
        var screen = Show(panels, sign);
        var locks = LockPanels.Wire(panels);
        var findings = new HashSet<string>();
        foreach (var missing in QuestTemplates.Instance.Templates.SelectMany(quest => ConditionChecker.Check(quest.quest_availability_conditions)))
        {
            // Only the missing condition changes from round to round; the first template serves as
            // the delivery throughout.
            locks.Show(new(new(), QuestTemplates.Instance.Templates[0]), missing);
            sign.Get<UiLabel>("Message").Text = DeliveryLock.Words(missing);
            findings.UnionWith(LabelRules.Check(screen));
        }
        Assert.True(findings.Count == 0, string.Join('\n', findings));
    }

    [Fact]
    public void The_largest_rewards_have_room_in_their_row()
    {
        RealTables.Use(TestScreens.Packed);
        var rewards = JournalScreen.Make(new(), new(), new()).GetInChildren<PanelMissionJournal>(true)!._scroll!._template!._reward!;
        rewards.Set([Reward(new() { item_soft = new() { amount = 1047 } }), Reward(new() { item_player_experience = new() { experience_amount = 108 } }), Reward(new() { item_hard = new() { amount = 2 } })],
            [Reward(new() { item_soft = new() { amount = 263 } })], true);
        UiLayout.Now();
        var ends = rewards.Transform.Children.Where(t => t.Object.Active).Select(t => t.Object.Get<UiRect>()!.WorldCorners()[2].X).ToList();
        // Three rewards and one from the second list make four active children. Without this count
        // a hidden reward would go unnoticed, as the largest right end could still lie inside the
        // row.
        Assert.Equal(4, ends.Count);
        Assert.InRange(ends.Max(), 0, rewards.Get<UiRect>()!.WorldCorners()[2].X);
    }

    private static QuestRewardTemplate Reward(ItemRewards reward) => new() { reward = reward };
}
