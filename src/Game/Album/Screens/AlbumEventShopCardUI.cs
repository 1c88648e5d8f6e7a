using Studio.Engine;

namespace Studio.Game;

/// <summary>The card in the shop that opens the wheel of free packs.</summary>
public sealed class AlbumEventShopCardUI : ShopItemViewBase
{
    /// <summary>Only stores the item: the card always looks the same.</summary>
    public override void Render(ShopViewItem item) => ViewItem = item;

    private async Task OnGetFreePacksClick()
    {
        await AlbumCardPackPrizeWheel.DisplayAlbumCardPackPrizeWheel();
        this.Live()?.ViewItem.ContainingDialog?.ReRenderView();
    }
}
