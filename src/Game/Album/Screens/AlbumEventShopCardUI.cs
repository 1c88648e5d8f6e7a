using Studio.Engine;

namespace Studio.Game;

/// <summary>The shop's way to the wheel of free packs.</summary>
public sealed class AlbumEventShopCardUI : ShopItemViewBase
{
    /// <summary>Keeps the item: the card always looks the same.</summary>
    public override void Render(ShopViewItem item) => ViewItem = item;

    private async Task OnGetFreePacksClick()
    {
        await AlbumCardPackPrizeWheel.DisplayAlbumCardPackPrizeWheel();
        this.Live()?.ViewItem.ContainingDialog?.ReRenderView();
    }
}
