/*
 * Takes a code from the input field, has the shop manager apply it behind a loading screen, and
 * then either shows the refusal or closes and celebrates. A refusal keeps the dialog open with the
 * focus back in the field, so that the player can try again. On success the offer is stored in
 * Parameters.Result before Close, because Display returns that result once the dialog has closed.
 */
using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the player enter a promotion code, and shows what it contains.</summary>
public sealed class PromotionCodeEntryDialog : BaseDialog<PromotionCodeEntryDialogParams>
{
    public InputField InputField = null!;
    public TextLabel ErrorLabel = null!;

    /// <summary>Completes when the dialog closes. Returns the applied offer, or null if there was none.</summary>
    public static Task<PromotionOffer?> Display() => new PromotionCodeEntryDialogParams().Open();

    /// <summary>Shows why a code was refused.</summary>
    public void UpdateErrorLabel(int errorCode)
    {
        // Part of a text key, so it mustn't vary with the device's culture, for example in its
        // minus sign.
        string code = errorCode.ToString(CultureInfo.InvariantCulture);
        string key = "promo_code_error_" + code;
        ErrorLabel.Text = Loc.HasKey(LocalizationSheet.General, key) ? Loc.alize(key) : Loc.alize("promo_code_error_generic", "codeName", code);
    }

    protected override void Show()
    {
        ErrorLabel.Text = "";
        InputField.TakeFocus();
    }

    protected override void AfterClose() => SubscriberRewardsDialog.DisplayIfRelevant().WrapErrors();

    private async Task OnSubmitClicked()
    {
        ErrorLabel.Text = "";
        // Input of nothing but spaces sends no request and shows no error.
        if (InputField.Text.Trim().Length == 0)
        {
            return;
        }

        var offer = await LoadingScreen.During(
            Loc.alize("promo_code_checking"), () => ServiceLocator.ShopManager.ApplyPromotionCode(InputField.Text, autoApply: true), leadsOn: offer => offer.Successful);
        if (!offer.Successful)
        {
            UpdateErrorLabel(offer.ErrorCode);
            InputField.TakeFocus();
            return;
        }

        Parameters.Result = offer;
        Close();
        await Celebrate(offer);
    }

    /// <summary>
    /// Runs after the dialog has closed, so it works from the offer alone. An offer can have both
    /// parts; the alert is awaited first, so the two don't overlap.
    /// </summary>
    private static async Task Celebrate(PromotionOffer offer)
    {
        if (offer.IsGratisAccount)
        {
            ServiceLocator.Sound.PlayClip("LevelComplete");
            await AlertDialog.Display(Loc.alize("gratis_header"), Loc.alize("gratis_body"), systemLayer: true);
        }

        if (offer.ResourceGrants.Count > 0)
        {
            ServiceLocator.Sound.PlayClip("CashRegister");
            await ShopDialog.AwaitCelebrateGrants(offer.ResourceGrants);
        }
    }
}
