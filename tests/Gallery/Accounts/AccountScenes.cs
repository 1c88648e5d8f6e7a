/*
 * Brings the account screen and its related dialogs into one state per method, for the gallery to
 * show. Scenes of the screen go through Show, which signs in, creates the view, opens one
 * Container and plays the first touches; further typing and presses follow from the scene itself.
 * Dialogs open over the lobby or directly, some after Enter has prepared a player with a given
 * credential. Anything that a dialog reads when it opens has to be set before it is displayed.
 */
using Studio.Engine;
using Studio.Game;
using static Studio.Game.CreateAccountScreenView;

namespace Studio.Gallery;

/// <summary>The panels of the account screen with their error messages. There is no service behind them.</summary>
public static class AccountScenes
{
    public static Task First() => Show(Container.Account);

    public static Task SignUp() => Show(Container.SignUp);

    /// <summary>With every sign-in partner.</summary>
    public static async Task SignUpWithPartners()
    {
        await SignUp();
        // Screen finds the view on the canvas, so the buttons can be switched on only after SignUp
        // has created it.
        foreach (var button in new[] { Screen().ConnectFacebookButton, Screen().ConnectAppleButton, Screen().ConnectGoogleButton })
        {
            button.SetActive(true);
        }
    }

    public static Task Profile() => Show(Container.CreateProfile);

    public static Task ProfileFaces() => Show(Container.CreateProfile, "EditAvatarButton, 0.3");

    public static async Task ProfileNameTooShort()
    {
        // Touch.Type names no field, so the step before it has to choose the one that receives the
        // text.
        await Show(Container.CreateProfile, "ScreenNameInputField, 0.3");
        await Touch.Type("Jo");
        await Touch.Play("SubmitButton, 0.3");
    }

    public static Task Email() => Show(Container.CreateEmail);

    public static async Task EmailInvalid()
    {
        await Show(Container.CreateEmail, "CreateEmailInputField");
        // The address has no dot after the @, and submitting it brings up the error.
        await Touch.Type("ana@home");
        await Touch.Play("CreateEmailSubmitButton, 0.3");
    }

    public static Task SignIn() => Show(Container.Login);

    /// <summary>
    /// Submits without typing anything, so the email is the first thing found missing.
    /// </summary>
    public static Task SignInEmailMissing() => Show(Container.Login, "SignInSubmitButton, 0.3");

    public static async Task SignInPasswordMissing()
    {
        await Show(Container.Login, "SignInEmailInputField");
        await Touch.Type("ana@example.com");
        await Touch.Play("SignInSubmitButton, 0.3");
    }

    public static Task Forgot() => Show(Container.ForgotPassword);

    public static async Task ForgotSent()
    {
        await Show(Container.ForgotPassword);
        // Nothing is sent here; the prompt is switched on directly.
        Screen().ForgotPasswordEmailSentPrompt.SetActive(true);
    }

    public static Task NewPassword() => Show(Container.ChangePassword);

    public static async Task NewPasswordsDiffer()
    {
        await Show(Container.ChangePassword, "ChangePasswordNewInputField");
        // Only the first of the two password fields is filled, so they differ when the form is
        // submitted.
        await Touch.Type("sunflower");
        await Touch.Play("ChangePasswordSubmitButton, 0.3");
    }

    public static void Settings() => SampleGame.OverLobby(() => SettingsDialog.Display());

    /// <summary>With all features unlocked, and a long email address.</summary>
    public static async Task SettingsOfMember()
    {
        // The account is in place before Settings opens the dialog, which then shows this
        // credential.
        await Enter(new() { CredentialType = UserAccountCredentialType.EmailCredentials, CredentialKey = "wolfgang.amadeus.wolkenstein@mail.example.com" });
        Settings();
    }

    public static async Task SettingsOfGuest()
    {
        await Enter(new() { CredentialType = UserAccountCredentialType.DeviceCredentials });
        Settings();
    }

    /// <summary>A guest who has already played signs in to another account.</summary>
    public static async Task SignInLeavesGuest()
    {
        // Show signs in after this, so the flag only has an effect as long as SampleGame.SignIn
        // keeps the same player.
        GameState.Player.HasSetupAccount = true;
        await Show(Container.Login, "SignInEmailInputField");
        await Touch.Type("ana@example.com");
        await Touch.Play("SignInPasswordInputField");
        await Touch.Type("sunflower");
        await Touch.Play("SignInSubmitButton, 0.5");
    }

