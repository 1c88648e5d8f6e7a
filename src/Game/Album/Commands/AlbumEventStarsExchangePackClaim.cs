namespace Studio.Game;

/// <summary>Trades the stars of duplicate cards for a pack.</summary>
public sealed partial class AlbumEventStarsExchangePackClaim : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(int albumEventEtid, CardStarsExchangeDefinition offer) => new()
    {
        AlbumEventStarsExchangePackClaim = new() { AlbumEventEtid = albumEventEtid, CardsStarsExchangeDefinition = offer },
    };

    /// <summary>Nothing changes where the stars don't suffice, or where the album is over and takes no more packs.</summary>
    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        var albums = ServiceLocator.AlbumEventManager;
        var state = albums.GetAlbumEventState(AlbumEventEtid, player);
        int cost = CardsStarsExchangeDefinition.StarsCost;
        if (state.StarsForExchangeAmount < cost || albums.GetOpenAlbum()?.EventEtid != AlbumEventEtid)
        {
            return Task.FromResult(PlayerCommandResult.OK(new GrantResult()));
        }

        state.StarsForExchangeAmount -= cost;
        var given = ServiceLocator.Grants.ProcessGrants(
            CardsStarsExchangeDefinition.Grants, player, containingCommand.CommandTime, new GrantContext(GrantContextType.AlbumStarsExchange));
        return Task.FromResult(PlayerCommandResult.OK(given));
    }
}
