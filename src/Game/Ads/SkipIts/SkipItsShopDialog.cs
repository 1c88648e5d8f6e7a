namespace Studio.Game;

/// <summary>Sells Skip-Its in three packs.</summary>
public sealed class SkipItsShopDialog : SellingDialog<SkipItsShopDialogParams>
{
    private static readonly int[] _packs = [KnownETs.IapSkipIts01, KnownETs.IapSkipIts02, KnownETs.IapSkipIts03];

    public List<ShopBundleSingleItem> Items = [];
    public List<TextLabel> ItemPriceLabels = [];
    public ResourceWidget SkipItWidget = null!;

    /// <summary>Completes when the dialog closes. The result is true if the player bought a pack.</summary>
    public static Task<bool> Display() => new SkipItsShopDialogParams().Open();

    protected override void Show()
    {
        base.Show();
        SkipItWidget.Init(KnownETs.ResourceSkipIts);
        for (int i = 0; i < _packs.Length; i++)
        {
            var pack = ET.Get(_packs[i])!.Components.Iap;
            Items[i].Load(pack.Grants[0]);
            ProductPrice.Show(ItemPriceLabels[i], pack);
        }
    }

    private Task OnPurchaseClicked(int slot) => Buy(new(_packs[slot], "skip_its_shop") { TellsOfCancelling = true });
}
