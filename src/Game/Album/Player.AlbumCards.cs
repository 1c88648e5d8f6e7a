namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>Adds a card to an album. For a duplicate, the player gets stars instead.</summary>
    public void GrantAlbumCard(int cardEtid, int albumEventEtid, DateTime currTime, GrantContext grantContex)
    {
        var state = ServiceLocator.AlbumEventManager.GetAlbumEventState(albumEventEtid, this);
        if (!state.OwnedCards.ContainsKey(cardEtid))
        {
            state.OwnedCards[cardEtid] = new AlbumCardState { IsNew = true };
        }
        else
        {
            state.StarsForExchangeAmount += GetEntityTemplateById(cardEtid)?.Components?.AlbumCard?.StarsAmount ?? 0;
        }
    }
}
