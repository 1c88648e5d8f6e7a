namespace Studio.Game;

// A match is counted as soon as it is over. Its results are stored until the player has seen its end.
public sealed partial class Player
{
    /// <summary>Returns the results of a counted match whose end the player hasn't seen, or null.</summary>
    public MatchEnd? FindUnseenEnd(string matchId) => UnseenMatchEnds.FirstOrDefault(end => end.MatchId == matchId);

    /// <summary>True if the match is counted and the player has seen its end.</summary>
    public bool HasSeenEnd(string matchId) => ResolvedMatches.Contains(matchId) && FindUnseenEnd(matchId) is null;

    internal void ForgetMatchEnd(string matchId)
    {
        if (FindUnseenEnd(matchId) is { } end)
        {
            UnseenMatchEnds.Remove(end);
        }
    }
}
