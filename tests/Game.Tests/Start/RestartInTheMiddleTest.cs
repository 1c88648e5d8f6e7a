/*
 * Begins an operation in a running game, restarts the game before the operation ends, and checks
 * that the new session works. RestartAt performs this cycle and recognizes the new session by a
 * changed MainGame.Instance. The steps of a test share one game, so a season's end or a prize that
 * is still pending carries over into the next step. Two tests let a held reply or a slow file
 * arrive only after the restart, and another stops the simulation to provoke the error popup.
 */
namespace Studio.Game.Tests;

/// <summary>
/// The game restarts, as after a long pause, while it waits for the player, a service or an advert. Nothing from before may continue.
/// </summary>
public sealed class RestartInTheMiddleTest : IDisposable
{
    private const int Prize = 77;

    private readonly StartedGame _game = new();

    /// <summary>
    /// Looks up the state at each call, so after a restart it tells what the new session knows.
    /// </summary>
    private static bool HasSeasonNews => ZomperSeasonsManager.HasPendingOutcome(ServiceLocator.ZomperSeasons.GetState());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_restart_cancels_pending_operations_and_a_match_can_be_opened_afterwards()
    {
        _game.StartAtHome(matches: 42);
        _game.Do(() => ServiceLocator.ZomperSeasons.GetState().PendingSeasonOutcome = ZomperSeasonsOutcome.Promoted);
        RestartAt("a season's end", () => ServiceLocator.Zomper.TellOfSeasons().WrapErrors(), () => _game.Top is ZomperSeasonsSeasonCompletedDialog);
        Assert.True(HasSeasonNews, "The end of the season counts as seen");
        // Nothing asks for the dialog this time: the new session must open it by itself.
        _game.WaitUntil(() => _game.Top is ZomperSeasonsSeasonCompletedDialog, 20, "The end of the season isn't told again");
        _game.Run(1);
        _game.Tap("ContinueButton");
        // The news must be gone before the next steps, because RestartAt skips its check of the
        // home screen and the match while any is pending.
        _game.WaitUntil(() => !HasSeasonNews);

        var prize = new PaidPrize { EventId = Prize, Chest = "wood", Rank = 1, Grants = { Grant.OfResource(KnownETs.Gems, 4) } };
        _game.Do(() => KeepPrizeCommand.Create(prize).Enqueue().WrapErrors());
        RestartAt("a prize", () => ServiceLocator.Events.Unseen.HandOut(() => true).WrapErrors(), () => _game.Top is EventChestOverlayDialog);
        Assert.Contains(GameState.Player.UnseenPrizes, unseen => unseen.EventId == Prize);

        // This condition is true from the start, so the restart doesn't wait for a sign of the
        // match. The next step waits until the loading screen exists.
        RestartAt("play", () => ServiceLocator.Zomper.BeginPlayNewMatch("test").WrapErrors(), () => true);
        RestartAt("a match that is opening", () => ServiceLocator.Zomper.BeginPlayNewMatch("test").WrapErrors(), () => LoadingScreen.Instance is not null);
        RestartAt("a video", () => SpawnRewardedVideo.ForGems("test", 1000).WrapErrors(), () => _game.Top is VideoAdvertDialog);
        // The video would have granted 1000 gems, so a smaller balance proves that the reward
        // wasn't paid.
        Assert.True(GameState.Player.GetGems(GameTime.Now) < 1000, "Nobody has seen the video");
        RestartAt(
            "the store", () => ServiceLocator.Purchases.Buy(new(KnownETs.IapSkipItsOffer, "test")).WrapErrors(), () => _game.FindAll<StoreSheet>().Count > 0);
        RestartAt("a gift", () => IAPCelebrationDialog.Display(KnownETs.Gems, 5, isSystemDialog: false).WrapErrors(), () => _game.Top is not null);
        RestartAt("a question", () => ServiceLocator.UI.BeginPromptQuit().WrapErrors(), () => _game.Top is ConfirmDialog);
        RestartAt("a screen", () => ServiceLocator.UI.ActiveScene!.ShowScreen(MainScene.PlayerStatsScreenViewId), () => true);
        RestartAt(
            "the table's settings",
            () => _game.OpenMatch(_game.StartTurn(turn => turn.Dice.Add([1, 1, 1, 5, 3, 2])).Id),
            () => _game.Screen is { State: ScreenState.Shown });
    }

