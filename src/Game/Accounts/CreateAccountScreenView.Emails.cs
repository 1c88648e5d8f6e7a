/*
 * Runs the forms for attaching an e-mail address to an account and for signing in. Opening a form
 * empties its fields and errors, shows its container and focuses the first field. Submitting
 * checks the input, then calls the account manager behind a loading screen. A failure shows an
 * error and returns the focus to a field. Success leads on to naming the account or, after signing
 * in to another account, to a restart.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The panels for creating an account with an e-mail address and for signing in.</summary>
public sealed partial class CreateAccountScreenView
{
    public InputField CreateEmailInputField = null!;
    public Label CreateEmailErrorText = null!;

    public InputField SignInEmailInputField = null!;
    public InputField SignInPasswordInputField = null!;
    public Label SignInErrorText = null!;
    public Label SignInPassErrorText = null!;

    private void OnCreateWithEmailClicked()
    {
        CreateEmailInputField.Text = "";
        SetError(CreateEmailErrorText);
        ShowContainer(Container.CreateEmail);
        CreateEmailInputField.TakeFocus();
    }

    private Task OnCreateEmailSubmitClicked() => _taps.Run(CreateEmailSubmit);

    private async Task CreateEmailSubmit()
    {
        string email = CreateEmailInputField.Text.Trim();
        if (!CheckEmail(email, CreateEmailErrorText, "create_account"))
        {
            return;
        }

        var reply = await WithLoadingScreen("creating_account_loading_title", () => ServiceLocator.UserAccountManager.AttachEmail(email, ""));
        if (reply.Successful)
        {
            await NameNewAccount();
        }
        else
        {
            SetError(CreateEmailErrorText, reply.ErrorCode == UserAccountErrorCodes.DuplicateEmailError
                ? "create_account_email_in_use"
                : "create_account_email_unknown_error");
            // A submit with Enter gives up the focus unless StaysFocused is set, so it is taken
            // back for another try.
            CreateEmailInputField.TakeFocus();
        }
    }

    private void OnSignInClicked()
    {
        SignInEmailInputField.Text = SignInPasswordInputField.Text = "";
        SetError(SignInErrorText);
        SetError(SignInPassErrorText);
        ShowContainer(Container.Login);
        SignInEmailInputField.TakeFocus();
    }

    /// <summary>Pressing Enter in the address field moves to the password field.</summary>
    private void OnSignInEmailSubmitted() => SignInPasswordInputField.TakeFocus();

    private Task OnSignInSubmitClicked() => _taps.Run(BeginSignIn);

    private async Task BeginSignIn()
    {
        SetError(SignInPassErrorText);
        string email = SignInEmailInputField.Text.Trim();
        // A password of spaces alone becomes empty and is reported as missing below.
        string password = SignInPasswordInputField.Text.Trim();
        if (!CheckEmail(email, SignInErrorText, "login"))
        {
            return;
        }

        if (password.Length == 0)
        {
            SetError(SignInPassErrorText, "login_password_missing");
            return;
        }

        // Asked only once the input is complete, but before the login, because a login that
        // switches accounts restarts the game.
        if (!await MayLeaveGame())
        {
            return;
        }

        var reply = await WithLoadingScreen("login_loading_title", () => ServiceLocator.UserAccountManager.LoginToUserAccount(email, password));
        if (!reply.Successful)
        {
            // Only an unknown address has its own message. Any other failure, whatever its code,
            // shows the general one.
            SetError(SignInErrorText, reply.ErrorCode == UserAccountErrorCodes.UnknownEmail ? "login_unknown_email" : "login_unknown_error");
            SignInPasswordInputField.TakeFocus();
        }
        else if (reply.DidSwitchAccounts)
        {
            MainGame.Instance.Restart();
        }
        else
        {
            // The login worked but changed nothing, so no restart is needed. It is logged as an
            // error, and the player still continues as after creating an account.
            _log.Error("The player signed in to the account that is already active");
            await FinishedAccountCreation();
        }
    }
}
