namespace Studio.Game;

/// <summary>Counts a win for the leaderboard of the week.</summary>
public sealed partial class IncrementWeeklyWinsCommand : IPlayerCommand
{
    public static PlayerCommand Create() => new() { IncrementWeeklyWins = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        var state = player.DailyLeaderboardState ??= new();
        if (containingCommand.CommandTime >= state.WeeklyLeaderboardEndTime?.ToDateTime())
        {
            state.NumWeeklyWins = 0;
        }

        state.NumWeeklyWins++;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