    [Fact]
    public void A_late_reply_to_a_save_from_before_a_restart_does_not_stop_the_new_session()
    {
        _game.StartAtHome(matches: 42);
        var answer = new TaskCompletionSource();
        _game.Hold("Storage", answer.Task);
        Earn();
        _game.Do(ServiceLocator.SimulationManager.ForceSave);
        // The answer is still outstanding here, so the reply can only arrive after the restart
        // below.
        _game.WaitUntil(() => !_game.IsHolding("Storage"));
        // The save is already under way, so there is nothing left to begin.
        RestartAt("a save", () => { }, () => true);

        answer.SetResult();
        // Alternates game time with real time, 5 seconds and at least half a second in total, so
        // that the late reply can arrive from another thread and be handled in a frame.
        for (int i = 0; i < 50; i++)
        {
            _game.Run(0.1);
            Thread.Sleep(10);
        }

        Assert.True(Earn());
        Assert.False(MainGame.Instance.IsPanicked);
    }

    /// <summary>A named pipe simulates a file on a slow disk.</summary>
    [Fact]
    public void A_profile_picture_chosen_before_a_restart_does_not_open_the_crop_dialog_afterwards()
    {
        _game.StartAtHome(matches: 42);
        string file = Path.Combine(_game.ServicesFolder, "holiday.png");
        // Opening a pipe for reading blocks until something opens it for writing, so the picture
        // can't be loaded before the bytes are written below.
        System.Diagnostics.Process.Start("mkfifo", file).WaitForExit();
        _game.Host.FilePicker = (_, _) => file;
        _game.Do(ServiceLocator.UI.SystemCanvas.GetOrAddComponent<ProfilePictureUploadWidget>().Begin);
        var before = MainGame.Instance;
        _game.Do(before.Restart);
        _game.WaitUntil(() => MainGame.Instance != before);
        _game.Run(0.1);
        _game.WaitForLoad();
        // The picture is a valid one. Otherwise the dialog could stay away merely because the file
        // can't be decoded.
        File.WriteAllBytes(file, Studio.Engine.SpriteStore.Default.Find("avatars/lion")!.ToPng());
        // Reading takes real time, which Run doesn't guarantee. The frames after it would show a
        // dialog that opens late.
        Thread.Sleep(500);
        _game.Run(3);
        Assert.Empty(_game.FindAll<SetCustomProfilePictureDialog>());
    }

    [Fact]
    public void A_command_after_the_simulation_has_stopped_shows_an_error_that_restarts_the_game()
    {
        _game.StartAtHome(matches: 42);
        var before = MainGame.Instance;
        _game.Do(ServiceLocator.SimulationManager.Stop);
        Assert.False(Earn());
        _game.WaitUntil(() => before.PanicPopup.SceneObject.ActiveSelf);
        _game.Run(1);
        // The popup belongs to the stopped session, so its button is taken from the old instance.
        _game.Tap(before.PanicPopup.ButtonGO);
        _game.WaitUntil(() => MainGame.Instance != before);
        _game.WaitForLoad();
        Assert.True(Earn());
    }

    /// <summary>
    /// Returns whether the command succeeded, so a test can also expect a refusal, as after the
    /// simulation has stopped.
    /// </summary>
    private bool Earn() => _game.Do(() => GrantResourceCommand.Create(KnownETs.Gems, 5, "test", null).Enqueue()).Result.Successful;

    /// <summary>Restarts the game during an operation. Afterwards the home screen must work, and the first tap must open a match.</summary>
    private void RestartAt(string what, Action begin, Func<bool> isUnderWay)
    {
        _game.Do(begin);
        _game.WaitUntil(isUnderWay, 20, $"There is no restart in the middle of {what}, which");
        // Kept from before the restart, because the static property refers to the new game
        // afterwards.
        var before = MainGame.Instance;
        _game.Do(before.Restart);
        _game.WaitUntil(() => MainGame.Instance != before);
        _game.Run(0.1);
        _game.WaitForLoad();
        Assert.False(ServiceLocator.Purchases.IsBuying);
        Assert.False(AdvertBreak.Current.IsOn);
        _game.Run(2);
        // The restart itself may be logged as an error, but nothing else may. An empty log passes,
        // too.
        Assert.True(_game.Errors.All(error => error.Contains("Restarting game", StringComparison.Ordinal)), $"After {what}: {string.Join('\n', _game.Errors)}");
        Assert.False(MainGame.Instance.IsPanicked);
        // Pending news or prizes can open dialogs of their own at home, so the match isn't tried
        // and the caller checks them instead.
        if (HasSeasonNews || GameState.Player.UnseenPrizes.Count > 0)
        {
            return;
        }

        _game.GoHome();
        _game.Do(() => ServiceLocator.Zomper.BeginPlayNewMatch("test")).WrapErrors();
        _game.WaitUntil(() => _game.Screen is { State: ScreenState.Shown }, 20, $"After {what} no match opens, which should");
        // Leaves the match, so that the next operation begins at home.
        _game.GoHome();
    }
}