    /// <summary>The services run inside the game, and show the mails that they can't send.</summary>
    public static async Task ForgotOwnServices()
    {
        GameApp.Current.HasOwnServices = true;
        GameApp.Current.Services.Own<OwnMail>().Add("ana@example.com", "");
        await Show(Container.ForgotPassword, "ForgotPasswordEmailInputField");
        // Replaced after Show, so signing in and setting up the screen still use the earlier
        // manager, and only later requests, such as that of the submit button, are answered with
        // NoMail.
        ServiceLocator.Requests = new HttpRequestManager(new NoMailServices());
        await Touch.Type("ana@example.com");
        await Touch.Play("ForgotPasswordSubmitButton, 0.5");
    }

    public static void Delete() => SampleGame.OverLobby(DeleteAccountDialog.Display);

    public static async Task DeleteFailed()
    {
        await Enter(new() { CredentialType = UserAccountCredentialType.DeviceCredentials }, isCut: true);
        Delete();
        // Delete returns without waiting for its dialog, which needs this time to open before it
        // can take the text.
        await Touch.Wait(0.6);
        await Touch.Type("delete");
        await Touch.Play("DeleteAccountButton, 1");
    }

    public static void Deleted() => AccountDeletedDialog.Display("account_deleted").WrapErrors();

    public static void SignedOut() => AccountDeletedDialog.Display("account_signed_out").WrapErrors();

    /// <summary>Both devices have progress that the other one doesn't know.</summary>
    public static void SaveChoice()
    {
        // Both ages are counted from one moment: an hour for this device and two days for the
        // other.
        var now = GameTime.Now;
        SaveChoiceDialog.Display(Make("here", matches: 1248, gems: 12650, now.AddHours(-1)), Make("elsewhere", matches: 1243, gems: 8420, now.AddDays(-2))).WrapErrors();

        // Each save lists plays of its own device only, so neither contains the other and the
        // player has to choose. Timestamp.FromDateTime throws for a time that isn't UTC, so the
        // time passed in must be UTC.
        static Player Make(string device, int matches, int gems, DateTime time) => new()
        {
            PlayerStats = new() { GamesPlayed = matches },
            Wallet = { [KnownETs.Gems] = gems },
            Plays = { new DevicePlays { Device = device, Count = 1, LastOn = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(time) } },
        };
    }

    public static void Languages() => SampleGame.OverLobby(() => LocaleDialog.Display());

    /// <summary>
    /// Enters the sample board as a player with eight matches. The account is set last, after the
    /// board has been entered, so that it is the active one when the caller opens a dialog.
    /// </summary>
    private static async Task Enter(UserAccountCredentials credential, bool isCut = false)
    {
        GameState.Player.PlayerStats = new() { GamesPlayed = 8 };
        ServiceLocator.LTO.Init();
        GameState.Player.Experiments!.ReceiveRemoteConfig(new Dictionary<string, string> { [ExperimentNames.CreateAccountInSettings] = "1" });
        await new SampleBoard { IsCut = isCut }.Enter();
        ServiceLocator.UserAccountManager.UpdateActiveGameAccount(new UserAccount { UserAccountId = 1, SessionToken = "s", AccountCredentials = [credential] }, new GameAccount());
    }

    /// <summary>
    /// The container Account is the only one that can't be exited. The half second lets the screen
    /// appear before the steps look for its controls.
    /// </summary>
    private static async Task Show(Container container, string steps = "")
    {
        SampleGame.SignIn();
        var screen = EngineApp.Current.Layouts.Create<CreateAccountScreenView>("UI/Accounts/CreateAccountScreenView", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, "CreateAccount");
        await screen.Setup(new Args(container, CanExit: container != Container.Account));
        await Touch.Wait(0.5);
        await Touch.Play(steps);
    }

    /// <summary>
    /// Finds the view that Show created, so it can be used only after Show.
    /// </summary>
    private static CreateAccountScreenView Screen() => ServiceLocator.UI.SceneCanvas.GetComponentInChildren<CreateAccountScreenView>()!;

    private sealed class NoMailServices : HttpMessageHandler
    {
        /// <summary>
        /// The response keeps the default status 200, so the failure is told by the body alone. In
        /// this raw string double braces insert a value, while single ones are part of the JSON.
        /// </summary>
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(new HttpResponseMessage { Content = new StringContent($$"""{"Successful":false,"ErrorCode":{{UserAccountErrorCodes.NoMail}}}""") });
    }
}
