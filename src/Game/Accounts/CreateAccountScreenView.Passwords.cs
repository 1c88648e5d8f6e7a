/*
 * Handles both halves of a password reset. The request panel checks the address, asks the services
 * for a mail and shows either an error or the sent prompt; if the services can't mail but belong
 * to the game, it offers the link directly. The other panel sends the new password with the token
 * and hash that Setup stored in _args, then restarts or finishes account creation. Both submits
 * run through _taps, so a second tap can't start them twice.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The panels for resetting a password: one requests a link by mail, the other is opened by that link.</summary>
public sealed partial class CreateAccountScreenView
{
    private const int MinPasswordLength = 6;

    public InputField ForgotPasswordEmailInputField = null!;
    public Label ForgotPasswordErrorText = null!;
    public SceneObject ForgotPasswordEmailSentPrompt = null!;

    public InputField ChangePasswordNewInputField = null!;
    public InputField ChangePasswordConfirmInputField = null!;
    public Label ChangePasswordErrorText = null!;

    private void OnForgotPasswordClicked()
    {
        // The prompt and the error may be left over from an earlier request, so both are hidden
        // before the panel appears.
        ForgotPasswordEmailSentPrompt.SetActive(false);
        SetError(ForgotPasswordErrorText);
        // Carries over an address already typed for signing in. A blank one leaves this panel's
        // field as it was.
        if (SignInEmailInputField.Text.Trim() is { Length: > 0 } email)
        {
            ForgotPasswordEmailInputField.Text = email;
        }

        ShowContainer(Container.ForgotPassword);
        ForgotPasswordEmailInputField.TakeFocus();
    }

    private Task OnForgotPasswordSubmitClicked() => _taps.Run(BeginForgotPasswordSubmit);

    /// <summary>Shows the same message for known and unknown addresses, so that nobody can find out who has an account.</summary>
    private async Task BeginForgotPasswordSubmit()
    {
        string email = ForgotPasswordEmailInputField.Text.Trim();
        if (CheckEmail(email, ForgotPasswordErrorText, "forget_password"))
        {
            var reply = await WithLoadingScreen("forget_password_loading_title", () => ServiceLocator.UserAccountManager.SendEmailRecovery(email));
            // An empty problem means success to the lines below: it hides the error and shows the
            // sent prompt. An unknown address takes that path too.
            string problem = reply.ErrorCode switch
            {
                ServiceErrorCodes.OK or UserAccountErrorCodes.UnknownEmail => "",
                UserAccountErrorCodes.NoMail => "forget_password_no_mail",
                _ => "forget_password_unknown_error",
            };
            // This case returns early, so neither the mail error nor the sent prompt appears when
            // the link can be opened directly.
            if (reply.ErrorCode == UserAccountErrorCodes.NoMail && GameApp.Current.HasOwnServices)
            {
                // The screen may be destroyed during the wait, and its label must not be touched
                // then.
                if (!await FollowOwnLink(email) && !IsDestroyed)
                {
                    SetError(ForgotPasswordErrorText, "forget_password_no_link");
                }

                return;
            }

            SetError(ForgotPasswordErrorText, problem);
            ForgotPasswordEmailSentPrompt.SetActive(problem.Length == 0);
        }
    }

    /// <summary>
    /// Offers to open the reset link directly, instead of mailing it. This is safe if the services run inside the game, since their data is the
    /// player's own. Returns false if there is no link.
    /// </summary>
    private static async Task<bool> FollowOwnLink(string email)
    {
        if (await WithLoadingScreen("forget_password_loading_title", () => GameApp.Current.Services.Own<OwnMail>().Wait(email)) is not { } link)
        {
            return false;
        }

        // Declining still ends in true, because a link existed and the caller would otherwise
        // report that there is none.
        if (await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Neutral, Loc.alize("account_own_link_title"), Loc.alize("account_own_link_body", "email", email), Loc.alize("account_own_link_open")))
        {
            var arguments = LinkActivation.Parse(link).Arguments;
            MainScene.OpenPasswordReset(arguments["token"], arguments["hash"]);
        }

        return true;
    }

    private void OnForgotPasswordEmailSentOkClicked() => ForgotPasswordEmailSentPrompt.SetActive(false);

    private void ShowChangePassword()
    {
        ChangePasswordNewInputField.Text = ChangePasswordConfirmInputField.Text = "";
        SetError(ChangePasswordErrorText);
        // The panel left behind isn't put on the back stack. With an empty stack and no permission
        // to exit, Back ends in LeaveChangePassword.
        ShowContainer(Container.ChangePassword, canGoBack: false);
    }

    /// <summary>Closes the panel without a new password, for example because the link has expired.</summary>
    private void LeaveChangePassword()
    {
        // Players with a finished account go to the lobby, while others still need the panel for
        // creating or opening one.
        if (GameState.Player.HasSetupAccount)
        {
            ShowScreen(MainScene.LobbyScreenViewId, immediate: true);
        }
        else
        {
            ShowContainer(Container.Account, canGoBack: false);
        }
    }

    private void OnNewPasswordSubmitted() => ChangePasswordConfirmInputField.TakeFocus();

    private Task OnChangePasswordSubmitClicked() => _taps.Run(BeginChangePasswordSubmit);

    private async Task BeginChangePasswordSubmit()
    {
        // Both entries are trimmed, so outer spaces don't count towards the length, can't cause a
        // mismatch and aren't sent.
        string password = ChangePasswordNewInputField.Text.Trim();
        string problem = FindProblem(password, ChangePasswordConfirmInputField.Text.Trim());
        SetError(ChangePasswordErrorText, problem);
        // The passwords are checked first, so that guests aren't asked about leaving for an entry
        // that is refused anyway. The question must precede the request, since the reply may
        // already have switched accounts.
        if (problem.Length > 0 || !await MayLeaveGame())
        {
            return;
        }

        var reply = await WithLoadingScreen(
            "set_password_loading_title", () => ServiceLocator.UserAccountManager.ChangePasswordWithToken(_args.Token, _args.Hash, password));
        if (!reply.Successful)
        {
            SetError(ChangePasswordErrorText, "password_set_unknown_failure");
            return;
        }

        await AlertDialog.Display(Loc.alize("password_updated_title"), Loc.alize("password_updated_body"));
        if (reply.DidSwitchAccounts)
        {
            MainGame.Instance.Restart();
        }
        else
        {
            await FinishedAccountCreation();
        }
    }

    /// <summary>
    /// Returns the text key of the first rule broken, or an empty string if the password is
    /// acceptable. The order decides which error shows: "abc" with confirmation "abd" is reported
    /// as too short, not as a mismatch.
    /// </summary>
    private static string FindProblem(string password, string confirmation) =>
        password.Length == 0 ? "password_set_missing"
        : password.Length < MinPasswordLength ? "password_set_length_too_short"
        : password.Contains("password", StringComparison.Ordinal) ? "password_set_invalid_word"
        : password != confirmation ? "password_set_confirm_mismatch"
        : "";
}
