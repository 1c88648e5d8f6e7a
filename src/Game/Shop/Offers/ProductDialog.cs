namespace Studio.Game;

/// <summary>Sells a single product, and shows its contents and price.</summary>
public abstract class ProductDialog<TParams> : SellingDialog<TParams>
    where TParams : BaseDialogParams<bool>
{
    public BundleContents Goods = null!;
    public TextLabel IAPPurchaseLabel = null!;

    /// <summary>The template id of the product.</summary>
    protected abstract int ProductEtid { get; }

    protected IAPComponent Product => ET.Get(ProductEtid)!.Components.Iap;

    protected override void Show()
    {
        base.Show();
        Goods.Show(Product.Grants);
        ProductPrice.Show(IAPPurchaseLabel, Product);
    }
}
