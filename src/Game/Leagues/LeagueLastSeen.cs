namespace Studio.Game;

/// <summary>Where the player last saw themselves in a league's table. It is about one table: the next season begins without it.</summary>
public static class LeagueLastSeen
{
    private const string Rank = "league_last_seen_rank";
    private const string Score = "league_last_seen_score";
    private const string Group = "league_last_seen_group";

    /// <summary>The player sees this table. One that waits to be replaced tells nothing new.</summary>
    public static void Remember(EventLeaderboard table)
    {
        if (table is not { IsDirty: false, Me: { } me } || Find(table) == (me.Rank, me.Score))
        {
            return;
        }

        PlayerCommand.EnqueueTogether(
            SetCounterCommand.Create(Group, GroupOf(table)), SetCounterCommand.Create(Rank, me.Rank), SetCounterCommand.Create(Score, me.Score)).WrapErrors();
    }

    /// <summary>Gives null for a table that the player hasn't seen.</summary>
    public static (int Rank, int Score)? Find(EventLeaderboard table)
    {
        var player = GameState.Player;
        return player.Counters.TryGetValue(Group, out int group) && group == GroupOf(table) ? (player.GetCounterValue(Rank), player.GetCounterValue(Score)) : null;
    }

    private static int GroupOf(EventLeaderboard table) => unchecked((int)table.EventId);
}
