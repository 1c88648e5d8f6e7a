namespace Studio.Game;

/// <summary>Sells one product: shows what is in it and what it costs.</summary>
public abstract class ProductDialog<TParams> : SellingDialog<TParams>
    where TParams : BaseDialogParams<bool>
{
    public BundleContents Goods = null!;
    public TextLabel IAPPurchaseLabel = null!;

    /// <summary>The template of what is sold.</summary>
    protected abstract int ProductEtid { get; }

    protected IAPComponent Product => ET.Get(ProductEtid)!.Components.Iap;

    protected override void Show()
    {
        base.Show();
        Goods.Show(Product.Grants);
        ProductPrice.Show(IAPPurchaseLabel, Product);
    }
}
