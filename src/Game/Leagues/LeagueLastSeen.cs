namespace Studio.Game;

/// <summary>
/// The player's rank and score when they last saw the leaderboard. Only valid for one leaderboard, so it is reset with each season.
/// </summary>
public static class LeagueLastSeen
{
    private const string Rank = "league_last_seen_rank";
    private const string Score = "league_last_seen_score";
    private const string Group = "league_last_seen_group";

    /// <summary>Stores the player's rank and score. Ignores outdated leaderboards.</summary>
    public static void Remember(EventLeaderboard table)
    {
        if (table is not { IsDirty: false, Me: { } me } || Find(table) == (me.Rank, me.Score))
        {
            return;
        }

        PlayerCommand.EnqueueTogether(
            SetCounterCommand.Create(Group, GroupOf(table)), SetCounterCommand.Create(Rank, me.Rank), SetCounterCommand.Create(Score, me.Score)).WrapErrors();
    }

    /// <summary>Returns null if the player hasn't seen this leaderboard yet.</summary>
    public static (int Rank, int Score)? Find(EventLeaderboard table)
    {
        var player = GameState.Player;
        return player.Counters.TryGetValue(Group, out int group) && group == GroupOf(table) ? (player.GetCounterValue(Rank), player.GetCounterValue(Score)) : null;
    }

    private static int GroupOf(EventLeaderboard table) => unchecked((int)table.EventId);
}
