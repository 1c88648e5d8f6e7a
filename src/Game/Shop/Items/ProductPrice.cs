using Studio.Engine;

namespace Studio.Game;

/// <summary>The price of a store product on its button. Until the store has told it, the button just says "Buy".</summary>
public sealed class ProductPrice : Component
{
    private IAPComponent? _product;

    /// <summary>Shows a product's price on a label, now or when the store answers.</summary>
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
