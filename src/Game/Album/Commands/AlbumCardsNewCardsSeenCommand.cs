namespace Studio.Game;

/// <summary>Removes the "new" mark from the cards of a page, or of the whole album, after the player has looked at them.</summary>
public sealed partial class AlbumCardsNewCardsSeenCommand : ISimpleCommand
{
    public static PlayerCommand Create(int albumEventEtid, AlbumEventSubcategory? page) => new()
    {
        AlbumCardsNewCardsSeen = new() { AlbumEventEtid = albumEventEtid, SubcategoryCardsSeen = page },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var owned = ServiceLocator.AlbumEventManager.GetAlbumEventState(AlbumEventEtid, player).OwnedCards;
        foreach (int card in SubcategoryCardsSeen?.CardEtids ?? [.. owned.Keys])
        {
            if (owned.TryGetValue(card, out var state))
            {
                state.IsNew = false;
            }
        }

        return PlayerCommandResult.OK();
    }
}
