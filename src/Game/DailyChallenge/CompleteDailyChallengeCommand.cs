namespace Studio.Game;

/// <summary>Marks the day that was started last as completed, and grants the reward for that day of the streak. Each day counts only once.</summary>
public sealed partial class CompleteDailyChallengeCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(int dayIndex) => new() { CompleteDailyChallenge = new() { DayIndex = dayIndex } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.DailyChallengeState is not { } state || DayIndex != state.LastDayIndex || DayIndex == state.LastDayCompletedIndex)
        {
            return PlayerCommandResult.OK();
        }

        state.LastDayCompletedIndex = DayIndex;
        state.Streak++;
        state.BestStreak = Math.Max(state.BestStreak, state.Streak);
        var given = ServiceLocator.Grants.ProcessGrants(
            DailyChallengeManager.GetReward(state.Streak).Grants.OfUse(player, now), player, now, new GrantContext(GrantContextType.DailyChallengeReward));
        return PlayerCommandResult.OK(given);
    }
}
