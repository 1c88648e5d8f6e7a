using Studio.Engine;

namespace Studio.Game;

/// <summary>Shown when this device no longer has an account. Its only button continues with a new player.</summary>
public sealed class AccountDeletedDialog : BaseDialog<AccountDeletedDialogParams>
{
    public Label BodyText = null!;
    public Label ButtonText = null!;

    /// <summary>Returns true when the player wants to start over, or false if the game ends first.</summary>
    /// <param name="message">"account_deleted", or "account_signed_out" for a player who can sign in again.</param>
    public static Task<bool> Display(string message) => new AccountDeletedDialogParams { Message = message }.Open();

    /// <summary>The back key does nothing, because there is no screen to return to.</summary>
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
