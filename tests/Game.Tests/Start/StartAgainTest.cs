/*
 * Runs the whole game against services in this process, and checks what the player keeps or sees
 * when a start, a connection or a restart is disturbed. Each test sets up its disturbance on its
 * own StartedGame, runs frames until the game has reacted, and then reads static state such as
 * MainGame.Instance, GameState and ServiceLocator. A restart replaces objects behind these, so
 * tests that compare across one keep the old references first. Loading also counts as complete
 * after an error, which is why many tests check the panic state as well.
 */
using System.Net.Http.Json;
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class StartAgainTest : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no device folder or
    /// services are shared between cases.
    /// </summary>
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Starting_without_a_connection_shows_an_error_and_can_be_retried()
    {
        // Has to come before the start, so that the very first request already throws in the
        // connection.
        _game.IsOnline = false;
        _game.Start();
        _game.WaitUntil(() => MainGame.Instance.PanicPopup.SceneObject.ActiveSelf);
        Assert.Equal("No connection", MainGame.Instance.PanicPopup.HeaderText.Text);
        Assert.StartsWith("We can't reach", MainGame.Instance.PanicPopup.BodyText.Text);

        _game.Host.PostKey(Key.Escape);
        _game.Game.Advance(0.1);
        Assert.False(ServiceLocator.UI.IsDialogOpen);

        _game.IsOnline = true;
        // LoadComplete may still be true from the failed start, so the test first waits for a new
        // instance and only then for its loading.
        var first = MainGame.Instance;
        _game.Game.Do(MainGame.Instance.Restart);
        _game.WaitUntil(() => MainGame.Instance != first);
        _game.WaitForLoad();
        Assert.Equal((false, ""), (MainGame.Instance.IsPanicked, MainGame.Instance.LastPanickMessage));
        _game.WaitUntil(() => ServiceLocator.UI.SceneCanvas.Children.Count > 0);
    }

    [Fact]
    public void A_new_player_is_told_to_wait_when_too_many_accounts_were_just_created()
    {
        bool isFull = false;
        // Holds back the game's first request for an account until 100 others have been created at
        // the same address, so the game's own is at least the 101st. The flag is set before the
        // loop, so a repeated request doesn't create another hundred.
        _game.Answering = async (request, send) =>
        {
            if (!isFull && request.RequestUri!.Query.Contains("CreateAccount", StringComparison.Ordinal))
            {
                isFull = true;
                // A separate client, because requests through the game's connection would come
                // back to this function.
                using var client = new HttpClient();
                for (int i = 0; i < 100; i++)
                {
                    var account = new { appId = GameConstants.AppId, credentials = new[] { new { credentialType = 1, credentialKey = Guid.NewGuid().ToString() } } };
                    (await client.PostAsJsonAsync(request.RequestUri, account)).EnsureSuccessStatusCode();
                }
            }

            return await send();
        };
        _game.Start();
        _game.WaitUntil(() => MainGame.Instance.PanicPopup.SceneObject.ActiveSelf);
        Assert.StartsWith("So many people", MainGame.Instance.PanicPopup.BodyText.Text);
    }

    [Fact]
    public void A_connection_that_breaks_while_opening_is_reopened()
    {
        int lines = 0;
        var open = _game.Game.OpenSocket;
        // Wraps the function that StartedGame has installed, so its tracking of the line still
        // works. This must happen after the app is opened and before it starts, since Reopen
        // creates a new Game without the wrapper.
        _game.Game.OpenSocket = async (address, end) =>
        {
            var line = await open(address, end);
            if (++lines == 1)
            {
                line.Abort();
            }

            return line;
        };
        _game.Start();
        // Requires exactly one reconnection: the first line was aborted, and the chat has to be
        // connected while the second is the latest.
        _game.WaitUntil(() => lines == 2 && ServiceLocator.Social.Chat.IsConnected, 30);
    }

    [Fact]
    public void Progress_is_kept_after_a_restart_and_after_closing_the_game()
    {
        _game.Start();
        long id = GameState.Player.Id;
        SetFlag("before_restart");
        _game.Game.Do(MainGame.Instance.Restart);
        _game.WaitUntil(() => !GameState.IsRestarting);
        _game.WaitForLoad();
        Assert.True(GameState.Player.Flags.ContainsKey("before_restart"));

        SetFlag("before_end");
        // Closing finishes pending saves, so the flag may be expected afterwards. Kill would not
        // fit here.
        _game.Reopen();
        _game.Start();
        Assert.Equal(id, GameState.Player.Id);
        Assert.True(GameState.Player.Flags.ContainsKey("before_end"));
    }

    [Fact]
    public void A_player_lost_by_the_services_is_restored_from_the_device_save()
    {
        _game.Start();
        long id = GameState.Player.Id;
        SetFlag("before_loss");
        // The match refers to the player by id, so it shows whether a restore under a new id also
        // updates references inside saved matches.
        string match = _game.Game.Do(() =>
        {
            var created = new LocalMatch { UniqueId = "kept", GameState = new() { Players = { new MatchGamePlayer { PlayerId = id }, new MatchGamePlayer { PlayerId = 7 } } } };
            GameState.Player.LocalMatches[created.UniqueId] = created;
            return created.UniqueId;
        });
        // The folder is deleted while the services are stopped. They come back empty at the same
        // address, which the game still uses.
        _game.RestartServices(() => Directory.Delete(_game.ServicesFolder, recursive: true));

        // Another player gets the old id in the meantime.
        using var other = new StartedGame(_game);
        other.Start();
        Assert.Equal(id, GameState.Player.Id);

        // The static state belongs to the other game since it was created, so this one must be
        // made current again before it is closed and checked.
        _game.Game.MakeCurrent();
        _game.Reopen();
        _game.Start();
        Assert.Equal("", MainGame.Instance.LastPanickMessage);
        Assert.NotEqual(id, GameState.Player.Id);
        Assert.True(GameState.Player.Flags.ContainsKey("before_loss"));
        Assert.Equal(GameState.Player.Id, GameState.Player.LocalMatches[match].GameState.MyPlayer?.PlayerId);
        id = GameState.Player.Id;
        // A second start must find the restored account again, not create yet another one.
        _game.Reopen();
        _game.Start();
        Assert.Equal(id, GameState.Player.Id);
        Assert.True(GameState.Player.Flags.ContainsKey("before_loss"));
    }

    [Fact]
    public void Progress_is_restored_from_the_device_when_the_service_database_and_backup_are_damaged()
    {
        _game.Start();
        SetFlag("before_damage");
        _game.RestartServices(() =>
        {
            // The pattern also matches the backup and any files beside the database, so the
            // services have no intact copy to fall back on.
            foreach (string file in Directory.EnumerateFiles(_game.ServicesFolder, "services.db*"))
            {
                File.WriteAllBytes(file, new byte[10_000]);
            }
        });
        // The first round restores the progress, and the second checks that it also survives a
        // normal restart of the services.
        for (int starts = 0; starts < 2; starts++)
        {
            _game.Reopen();
            _game.Start();
            Assert.Equal("", MainGame.Instance.LastPanickMessage);
            Assert.True(GameState.Player.Flags.ContainsKey("before_damage"));
            _game.RestartServices(() => Assert.True(File.Exists(Path.Combine(_game.ServicesFolder, "services.db.backup.damaged-1"))));
        }
    }

    [Fact]
    public void The_game_starts_even_if_downloaded_content_cannot_be_written_to_disk()
    {
        // A folder with the name of the file makes every write fail, even as root.
        foreach (string file in new[] { ManifestManager.ManifestFileName, "GameData.zip.fetched", "LocData-en-US.bin.fetched" })
        {
            Directory.CreateDirectory(Path.Combine(_game.Game.DataFolder, file + ".new"));
        }

        _game.Start();
        Assert.Equal("", MainGame.Instance.LastPanickMessage);
        _game.WaitUntil(() => ServiceLocator.UI.IsDialogOpen);
    }

    [Fact]
    public void A_restart_cancels_open_queued_and_late_dialogs()
    {
        _game.Start();
        // The first dialog occupies layer 0, so the second has to wait in that layer's queue.
        // Together with the late one, this covers three states in which a restart can meet a
        // dialog.
        var answers = _game.Game.Do(() => new[]
        {
            AlertDialog.Display("Shown", ""),
            new AlertDialogParams { Header = "Waits for the first one's layer", DialogLayer = 0 }.Open(),
        });
        Assert.Single(ServiceLocator.UI.QueuedDialogs[0]);
        // Code that is still running after the restart tries to open another dialog.
        var ui = ServiceLocator.UI;
        var late = new AlertDialogParams { Header = "Too late" };
        _game.Game.Do(() =>
        {
            MainGame.Instance.Restart();
            ui.ShowDialog(late);
        });
        _game.Game.Advance(0.1);
        _game.WaitForLoad();
        // Canceled tasks let code that awaits an answer end, instead of waiting forever.
        Assert.All(answers.Append(late.Promise.Task), answer => Assert.True(answer.IsCanceled));
        Assert.False(ServiceLocator.UI.IsDialogOpen);
    }

    /// <summary>
    /// The limit is 15 * 60 = 900 seconds, and these values lie one second on either side. The
    /// short frames in Pause are too brief to carry 899 across it.
    /// </summary>
    [Theory]
    [InlineData(899, false)]
    [InlineData(901, true)]
    public void The_game_restarts_after_an_absence_of_more_than_fifteen_minutes(int seconds, bool restarts)
    {
        _game.Start();
        Pause(true);
        _game.Engine.Clock.Skip(seconds);
        Pause(false);
        // The restart may still be pending or already be loading, depending on how far the frames
        // have got.
        Assert.Equal(restarts, GameState.IsRestarting || !GameState.LoadComplete);
    }

    [Theory]
    [InlineData("banner")]
    [InlineData("league")]
    [InlineData("numbers")]
    [InlineData("turn")]
    public void A_restart_after_a_long_absence_causes_no_errors_from_interrupted_activities(string what)
    {
        // Each case leaves something unfinished, such as a delayed animation or an open table,
        // which could still run when its objects are gone.
        _game.StartAtHome(matches: 42);
        _game.Do(() =>
        {
            switch (what)
            {
                case "banner":
                    FlyUpText.Play(KnownETs.Gems, 5, delay: 100, system: true).WrapErrors();
                    break;
                case "league":
                    LobbyScreenView.OpenLeagues("test");
                    break;
                case "numbers":
                    ServiceLocator.UI.ActiveScene!.ShowScreen(MainScene.PlayerStatsScreenViewId);
                    break;
                default:
                    _game.OpenMatch(_game.StartTurn(turn => turn.Dice.Add([1, 1, 1, 5, 3, 2])).Id);
                    break;
            }
        });
        Pause(true);
        _game.Engine.Clock.Skip(901);
        Pause(false);
        _game.WaitForLoad();
        // Gives leftovers of the old session time to fail. The list must then hold only the
        // message of the restart itself.
        _game.Run(3);
        Assert.Equal(["Restarting game"], _game.Errors);
    }

    [Theory]
    [InlineData("Identity")]
    [InlineData("Storage")]
    [InlineData("Social")]
    public void A_late_response_to_an_abandoned_start_changes_nothing(string service)
    {
        var answer = new TaskCompletionSource();
        _game.Hold(service, answer.Task);
        // Start would wait for loading to finish, which can't happen while the response is held.
        _game.Game.Do(MainGame.Open);
        // Holding ends once the request has reached the connection, where it then waits for the
        // answer task. Only this one request is delayed, so the restarted game can load normally.
        _game.WaitUntil(() => !_game.IsHolding(service));
        _game.Game.Do(MainGame.Instance.Restart);
        _game.WaitUntil(() => !GameState.IsRestarting);
        _game.WaitForLoad();
        Assert.False(MainGame.Instance.IsPanicked);
        var player = GameState.Player;
        var matches = ServiceLocator.Matches;
        var storage = ServiceLocator.StorageManager;

        answer.SetResult();
        // Runs one second of game time over at least half a second of real time, because the
        // services respond in real time.
        for (int i = 0; i < 50; i++)
        {
            _game.Game.Advance(0.02);
            Thread.Sleep(10);
        }

        Assert.Same(player, GameState.Player);
        Assert.Same(matches, ServiceLocator.Matches);
        Assert.Same(storage, ServiceLocator.StorageManager);
        long id = player.Id;
        // The late response must not have changed the identity saved on the device either.
        _game.Reopen();
        _game.Start();
        Assert.Equal(id, GameState.Player.Id);
    }

    [Fact]
    public void Time_when_the_computer_was_asleep_does_not_count_as_play_time()
    {
        _game.Start();
        _game.Game.Advance(1);
        long played = GameState.Player.SessionSeconds;
        _game.Game.Do(() => _game.Engine.PassOver(600));
        _game.Game.Advance(61);
        // If the sleep counted, the difference would be about 661 seconds instead of 61.
        Assert.InRange(GameState.Player.SessionSeconds - played, 60, 70);
        Assert.Equal(600, MainGame.GetLastSuspendDuration(), 1f);

        // Eight hours exceed the fifteen minutes after which the game restarts, unlike the ten
        // minutes before.
        _game.Engine.PassOver(8 * 3600);
        _game.Game.Advance(0.02);
        Assert.True(GameState.IsRestarting || !GameState.LoadComplete);
    }

    [Fact]
    public void A_window_left_open_for_days_counts_only_days_with_player_input()
    {
        _game.StartAtHome(matches: 42);
        var (days, played) = (GameState.Player.DauCount, GameState.Player.GetFlag(AchievementsManager.DayFlag, 0));
        _game.Engine.Clock.Skip(3 * 86400);
        _game.Run(1);
        Assert.Equal((days, played), (GameState.Player.DauCount, GameState.Player.GetFlag(AchievementsManager.DayFlag, 0)));

        _game.TapAt(System.Numerics.Vector2.Zero, times: 3);
        _game.Run(1);
        // One day with input adds one to the count, even after three taps. The flag follows the
        // calendar instead, and moves on by all three days.
        Assert.Equal((days + 1, played + 3), (GameState.Player.DauCount, GameState.Player.GetFlag(AchievementsManager.DayFlag, 0)));
    }

    private void SetFlag(string name) => _game.Game.Do(() => SetFlagCommand.Create(name, 1).Enqueue().WrapErrors());

    /// <summary>
    /// Runs frames after posting the event, so that the game has handled the pause before a test
    /// moves the clock.
    /// </summary>
    private void Pause(bool paused)
    {
        _game.Host.Post(new HostEvent(paused ? HostEventKind.Paused : HostEventKind.Resumed));
        _game.Game.Advance(0.02);
    }
}
