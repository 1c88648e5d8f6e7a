using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells that this device has no account any more. Only its button leads on, to a new player.</summary>
public sealed class AccountDeletedDialog : BaseDialog<AccountDeletedDialogParams>
{
    public Label BodyText = null!;
    public Label ButtonText = null!;

    /// <summary>True when the player begins anew; false when the game has gone meanwhile.</summary>
    /// <param name="message">"account_deleted", or "account_signed_out" for a player who can sign in again.</param>
    public static Task<bool> Display(string message) => new AccountDeletedDialogParams { Message = message }.Open();

    /// <summary>The back key does nothing: there is nothing to go back to.</summary>
    public override void OnEscapePressed() { }

    protected override void Show()
    {
        HeaderText.Text = Loc.alize(LocalizationSheet.System, Parameters.Message + "_header");
        BodyText.Text = Loc.alize(LocalizationSheet.System, Parameters.Message + "_body");
        ButtonText.Text = Loc.alize(LocalizationSheet.System, Parameters.Message + "_button");
    }

    private void OnStartOverClicked()
    {
        Parameters.Result = true;
        Close();
    }
}
