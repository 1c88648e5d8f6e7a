/*
 * Drives whole games through their buttons and text fields to check accounts, the hand-over
 * between devices and the friends list. Open starts a guest and brings the game home, and a game
 * that is opened with another one reaches the same accounts. While one device takes over an
 * account, the device that had it must keep running to hand over its progress, so it is driven by
 * a separate task until a flag is set. ComeHome has to follow whatever may end in a match or leave
 * announcements on top of the lobby.
 */
namespace Studio.Game.Tests;

/// <summary>A guest compares scores with other players, creates an account, moves it to another device, and deletes it.</summary>
public sealed class AccountRoadTest
{
    [Fact]
    public async Task An_account_can_be_created_used_on_other_devices_and_deleted()
    {
        using var home = Open();
        home.Tap("LeaderboardButton");
        // The list is filled after the screen has opened, so the cells have to be awaited before
        // the player's own one is looked for.
        home.WaitUntil(() => home.FindAll<LeaderboardCell>().Count > 5);
        Assert.Single(home.FindAll<LeaderboardCell>(), cell => cell.MeBackground.ActiveSelf);
        home.PressBack();

        home.Tap("SettingsButton");
        home.Tap("SignInButton");
        home.Tap("BackButton");
        ComeHome(home);
        home.Tap("SettingsButton");
        home.Tap("SignUpButton");
        home.Tap("CreateWithEmailButton");
        home.Type("CreateEmailInputField", "ana@example.com");
        home.Tap("CreateEmailSubmitButton");
        home.Type("ScreenNameInputField", "Ana");
        home.Tap("SubmitButton");
        ComeHome(home);
        home.Tap("SettingsButton");
        Assert.Equal("Signed in as ana@example.com", home.Text("ExistingAccountText"));
        // The id identifies the account on the other devices, where a guest with another id is
        // playing at first.
        long player = home.Do(() => GameState.Player.Id);
        home.Do(() => ServiceLocator.SimulationManager.ForceSave());
        // The save runs in the background, and it must have arrived before another device can load
        // this account.
        home.WaitUntil(() => home.Do(() => ((LocalSimulationManager)ServiceLocator.SimulationManager).RemoteSave.IsCompleted));
        Assert.Empty(home.Errors);

        // Progress from just before the password is changed on the other device.
        home.Do(() => GrantResourceCommand.Create(KnownETs.Gems, 30, "test", null).Enqueue().WrapErrors());
        // This includes the 30 gems, which were granted after the forced save. The second device
        // can only show the same number if the first one hands over its latest progress.
        int known = home.Do(() => GameState.Player.GetGems(GameTime.Now));

        using var away = Open(home);
        home.ShowMailTo(away);
        // Kept to prove that the device stays with its guest until the player confirms the switch.
        long guest = away.Do(() => GameState.Player.Id);
        away.Tap("SettingsButton");
        away.Tap("SignInButton");
        away.Type("SignInEmailInputField", "ana@example.com");
        away.Tap("ForgotPasswordButton");
        away.Tap("ForgotPasswordSubmitButton");
        away.Tap("GreenButton");
        away.Type("ChangePasswordNewInputField", "sunflower");
        away.Type("ChangePasswordConfirmInputField", "sunflower");
        away.Tap("ChangePasswordSubmitButton");
        away.Tap("CancelButton");
        // An unwanted switch would need some time to show, so the game runs on before the id is
        // compared.
        away.Run(2);
        Assert.Equal(guest, away.Do(() => GameState.Player.Id));
        away.Tap("ChangePasswordSubmitButton");

        // Both games must run at the same time, because one waits for the other.
        bool isChanged = false;
        // The flag crosses threads, hence the volatile access. It is set only after the gems were
        // compared, and the task is awaited before this test drives the first device again.
        var handingOver = Task.Run(() => home.WaitUntil(() => Volatile.Read(ref isChanged)));
        away.Tap("RedButton");
        away.Tap("OkButton");
        away.WaitUntil(() => away.Do(() => GameState.LoadComplete && GameState.Player?.Id == player));
        Assert.Equal(known, away.Do(() => GameState.Player.GetGems(GameTime.Now)));
        Volatile.Write(ref isChanged, true);
        await handingOver;

        // The first device is signed out at once, because the password has changed.
        home.WaitUntil(() => home.Do(() => home.Top is AccountDeletedDialog && home.Text("BodyText") == Loc.alize(LocalizationSheet.System, "account_signed_out_body")));
        home.Tap("OkButton");
        home.WaitUntil(() => home.CanReach("SignInEmailInputField"), what: "The form to sign in doesn't open");

        // A third device gets all progress made on the second one up to now.
        ComeHome(away);
        away.Do(() => GrantResourceCommand.Create(KnownETs.Gems, 700, "test", null).Enqueue().WrapErrors());
        // No save is forced after these 700 gems, so the third device only gets them if the second
        // one saves while it is being replaced.
        int gems = away.Do(() => GameState.Player.GetGems(GameTime.Now));
        using var third = Open(home);
        third.Tap("SettingsButton");
        third.Tap("SignInButton");
        third.Type("SignInEmailInputField", "ana@example.com");
        third.Type("SignInPasswordInputField", "sunflower");
        third.Tap("SignInSubmitButton");
        bool isIn = false;
        // The same hand-over as before, now from the second device to the third.
        var saving = Task.Run(() => away.WaitUntil(() => Volatile.Read(ref isIn)));
        third.Tap("RedButton");
        third.WaitUntil(() => third.Do(() => GameState.LoadComplete && GameState.Player?.Id == player));
        Assert.Equal(gems, third.Do(() => GameState.Player.GetGems(GameTime.Now)));
        Volatile.Write(ref isIn, true);
        await saving;
        // The device that lost the account must have stopped, or it could go on playing with an
        // outdated record.
        Assert.True(away.Do(() => MainGame.Instance.IsPanicked));

        // Without the services nothing is deleted, and the player is told so.
        ComeHome(third);
        // Only the request to delete the account fails. All others still reach the services, so
        // the failure can't come from being offline.
        third.Answering = (request, send) => request.RequestUri!.Query.Contains("DeleteAccount", StringComparison.Ordinal) ? throw new HttpRequestException("Nobody answers") : send();
        third.Tap("SettingsButton");
        Delete(third);
        third.WaitUntil(() => third.Top is AlertDialog);
        Assert.Equal(Loc.alize("delete_account_failed_body"), third.Text("BodyText"));
        third.Tap("OkButton");
        // The settings are still open after the alert, so the deletion can be repeated without
        // opening them again.
        third.Answering = (_, send) => send();
        Delete(third);
        third.WaitUntil(() => third.Top is AccountDeletedDialog);
        // The back button must not dismiss this dialog, because its OK button is needed in the
        // next step.
        third.PressBack();
        third.Tap("OkButton");
        // The game starts over with a new guest, who has no account yet and whose id must differ
        // from the deleted one.
        third.WaitUntil(() => third.Do(() => GameState.LoadComplete && GameState.Player is { HasSetupAccount: false }));
        Assert.NotEqual(player, third.Do(() => GameState.Player.Id));
    }

