namespace Studio.Game;

/// <summary>Provides the items of a shelf.</summary>
public interface IShopDataSource
{
    /// <summary>Returns the items currently offered to the player, in display order.</summary>
    List<ShopItem> FetchContents(Player player, ShopShelf shelf);
}
