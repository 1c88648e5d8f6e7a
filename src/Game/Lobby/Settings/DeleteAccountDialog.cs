using Studio.Engine;

namespace Studio.Game;

/// <summary>Deletes the player's account. The player has to type a word to confirm.</summary>
public sealed class DeleteAccountDialog : BaseDialog<DeleteAccountDialogParams>
{
    /// <summary>The words that are accepted in addition to the one in the player's language.</summary>
    private static readonly string[] _words = ["delete", "supprimer", "löschen", "loschen"];

    public InputField InputText = null!;
    public TextLabel BodyText = null!;
    public Button DeleteAccountButton = null!;

    private List<string> _validDeleteStrings = [];

    public static void Display() => ServiceLocator.UI.ShowDialog(new DeleteAccountDialogParams());

    public bool CanDeleteAccount() => _validDeleteStrings.Contains(InputText.Text, StringComparer.CurrentCultureIgnoreCase);

    protected override void Show()
    {
        string word = Loc.alize(LocalizationSheet.Embedded, "deleteaccountdialog_deletebuttontext");
        _validDeleteStrings = [word, .. _words];
        BodyText.Text = Loc.alize("delete_account_type", "word", word);
        OnInputChanged();
        InputText.TakeFocus();
    }

    private void OnInputChanged() => DeleteAccountButton.IsInteractable = CanDeleteAccount();

    /// <summary>After a restart, the game says that the account was deleted. If the services couldn't delete it, the game continues.</summary>
    private async Task OnDeleteClicked()
    {
        if (!CanDeleteAccount())
        {
            return;
        }

        var reply = await LoadingScreen.During(
            Loc.alize(LocalizationSheet.Embedded, "deleteaccountdialog_loading"), () => ServiceLocator.UserAccountManager.DeleteUserAccount());
        Close();
        if (reply.Successful)
        {
            MainGame.Instance.Restart();
        }
        else
        {
            await AlertDialog.Display(Loc.alize("delete_account_failed_title"), Loc.alize("delete_account_failed_body"), systemLayer: true);
        }
    }
}
