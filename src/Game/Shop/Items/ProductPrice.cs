using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the price of a store product on its button, or "Buy" until the store has reported the price.</summary>
public sealed class ProductPrice : Component
{
    private IAPComponent? _product;

    /// <summary>Shows a product's price on a label. Updates the label when the store reports the price.</summary>
    public static void Show(Label? label, IAPComponent product)
    {
        if (label.Exists())
        {
            var price = label.SceneObject.GetOrAddComponent<ProductPrice>();
            price._product = product;
            label.Text = Loc.alize("buy_button_text");
            price.Update();
        }
    }

    protected override void Update()
    {
        if (_product is { } product && ServiceLocator.IapManager.HasCompletedLoading)
        {
            _product = null;
            GetComponent<Label>().SafeSetText(product.LocalizedPrice);
        }
    }
}
