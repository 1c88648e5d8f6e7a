using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers the gems that are missing for what the player wants.</summary>
public sealed class GenericPackageDialog : ProductDialog<GenericPackageDialogParams>
{
    public Picture Package = null!;
    public TextLabel DescriptionText = null!;

    protected override int ProductEtid => Parameters.EntityTemplateId;

    /// <summary>Ends with true when the player bought the package.</summary>
    public static Task<bool> Display(int etid) => new GenericPackageDialogParams { EntityTemplateId = etid }.Open();

    protected override void Show()
    {
        base.Show();
        Package.SafeSetIcon(ProductEtid).WrapErrors();
        HeaderText.SafeSetText(LocalizationSheet.Shop, Product.LocKeys?.Title ?? "");
        DescriptionText.SafeSetText(LocalizationSheet.Shop, Product.LocKeys?.Description ?? "");
    }

    private Task OnPurchaseClicked() => Buy(new(ProductEtid, "generic_package_dialog"));
}
