namespace Studio.Game;

/// <summary>Reminds the player that the piggy bank can be opened, and offers to show it. Has a cooldown.</summary>
public sealed class PiggyBankPurchaseDialog : BaseDialog<PiggyBankPurchaseDialogParams>
{
    /// <summary>Returns true if the bank can be bought and the cooldown of the reminder is over.</summary>
    public static bool ShouldShow() => ServiceLocator.PiggyBank.CanPurchase
        && !(GameState.Player.PiggyBankState?.NextPurchaseReminderAt?.ToDateTime() > GameTime.Now);

    /// <summary>Completes when the dialog closes. Returns true if the player wants to see the bank.</summary>
    public static Task<bool> Display() => new PiggyBankPurchaseDialogParams().Open();

    protected override void Show() => ServiceLocator.PiggyBank.ResetPurchaseReminder().WrapErrors();

    private void OnLookClicked()
    {
        Parameters.Result = true;
        Close();
    }
}
