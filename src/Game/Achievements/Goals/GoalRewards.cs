namespace Studio.Game;

/// <summary>
/// Adjusts rewards from sources other than matches, such as goals and daily challenges. Players at the highest level get a gem instead of experience.
/// </summary>
public static class GoalRewards
{
    public static IList<Grant> OfUse(this IEnumerable<Grant> rewards, Player player, DateTime now)
    {
        bool isAtTop = ServiceLocator.LevelManager.IsAtTop(player, now, LevelManager.PlayerLevelConfig);
        return [.. rewards.Select(reward => isAtTop && reward.GrantSubjectId == KnownETs.Xp ? Grant.OfResource(KnownETs.Gems, 1) : reward)];
    }
}
