namespace Studio.Game;

// The dot on the tab of dice.
public sealed partial class LobbyScreenView
{
    private const int SecondsWithoutDiceDot = 86400;

    /// <summary>Where dice are bought, the dot tells of one that the player can afford. Who has just looked is left in peace for a day.</summary>
    private void ShowDiceDot()
    {
        if (CosmeticsTabButton is not { } tab || !Feature.IsUnlocked(KnownETs.FeatureCosmetics))
        {
            return;
        }

        var player = GameState.Player;
        if (!TileOffer.ComeInParts
            && GameTime.Now.ToUnixTime() - player.ClientTimers.GetValueOrDefault(ClearTilesBadgeCommand.Timer) > SecondsWithoutDiceDot
            && ServiceLocator.CollectionLevelManager.CanAffordAnyTile(player, GameTime.Now) is > 0 and var currency)
        {
            SetTilesBadgeCommand.Create(currency).Enqueue().WrapErrors();
        }

        tab.ShowBadge(!tab.IsActive && player.CosmeticsState?.BadgesActive.Values.Any(isActive => isActive) == true ? 1 : 0);
    }
}
