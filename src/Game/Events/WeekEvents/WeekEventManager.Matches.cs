namespace Studio.Game;

// What single matches bring.
public sealed partial class WeekEventManager
{
    /// <summary>A match is about to be counted.</summary>
    public static void RememberScore(MatchEndSummary summary)
    {
        if (Current is { HasStarted: true } timed)
        {
            summary.Brought.EventStands.Add(new EventStand { EventId = timed.UniqueId, Score = FindScore(timed), Rank = FindRank(timed, FindScore(timed)) });
        }
    }

    /// <summary>What a match has brought in the event that it found; null for nothing.</summary>
    public static EventGain? FindGain(MatchEndSummary summary) =>
        Current is { HasStarted: true } timed && summary.FindStand(timed) is { } before && FindScore(timed) is var score && score > before.Score
            ? new(timed, EventHudButton.GetIcon(timed), before.Score, score, before.Rank, FindRank(timed, score), () => EventDetailsDialog.Display(timed))
            : null;

    /// <summary>The place that some points take in the table as it is known, counted from 0; -1 for none.</summary>
    internal static int FindRank(EventInstance timed, int score) => score > 0 && timed is { Configuration.Scope.IsSolo: false, Leaderboard: { } table }
        ? table.Me is { } me && me.Score == score ? me.Rank : table.Members.Count(member => member.Score > score && member.PlayerId != GameState.Player.Id)
        : -1;

    /// <summary>The player's points in an event. In one that is played alone nothing counts beyond the goal.</summary>
    private static int FindScore(EventInstance timed) => timed is { Configuration: { Scope.IsSolo: true, Rewards.PrizeTiers: [.., var last] } }
        ? Math.Min(GameEventManager.GetScore(timed), last.EndThreshold)
        : GameEventManager.GetScore(timed);
}
