namespace Studio.Game;

// Who sits at the table, and what the dice of both wear.
public sealed partial class GameScreenView
{
    /// <summary>
    /// Bots change their dice once a day. Profiles are kept for the whole session, but a friend may have another name by now, or new dice, which
    /// are seen with his next turn.
    /// </summary>
    private async Task AskForOpponent(MatchVisit visit)
    {
        ServiceLocator.CollectionLevelManager.RefreshBotTiles(GameState.Player, GameTime.Now);
        long opponent = visit.Match.OpponentId;
        if (opponent > 0 && !ServiceLocator.Social.Bots.IsBot(opponent))
        {
            await visit.WhileHere(ServiceLocator.Social.Profiles.LoadPlayerProfiles([opponent], anew: true));
            MatchScoreboard.OpponentProfile.SetupAsOpponent(visit.MatchId);
        }
    }
}
