/*
 * Adds ad-free time and a discount badge to the product display of the base dialog, and sells the
 * product under the source "forced_offer_dialog".
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows an automatic offer that is sold for money.</summary>
public sealed class ForcedOfferDialog : ForcedOfferDialogBase
{
    public TextLabel AdFreeDaysLabel = null!;
    public TextLabel PercentOffLabel = null!;
    public SceneObject PercentOffObject = null!;

    protected override void Show()
    {
        base.Show();
        // If several grants extend ad-free time, the last one sets the text; with none, the label
        // stays untouched.
        if (Product.Grants.LastOrDefault(grant => grant.GrantType == GrantType.ExtendAdFreeGrant) is { } adFree)
        {
            AdFreeDaysLabel.Text = AdFreeTime.InWords(adFree.GrantAmount);
        }

        int percent = Parameters.ForcedOffer.PercentOff;
        PercentOffObject.SetActive(percent != 0 && Product.IsAllOfUse);
        PercentOffLabel.SafeSetText(LocalizationSheet.IaplocalizationSheet, "lto_percent_off", "percent", StringUtils.FormatNumber(percent));
    }

    private Task OnBuyClicked() => Buy(new(ProductEtid, "forced_offer_dialog"));
}
