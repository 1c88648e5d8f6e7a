using Studio.Engine;

namespace Studio.Game;

/// <summary>Sells a package of gems to a player who can't afford something.</summary>
public sealed class GenericPackageDialog : ProductDialog<GenericPackageDialogParams>
{
    public Picture Package = null!;
    public TextLabel DescriptionText = null!;

    protected override int ProductEtid => Parameters.EntityTemplateId;

    /// <summary>Completes when the dialog closes. Returns true if the player bought the package.</summary>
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
