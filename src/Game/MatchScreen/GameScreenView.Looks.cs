namespace Studio.Game;

// What the dice of both players wear.
public sealed partial class GameScreenView
{
    /// <summary>Bots change theirs once a day. Profiles are kept for the whole session, but a friend may wear new dice by now. They are seen with his next turn.</summary>
    private void AskForOpponentsDice()
    {
        ServiceLocator.CollectionLevelManager.RefreshBotTiles(GameState.Player, GameTime.Now);
        long opponent = Visit!.Match.OpponentId;
        if (opponent > 0 && Feature.IsUnlocked(KnownETs.FeatureCosmetics) && !ServiceLocator.Social.Bots.IsBot(opponent))
        {
            ServiceLocator.Social.Profiles.LoadPlayerProfiles([opponent], anew: true).WrapErrors();
        }
    }
}
