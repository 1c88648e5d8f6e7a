/*
 * Adds one win to the player's weekly count, creating the leaderboard state on first use.
 */
namespace Studio.Game;

/// <summary>Counts a win for the weekly leaderboard.</summary>
public sealed partial class IncrementWeeklyWinsCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { IncrementWeeklyWins = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var state = player.DailyLeaderboardState ??= new();
        // Without an end time the comparison is false, and the count continues.
        if (now >= state.WeeklyLeaderboardEndTime?.ToDateTime())
        {
            state.NumWeeklyWins = 0;
        }

        state.NumWeeklyWins++;
        return PlayerCommandResult.OK();
    }
}
