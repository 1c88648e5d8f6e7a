namespace Studio.Game;

/// <summary>Achievements and their groups pay resources: nothing else has room on their cards, or can be told after midnight.</summary>
public sealed class AchievementRewards : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        from reward in FindRewards(template.Components)
        where reward.Grant.GrantType != GrantType.ResourceGrant
        select Problem(content, template, "The reward is no resource", ["components", .. reward.Path]);

    private static IEnumerable<(Grant Grant, object[] Path)> FindRewards(ComponentSet components)
    {
        var tiers = components.Achievement?.Tiers ?? [];
        for (int tier = 0; tier < tiers.Count; tier++)
        {
            for (int goal = 0; goal < tiers[tier].Goals.Count; goal++)
            {
                var rewards = tiers[tier].Goals[goal].Rewards;
                for (int i = 0; i < rewards.Count; i++)
                {
                    yield return (rewards[i], ["achievement", "tiers", tier, "goals", goal, "rewards", i]);
                }
            }
        }

        var forAll = components.AchievementGroup?.GroupCompleteRewards ?? [];
        for (int i = 0; i < forAll.Count; i++)
        {
            yield return (forAll[i], ["achievement_group", "group_complete_rewards", i]);
        }
    }
}
