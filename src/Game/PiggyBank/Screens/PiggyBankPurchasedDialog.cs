/*
 * Reads the bank's FillAmount at the moment it is shown, or 0 without a bank, so PiggyBankDialog
 * opens it only after the purchase has gone through.
 */
namespace Studio.Game;

/// <summary>Presents the next, larger piggy bank.</summary>
public sealed class PiggyBankPurchasedDialog : BaseDialog<DialogParams>
{
    public TextLabel BodyText = null!;

    public static Task Display() => new DialogParams(nameof(PiggyBankPurchasedDialog)).Open();

    protected override void Show()
    {
        int most = ServiceLocator.PiggyBank.GetComponent()?.FillAmount ?? 0;
        BodyText.Text = Loc.alize("piggy_bank_next_body", "amt", StringUtils.FormatNumber(most));
    }
}
