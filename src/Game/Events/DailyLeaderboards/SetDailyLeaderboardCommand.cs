using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Puts the player on a new board of the day or the week.</summary>
public sealed partial class SetDailyLeaderboardCommand : ISimpleCommand
{
    /// <param name="board">The board.</param>
    /// <param name="cycleIndex">How many were before it.</param>
    /// <param name="estimatedScore">What the player is expected to reach there.</param>
    /// <param name="bots">What the bots have by then that follow the player.</param>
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
