namespace Studio.Game;

// Kinds of matches of which the player can only have one at a time use a fixed match id.
public sealed partial class Player
{
    /// <summary>True if the player has a match with this id on this device and hasn't seen its end yet.</summary>
    /// <param name="matchId">The fixed match id of this kind of match.</param>
    /// <param name="eventId">The event that the match must belong to, or null for any.</param>
    public bool HasOpenMatch(string matchId, long? eventId = null) =>
        LocalMatches.TryGetValue(matchId, out var match) && (eventId ?? match.EventId) == match.EventId && !HasSeenEnd(matchId);

    /// <summary>Removes what is stored about an earlier match with this id, so that a new match doesn't continue with its dice.</summary>
    public void MakeRoomForMatch(string matchId)
    {
        ResolvedMatches.Remove(matchId);
        PlayerTurnStates.Remove(matchId);
        ForgetMatchEnd(matchId);
    }

    /// <summary>Removes a match and everything that is stored about it.</summary>
    internal void ForgetMatch(string matchId)
    {
        MakeRoomForMatch(matchId);
        LocalMatches.Remove(matchId);
    }

    /// <summary>Marks a finished match as counted and seen, without granting or showing anything.</summary>
    public void PutMatchAway(string matchId)
    {
        PlayerTurnStates.Remove(matchId);
        ForgetMatchEnd(matchId);
        if (!ResolvedMatches.Contains(matchId))
        {
            ResolvedMatches.Add(matchId);
        }
    }
}
