namespace Studio.Game;

/// <summary>Exchanges the stars of duplicate cards for a pack.</summary>
public sealed partial class AlbumEventStarsExchangePackClaim : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(int albumEventEtid, CardStarsExchangeDefinition offer) => new()
    {
        AlbumEventStarsExchangePackClaim = new() { AlbumEventEtid = albumEventEtid, CardsStarsExchangeDefinition = offer },
    };

    /// <summary>Does nothing if the player has too few stars, or if the album is over and accepts no more packs.</summary>
    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var albums = ServiceLocator.AlbumEventManager;
        var state = albums.GetAlbumEventState(AlbumEventEtid, player);
        int cost = CardsStarsExchangeDefinition.StarsCost;
        if (state.StarsForExchangeAmount < cost || albums.GetOpenAlbum()?.EventEtid != AlbumEventEtid)
        {
            return PlayerCommandResult.OK(new GrantResult());
        }

        state.StarsForExchangeAmount -= cost;
        var given = ServiceLocator.Grants.ProcessGrants(
            CardsStarsExchangeDefinition.Grants, player, now, new GrantContext(GrantContextType.AlbumStarsExchange));
        return PlayerCommandResult.OK(given);
    }
}
