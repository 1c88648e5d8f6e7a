namespace Studio.Game;

/// <summary>Counts a duel for the journey that it was begun in, whichever runs when it ends. A draw changes nothing.</summary>
public sealed partial class DuelJourneyMatchFinishedCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(long eventId, bool playerWon, bool draw) =>
        new() { DuelJourneyMatchFinished = new() { EventId = eventId, PlayerWon = playerWon, Draw = draw } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.PutMatchAway(DuelJourneyManager.MatchId);

        // Nobody goes back to an earlier journey.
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