    [Fact]
    public void An_email_address_can_be_submitted_again_after_the_response_was_lost()
    {
        using var game = Open();
        game.Tap("SettingsButton");
        game.Tap("SignUpButton");
        game.Tap("CreateWithEmailButton");
        game.Type("CreateEmailInputField", "ana@example.com");
        // The request is sent before the exception is thrown, so the services have attached the
        // address although the game sees a failure. The second attempt then meets an address that
        // already belongs to this player, and must succeed.
        game.Answering = async (request, send) =>
        {
            var answer = await send();
            return request.RequestUri!.Query.Contains("AttachCredentials", StringComparison.Ordinal) ? throw new HttpRequestException("The line broke") : answer;
        };
        game.Tap("CreateEmailSubmitButton");
        game.WaitUntil(() => game.Find<CreateAccountScreenView>().CreateEmailErrorText.Text.Length > 0);
        game.Answering = (_, send) => send();
        game.Tap("CreateEmailSubmitButton");
        game.Tap("SubmitButton");
        ComeHome(game);
        game.Tap("SettingsButton");
        Assert.Equal("Signed in as ana@example.com", game.Text("ExistingAccountText"));
    }

    [Fact]
    public void Players_who_connect_to_the_friends_network_see_each_other_in_the_friends_list()
    {
        using var ana = Open();
        Meet(ana);
        // Without friends the list has no cells at all, not even the player's own. With one friend
        // it has two.
        Assert.Empty(ana.FindAll<LeaderboardCell>());
        using var ben = Open(ana);
        Meet(ben);
        Assert.Equal(2, ben.FindAll<LeaderboardCell>().Count);
        Assert.Empty(ben.Errors);

        // The first player's open list shows the second one, too.
        ana.WaitUntil(() => ana.Do(() => ana.FindAll<LeaderboardCell>().Count) == 2);
    }

    /// <summary>
    /// Opens the friends tab and connects. The game runs on afterwards, so that the list can fill
    /// before its cells are counted.
    /// </summary>
    private static void Meet(StartedGame game)
    {
        game.Tap("LeaderboardButton");
        game.Tap("FriendsTab");
        game.Tap("ConnectButton");
        game.Tap("OkButton");
        game.Run(1);
    }

    /// <summary>
    /// Needs the settings to be open. The account is only deleted after a confirmation and after
    /// the word DELETE was typed.
    /// </summary>
    private static void Delete(StartedGame game)
    {
        game.Tap("DeleteMyAccountButton");
        game.Tap("RedButton");
        game.Type("InputText", "DELETE");
        game.Tap("DeleteAccountButton");
    }

    /// <summary>Opens the home screen for a guest who has unlocked friends and leaderboards.</summary>
    private static StartedGame Open(StartedGame? other = null)
    {
        var game = new StartedGame(other);
        game.StartFirstMatch();
        game.Do(() => GameState.Player.PlayerStats = new() { GamesPlayed = 8 });
        game.Do(() => SetFlagCommand.Create(MatchTutorials.MainFlag, 1).Enqueue());
        ComeHome(game);
        game.Do(() => ServiceLocator.UXScripts.ForceCompleteCurrentScript());
        return game;
    }

    /// <summary>Leaves the match that was resumed, and closes the announcements of unlocked features.</summary>
    private static void ComeHome(StartedGame game)
    {
        // The game may open in the match or in the lobby, so either is awaited before deciding
        // whether a match has to be left.
        game.WaitUntil(() => game.Do(() => game.View is { State: ScreenState.Shown } and (GameScreenView or LobbyScreenView)));
        if (game.Do(() => game.View is GameScreenView))
        {
            game.Do(() => game.View!.Back());
        }

        game.WaitUntil(() => game.Do(() => game.View is LobbyScreenView { State: ScreenState.Shown }));
        // The game runs before each check, because a further announcement may open only after the
        // last one was closed. The loop ends once nothing has appeared in that time.
        for (game.Run(2); game.Top is not null; game.Run(2))
        {
            game.PressBack();
        }
    }
}
