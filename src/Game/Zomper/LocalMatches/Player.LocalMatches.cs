namespace Studio.Game;

// Matches of which the player can have one at a time, each kind under an id of its own.
public sealed partial class Player
{
    /// <summary>A match is begun on this device, and the player has not seen its end yet.</summary>
    /// <param name="matchId">The id of its kind.</param>
    /// <param name="eventId">The event that it was begun for; null for any.</param>
    public bool HasOpenMatch(string matchId, long? eventId = null) =>
        LocalMatches.TryGetValue(matchId, out var match) && (eventId ?? match.EventId) == match.EventId && !HasSeenEnd(matchId);

    /// <summary>Makes room for a new match: nobody goes on with the dice of an earlier one.</summary>
    public void MakeRoomForMatch(string matchId)
    {
        ResolvedMatches.Remove(matchId);
        PlayerTurnStates.Remove(matchId);
        ForgetMatchEnd(matchId);
    }

    /// <summary>Leaves nothing of a match.</summary>
    internal void ForgetMatch(string matchId)
    {
        MakeRoomForMatch(matchId);
        LocalMatches.Remove(matchId);
    }

    /// <summary>Puts a match away that is over, and of which nobody is to hear any more.</summary>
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
