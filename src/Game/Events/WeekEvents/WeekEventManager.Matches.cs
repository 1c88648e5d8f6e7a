namespace Studio.Game;

// What single matches bring.
public sealed partial class WeekEventManager
{
    /// <summary>Notes where a match finds the player that is about to be counted; null where no event runs.</summary>
    public static EventStand? FindStand() => Current is not { HasStarted: true } timed ? null : new()
    {
        EventId = timed.UniqueId,
        Icon = EventHudButton.GetIcon(timed),
        Goal = timed.Configuration.Scope.IsSolo ? FindNextStep(timed)?.EndThreshold ?? 0 : 0,
        Score = FindScore(timed),
        Rank = FindRank(timed, FindScore(timed)),
    };

    /// <summary>Notes how the match has changed that.</summary>
    public static void NoteGain(EventStand stand)
    {
        if (ServiceLocator.Events.GetEvent(stand.EventId) is { } timed)
        {
            stand.ScoreAfter = FindScore(timed);
            stand.RankAfter = FindRank(timed, stand.ScoreAfter);
        }
    }

    /// <summary>The place that some points take in the table as it is known, counted from 0; -1 for none.</summary>
    internal static int FindRank(EventInstance timed, int score) => score > 0 && timed is { Configuration.Scope.IsSolo: false, Leaderboard: { } table }
        ? table.Me is { } me && me.Score == score ? me.Rank : table.Members.Count(member => member.Score > score && member.PlayerId != GameState.Player.Id)
        : -1;

    /// <summary>The player's points in an event. In one that is played alone nothing counts beyond the goal.</summary>
    private static int FindScore(EventInstance timed) => timed is { Configuration: { Scope.IsSolo: true, Rewards.PrizeTiers: [.., var last] } }
        ? Math.Min(GameEventManager.GetScore(timed), last.EndThreshold)
        : GameEventManager.GetScore(timed);
}
