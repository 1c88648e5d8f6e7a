namespace Studio.Game;

/// <summary>What is won besides matches, as by goals and daily challenges: who has reached the last level gets a gem in place of experience.</summary>
public static class GoalRewards
{
    public static IList<Grant> OfUse(this IEnumerable<Grant> rewards, Player player, DateTime now)
    {
        bool isAtTop = ServiceLocator.LevelManager.IsAtTop(player, now, LevelManager.PlayerLevelConfig);
        return [.. rewards.Select(reward => isAtTop && reward.GrantSubjectId == KnownETs.Xp ? Grant.OfResource(KnownETs.Gems, 1) : reward)];
    }
}
