namespace Studio.Game;

/// <summary>Gives a shelf its items.</summary>
public interface IShopDataSource
{
    /// <summary>What the player is offered now, in order.</summary>
    List<ShopItem> FetchContents(Player player, ShopShelf shelf);
}
