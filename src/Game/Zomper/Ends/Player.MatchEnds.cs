namespace Studio.Game;

// A match is counted as soon as it is over. How it ended is kept until the player has seen it.
public sealed partial class Player
{
    /// <summary>What a counted match has brought whose end the player has not seen; null for all others.</summary>
    public MatchEnd? FindUnseenEnd(string matchId) => UnseenMatchEnds.FirstOrDefault(end => end.MatchId == matchId);

    /// <summary>The match is counted, and the player knows how it ended.</summary>
    public bool HasSeenEnd(string matchId) => ResolvedMatches.Contains(matchId) && FindUnseenEnd(matchId) is null;

    internal void ForgetMatchEnd(string matchId)
    {
        if (FindUnseenEnd(matchId) is { } end)
        {
            UnseenMatchEnds.Remove(end);
        }
    }
}
