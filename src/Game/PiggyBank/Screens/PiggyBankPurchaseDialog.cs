namespace Studio.Game;

/// <summary>Tells that the piggy bank can be opened, and leads to it. It comes again after a while.</summary>
public sealed class PiggyBankPurchaseDialog : BaseDialog<PiggyBankPurchaseDialogParams>
{
    /// <summary>The bank can be bought, and the last reminder is long enough ago.</summary>
    public static bool ShouldShow() => ServiceLocator.PiggyBank.CanPurchase
        && !(GameState.Player.PiggyBankState?.NextPurchaseReminderAt?.ToDateTime() > GameTime.Now);

    /// <summary>Ends with true when the player wants to see the bank.</summary>
    public static Task<bool> Display() => new PiggyBankPurchaseDialogParams().Open();

    protected override void Show() => ServiceLocator.PiggyBank.ResetPurchaseReminder().WrapErrors();

    private void OnLookClicked()
    {
        Parameters.Result = true;
        Close();
    }
}
