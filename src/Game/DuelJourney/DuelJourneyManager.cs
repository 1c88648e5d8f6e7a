namespace Studio.Game;

/// <summary>The journey of duels up to a boss. No journey runs yet.</summary>
public sealed class DuelJourneyManager
{
    /// <summary>0 when none runs.</summary>
    public long GetEventInstanceId() => 0;

    /// <summary>The player's state in an event; a new one is stored when a player is given.</summary>
    public DuelJourneyLocalState GetState(long eventId, Player? player)
    {
        var state = GameState.Player.DuelJourneyLocalState;
        if (state?.EventId == eventId)
        {
            return state;
        }

        state = new DuelJourneyLocalState { EventId = eventId };
        if (eventId != 0 && player is not null)
        {
            player.DuelJourneyLocalState = state;
        }

        return state;
    }

    /// <summary>The levels of the event that runs.</summary>
    public IReadOnlyList<object> GetLevels() => throw new InvalidOperationException("No duel journey runs.");

    public Task HandleMatchComplete(bool playerWon, bool draw) => Task.CompletedTask;
}
