using Google.Protobuf.Collections;

namespace Studio.Game;

// The boards of the day and those of the week are kept in the same way.
public sealed partial class DailyLeaderboardState
{
    private const int SettledBoardsKept = 20;

    /// <summary>The boards that the player was put on and that have not been settled, by their events.</summary>
    public MapField<long, DailyLeaderboardEventState> GetBoards(bool isWeekly) => isWeekly ? WeeklyLeaderboardEventStates : DailyLeaderboardEventStates;

    /// <summary>The player needs no seat on this board, or has one. A clock that was set back brings no settled board again.</summary>
    public bool HasSeat(DailyBoard board) => SettledBoards.Contains(board.Event.UniqueId)
        || (GetBoards(board.IsWeekly).ContainsKey(board.Event.UniqueId) && board.Event.EndsOn <= GetEnd(board.IsWeekly));

    /// <summary>Takes a board off the record for good; false when it is not there.</summary>
    public bool Settle(long eventId, bool isWeekly)
    {
        if (!GetBoards(isWeekly).Remove(eventId))
        {
            return false;
        }

        SettledBoards.Add(eventId);
        while (SettledBoards.Count > SettledBoardsKept)
        {
            SettledBoards.RemoveAt(0);
        }

        return true;
    }

    /// <summary>When the last of them ends; null before the first.</summary>
    public DateTime? GetEnd(bool isWeekly) => (isWeekly ? WeeklyLeaderboardEndTime : DailyLeaderboardEndTime)?.ToDateTime();

    /// <summary>How many were before the one that is on: its kind follows from it.</summary>
    public int GetCycleIndex(bool isWeekly, DateTime now)
    {
        int index = isWeekly ? WeeklyLeaderboardCycleIndex : DailyLeaderboardCycleIndex;
        return GetEnd(isWeekly) is not { } end ? 0 : Math.Max(now < end ? index : index + 1, 0);
    }

    /// <summary>The matches that the player has won on the board of this week.</summary>
    public int GetWeeklyWins(DateTime now) => now < GetEnd(isWeekly: true) ? NumWeeklyWins : 0;
}
