using Studio.Engine;

namespace Studio.Game;

/// <summary>Deletes the player's account, once a word is typed that nobody types by mistake.</summary>
public sealed class DeleteAccountDialog : BaseDialog<DeleteAccountDialogParams>
{
    /// <summary>Next to the word of the player's own language.</summary>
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

    /// <summary>The restart tells that the account is gone. Where the services did not delete it, the game goes on.</summary>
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
