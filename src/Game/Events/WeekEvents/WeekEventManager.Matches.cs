namespace Studio.Game;

// How single matches change the player's score and place.
public sealed partial class WeekEventManager
{
    /// <summary>Records the player's score and place before a match is counted. Returns null if no event is running.</summary>
    public static EventStand? FindStand() => Current is not { HasStarted: true } timed ? null : new()
    {
        EventId = timed.UniqueId,
        Icon = EventHudButton.GetIcon(timed),
        Goal = timed.Configuration.Scope.IsSolo ? FindNextStep(timed)?.EndThreshold ?? 0 : 0,
        Score = FindScore(timed),
        Rank = FindRank(timed, FindScore(timed)),
    };

    /// <summary>Adds the score and place after the match.</summary>
    public static void NoteGain(EventStand stand)
    {
        if (ServiceLocator.Events.GetEvent(stand.EventId) is { } timed)
        {
            stand.ScoreAfter = FindScore(timed);
            stand.RankAfter = FindRank(timed, stand.ScoreAfter);
        }
    }

    /// <summary>Returns the place for a score on the cached leaderboard, from 0, or -1 if there is none.</summary>
    internal static int FindRank(EventInstance timed, int score) => score > 0 && timed is { Configuration.Scope.IsSolo: false, Leaderboard: { } table }
        ? table.Me is { } me && me.Score == score ? me.Rank : table.Members.Count(member => member.Score > score && member.PlayerId != GameState.Player.Id)
        : -1;

    /// <summary>Returns the player's score in an event. In solo events, it is limited to the last goal.</summary>
    private static int FindScore(EventInstance timed) => timed is { Configuration: { Scope.IsSolo: true, Rewards.PrizeTiers: [.., var last] } }
        ? Math.Min(GameEventManager.GetScore(timed), last.EndThreshold)
        : GameEventManager.GetScore(timed);
}
