namespace Studio.Game;

/// <summary>Counts the day that was started last as completed, and gives what that day of the streak brings. Each day counts once.</summary>
public sealed partial class CompleteDailyChallengeCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(int dayIndex) => new() { CompleteDailyChallenge = new() { DayIndex = dayIndex } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (player.DailyChallengeState is not { } state || DayIndex != state.LastDayIndex || DayIndex == state.LastDayCompletedIndex)
        {
            return Task.FromResult(PlayerCommandResult.OK());
        }

        state.LastDayCompletedIndex = DayIndex;
        state.Streak++;
        state.BestStreak = Math.Max(state.BestStreak, state.Streak);
        var given = ServiceLocator.Grants.ProcessGrants(
            DailyChallengeManager.GetReward(state.Streak).Grants, player, containingCommand.CommandTime, new GrantContext(GrantContextType.DailyChallengeReward));
        return Task.FromResult(PlayerCommandResult.OK(given));
    }
}
