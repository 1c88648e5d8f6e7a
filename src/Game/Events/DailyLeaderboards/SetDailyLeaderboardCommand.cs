using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Adds the player to a new daily or weekly leaderboard.</summary>
public sealed partial class SetDailyLeaderboardCommand : ISimpleCommand
{
    /// <param name="board">The new leaderboard.</param>
    /// <param name="cycleIndex">The number of leaderboards before it.</param>
    /// <param name="estimatedScore">The score that the player is expected to reach.</param>
    /// <param name="bots">The bots that follow the player, with the scores that they have when the player reaches the estimate.</param>
    public static PlayerCommand Create(DailyBoard board, int cycleIndex, int estimatedScore, IReadOnlyDictionary<long, int> bots)
    {
        var command = new SetDailyLeaderboardCommand
        {
            EventId = board.Event.UniqueId,
            EventEndTime = Timestamp.FromDateTime(board.Event.EndsOn),
            Index = cycleIndex,
            IsWeekly = board.IsWeekly,
            EstimatedPlayerScore = estimatedScore,
        };
        command.BotIdToTargetMaxScore.Add(bots.ToDictionary());
        return new() { SetDailyLeaderboard = command };
    }

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var state = player.DailyLeaderboardState ??= new();
        if (IsWeekly)
        {
            (state.WeeklyLeaderboardEndTime, state.WeeklyLeaderboardCycleIndex, state.NumWeeklyWins) = (EventEndTime, Index, 0);
        }
        else
        {
            (state.DailyLeaderboardEndTime, state.DailyLeaderboardCycleIndex) = (EventEndTime, Index);
        }

        state.GetBoards(IsWeekly)[EventId] = new() { EventId = EventId, EstimatedPlayerScore = EstimatedPlayerScore, BotIdToTargetMaxScore = { BotIdToTargetMaxScore } };
        return PlayerCommandResult.OK();
    }
}
