/*
 * Plays through the account screen as a new guest, with an email address and with an external
 * account. Every test has its own game in the field, and the one about passwords adds a second
 * device that shares its services. The tests often read GameState and ServiceLocator directly,
 * which refer to the game that is running at that moment, so values of the first device must be
 * stored before the second one starts.
 */
using System.Text.RegularExpressions;

namespace Studio.Game.Tests;

/// <summary>The account screen, which is the first thing that a new player sees.</summary>
public sealed partial class AccountScreenTest : IDisposable
{
    private readonly StartedGame _game = new();

    /// <summary>
    /// xUnit creates an instance for each test and disposes of it afterwards, so no account is
    /// carried over from one test to another.
    /// </summary>
    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_starts_a_match_after_two_taps_and_is_not_asked_to_sign_up_again()
    {
        _game.Start();
        _game.Tap("GuestButton");
        _game.Tap("SubmitButton");
        _game.WaitUntil(() => _game.View is GameScreenView);
        Assert.Equal([], _game.Errors);

        _game.Reopen();
        _game.Start();
        // The view is null while nothing is shown yet. Any screen but the account screen will do,
        // since the player has already passed that one.
        _game.WaitUntil(() => _game.View is not (null or CreateAccountScreenView));
    }

    [Fact]
    public void A_double_tap_on_the_guest_button_does_not_skip_the_name_form()
    {
        _game.Start();
        _game.Tap("GuestButton", times: 2);
        // The second tap gets time to take effect. If it reached the next form, the panel for the
        // profile would be gone by now.
        _game.Game.Advance(3);
        Assert.True(Screen.Panels[(int)CreateAccountScreenView.Container.CreateProfile].ActiveSelf);
        _game.Tap("SubmitButton");
        _game.WaitUntil(() => _game.View is GameScreenView);
    }

    [Fact]
    public void Resetting_the_password_by_email_opens_the_same_account_on_another_device()
    {
        _game.Start();
        _game.Tap("SignUpButton");
        _game.Tap("CreateWithEmailButton");
        _game.Type("CreateEmailInputField", "ana@example.com");
        _game.Tap("CreateEmailSubmitButton");
        _game.Tap("EditAvatarButton");
        _game.Tap("SaveAvatarButton");
        _game.Type("ScreenNameInputField", "Ana");
        _game.Tap("SubmitButton");
        _game.WaitUntil(() => _game.View is GameScreenView);
        long player = GameState.Player.Id;
        // Stored together with the id, to prove later that the second device gets the profile and
        // not only the progress.
        string face = ServiceLocator.Social.Profiles.Me!.AvatarUrl;
        Assert.Equal([], _game.Errors);
        var simulation = (LocalSimulationManager)ServiceLocator.SimulationManager;
        simulation.ForceSave();
        // The second device loads the account from the services, so the save must have arrived
        // there first.
        _game.WaitUntil(() => simulation.RemoteSave.IsCompleted);

        using var second = new StartedGame(_game);
        second.Start();
        // From here on GameState belongs to the second device, which begins with a guest of its
        // own.
        Assert.NotEqual(player, GameState.Player.Id);
        second.Tap("SignInButton");
        second.Type("SignInEmailInputField", "ana@example.com");
        second.Type("SignInPasswordInputField", "sunflower");
        second.Tap("SignInSubmitButton");
        second.WaitUntil(() => Screen.SignInErrorText.Text.Length > 0);
        Assert.Equal(Loc.alize("login_unknown_error"), Screen.SignInErrorText.Text);

        // She never set a password, so she needs a mail to reset it. These services can't send mail, so the test opens the link in it.
        second.Tap("ForgotPasswordButton");
        second.Tap("ForgotPasswordSubmitButton");
        second.WaitUntil(() => Screen.ForgotPasswordErrorText.Text == Loc.alize("forget_password_no_mail"));
        string mail = "";
        // The files are read again on each attempt until the expected phrase is in them, so a mail
        // that is missing or only partly written isn't used too early. They lie in the first
        // game's folder, because both devices share its services.
        second.WaitUntil(() =>
            (mail = string.Concat(Directory.GetFiles(_game.ServicesFolder, "*.eml", SearchOption.AllDirectories).Select(File.ReadAllText))).Contains("stays as it is"));
        second.Game.Do(() => GameApp.Current.Services.Own<AppLinks>().Open(Link().Match(mail).Value));
        second.Tap("GreenButton");
        second.Type("ChangePasswordNewInputField", "sunflower");
        second.Type("ChangePasswordConfirmInputField", "sunflower");
        second.Tap("ChangePasswordSubmitButton");
        second.Tap("OkButton");
        second.WaitUntil(() => GameState.LoadComplete && GameState.Player?.Id == player);
        Assert.Equal(("Ana", face), (ServiceLocator.Social.Profiles.Me!.ScreenNameWithoutSuffix, ServiceLocator.Social.Profiles.Me.AvatarUrl));
        Assert.True(GameState.Player.HasSetupAccount);
        // These two are logged as errors on purpose, so that the services receive them.
        Assert.Equal(["Starting the reset password flow from a deep link", "Restarting game"], second.Errors);

        // The first device must ask for the new password, too.
        _game.Reopen();
        // The game is opened without Start, because it must stop at a dialog here. Closing that
        // dialog leads to a new guest instead of the account.
        _game.Game.Do(MainGame.Open);
        _game.Tap("OkButton");
        _game.WaitUntil(() => GameState.LoadComplete && GameState.Player is { HasSetupAccount: false });
        Assert.NotEqual(player, GameState.Player.Id);
    }

    /// <summary>
    /// The second word is cut to a capital initial: "Ana lopez" gives "Ana L". Two spaces leave an
    /// empty second word, so only "Ana" remains. For null the form must suggest the name that the
    /// profile already has.
    /// </summary>
    [Theory]
    [InlineData("Ana lopez", "Ana L")]
    [InlineData("Ana  Lopez", "Ana")]
    [InlineData("", null)]
    public void Signing_in_with_an_external_account_suggests_a_screen_name(string fullName, string? name)
    {
        _game.Game.SignInPartners = _ => new Partner(fullName);
        _game.Start();
        _game.Tap("SignUpButton");
        // The test shows the button itself, so that it can be tapped whether or not the screen
        // offers it on this system.
        _game.Do(() => Screen.ConnectAppleButton.SetActive(true));
        _game.Tap("ConnectAppleButton");
        _game.WaitUntil(() => _game.Find("ScreenNameInputField") is not null);
        Assert.Equal(name ?? _game.Do(() => ServiceLocator.Social.Profiles.Me!.ScreenNameWithoutSuffix), Screen.ScreenNameInputField.Text);
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// The cast fails if another screen is active, so this may only be used while the account
    /// screen is open.
    /// </summary>
    private static CreateAccountScreenView Screen => (CreateAccountScreenView)ServiceLocator.UI.ActiveScreen!;

    /// <summary>
    /// Matches from the app's own scheme up to the next white space, which is the whole link in the
    /// text of the mail.
    /// </summary>
    [GeneratedRegex(@"zomper://\S+")]
    private static partial Regex Link();

    /// <summary>
    /// Answers at once and passes the full name on as the first name, so any splitting and
    /// shortening has to happen in the game.
    /// </summary>
    private sealed class Partner(string fullName) : ISignInPartner
    {
        public Task<PartnerAccount?> SignIn(IReadOnlyList<string> permissions, bool isLimited = false) =>
            Task.FromResult<PartnerAccount?>(new(new string('a', 64), 1) { FirstName = fullName });

        public Task Invite(string message) => Task.CompletedTask;
    }
}
