namespace Studio.Game;

// Keeps the opponent's name and the look of both players' dice up to date.
public sealed partial class GameScreenView
{
    /// <summary>
    /// Updates the looks of the bots' dice, which change once a day, and reloads the opponent's profile. Profiles are cached for the whole session,
    /// but a friend may have a new name or new dice by now. New dice are shown from the opponent's next turn.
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
