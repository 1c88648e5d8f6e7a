using Google.Protobuf.Collections;

namespace Studio.Game;

// Common access to the state of the daily and the weekly leaderboards.
public sealed partial class DailyLeaderboardState
{
    private const int SettledBoardsKept = 20;

    /// <summary>Returns the leaderboards that the player was added to and that aren't settled yet, by event id.</summary>
    public MapField<long, DailyLeaderboardEventState> GetBoards(bool isWeekly) => isWeekly ? WeeklyLeaderboardEventStates : DailyLeaderboardEventStates;

    /// <summary>
    /// Returns whether the player was already added to a leaderboard, or it is settled. The latter stops a settled leaderboard from returning if the
    /// clock is set back.
    /// </summary>
    public bool HasSeat(DailyBoard board) => SettledBoards.Contains(board.Event.UniqueId)
        || (GetBoards(board.IsWeekly).ContainsKey(board.Event.UniqueId) && board.Event.EndsOn <= GetEnd(board.IsWeekly));

    /// <summary>Removes a leaderboard and marks it as settled. Returns false if the player wasn't on it.</summary>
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

    /// <summary>Returns when the latest leaderboard ends, or null if there was none yet.</summary>
    public DateTime? GetEnd(bool isWeekly) => (isWeekly ? WeeklyLeaderboardEndTime : DailyLeaderboardEndTime)?.ToDateTime();

    /// <summary>Returns the number of leaderboards before the current one, which determines what it counts.</summary>
    public int GetCycleIndex(bool isWeekly, DateTime now)
    {
        int index = isWeekly ? WeeklyLeaderboardCycleIndex : DailyLeaderboardCycleIndex;
        return GetEnd(isWeekly) is not { } end ? 0 : Math.Max(now < end ? index : index + 1, 0);
    }

    /// <summary>Returns how many matches the player has won during the current weekly leaderboard.</summary>
    public int GetWeeklyWins(DateTime now) => now < GetEnd(isWeekly: true) ? NumWeeklyWins : 0;
}
