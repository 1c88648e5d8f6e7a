namespace Studio.Game;

/// <summary>Counts a duel for the journey in which it was started, even if another one is active now. A draw changes nothing.</summary>
public sealed partial class DuelJourneyMatchFinishedCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(long eventId, bool playerWon, bool draw) =>
        new() { DuelJourneyMatchFinished = new() { EventId = eventId, PlayerWon = playerWon, Draw = draw } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.PutMatchAway(DuelJourneyManager.MatchId);

        // The player has already started a newer journey, which must not be replaced.
        if (player.DuelJourneyLocalState is { } newer && newer.EventId > EventId)
        {
            return PlayerCommandResult.OK();
        }

        var state = DuelJourneyManager.GetState(EventId, player);
        if (PlayerWon)
        {
            state.Progress++;
            state.MaxProgress = Math.Max(state.MaxProgress, state.Progress);
            ServiceLocator.DuelJourney.CountBoss(player, EventId);
        }
        else if (!Draw)
        {
            state.LivesLeft = Math.Max(0, state.LivesLeft - 1);
        }

        return PlayerCommandResult.OK();
    }
}
