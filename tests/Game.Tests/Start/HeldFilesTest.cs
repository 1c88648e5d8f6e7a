using System.Diagnostics;

namespace Studio.Game.Tests;

/// <summary>
/// Virus scanners, copy programs and backups may lock the game's files. A file that can't be read at the moment must be treated neither as missing
/// nor as damaged.
/// </summary>
public sealed class HeldFilesTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>The error message names the file. Once it is unlocked, "Try again" loads the same player with all progress.</summary>
    [Theory]
    [InlineData("__identity*", false)]
    [InlineData("*.bytes", false)]
    // The services have lost their database, and the player gets a new id.
    [InlineData("*.bytes", true)]
    public void A_locked_file_stops_the_start_and_a_retry_loads_all_progress(string files, bool isAccountLost)
    {
        _game.StartAtHome(matches: 42);
        long player = _game.Do(() => GameState.Player.Id);
        _game.Do(() => SetFlagCommand.Create("played", 7).Enqueue());
        _game.Close();
        if (isAccountLost)
        {
            _game.RestartServices(() => Directory.Delete(_game.ServicesFolder, recursive: true));
            using var other = new StartedGame(_game);
            other.Start();
        }

        string[] held = Directory.GetFiles(_game.Game.DataFolder, files, SearchOption.AllDirectories);
        var locks = Array.ConvertAll(held, Hold);
        _game.OpenAgain();
        _game.Start();
        _game.WaitUntil(() => MainGame.Instance.PanicPopup.SceneObject.ActiveSelf);
        Assert.Equal("Trouble with a file", MainGame.Instance.PanicPopup.HeaderText.Text);
        Assert.Contains(Path.GetFileName(held.Order(StringComparer.Ordinal).First()), MainGame.Instance.PanicPopup.BodyText.Text, StringComparison.Ordinal);

        Array.ForEach(locks, file => file.Dispose());
        var first = MainGame.Instance;
        _game.Game.Do(MainGame.Instance.Restart);
        _game.WaitUntil(() => MainGame.Instance != first && (MainGame.Instance.IsPanicked || ServiceLocator.UI.SceneCanvas.Children.Count > 0));
        Assert.False(MainGame.Instance.IsPanicked, MainGame.Instance.LastPanickMessage);
        Assert.Equal((!isAccountLost, 7), _game.Do(() => (GameState.Player.Id == player, GameState.Player.GetFlag("played", 0))));
    }

    /// <summary>The game works without the store, and paid products are granted as soon as it opens.</summary>
    [Fact]
    public void The_store_opens_later_if_its_file_is_locked_at_startup()
    {
        _game.StartAtHome(matches: 42);
        _game.Close();
        string path = Path.Combine(_game.Game.DataFolder, "store.json");
        const string Book = """{"Payments":[],"Subscriptions":[]}""";
        File.WriteAllText(path, Book);
        using (Hold(path))
        {
            _game.OpenAgain();
            _game.Start();
            _game.WaitUntil(() => ServiceLocator.UI.SceneCanvas.Children.Count > 0);
            Assert.False(ServiceLocator.IapManager.HasCompletedLoading);
        }

        _game.WaitUntil(() => ServiceLocator.IapManager.HasCompletedLoading);
        Assert.Equal([path], Directory.GetFiles(_game.Game.DataFolder, "store.json*"));
        Assert.Equal(Book, File.ReadAllText(path));
    }

    [Fact]
    public void The_account_can_be_deleted_while_the_file_of_the_store_is_locked()
    {
        _game.StartAtHome(matches: 42);
        _game.Close();
        using (Hold(Path.Combine(_game.Game.DataFolder, "store.json")))
        {
            _game.Restart();
            _game.Tap("SettingsButton");
            _game.Tap("DeleteMyAccountButton");
            _game.Tap("RedButton");
            _game.WaitUntil(() => _game.Top is DeleteAccountDialog, 10, "The button does nothing");
            Assert.False(ServiceLocator.IapManager.HasCompletedLoading);
        }
    }

    /// <summary>Saving must not block the game's frames, and only repeated failures are reported.</summary>
    [Fact]
    public void A_locked_save_file_neither_blocks_the_game_nor_loses_progress()
    {
        using var device = TestDevice.Start();
        var simulation = device.Simulation;
        using (Hold(device.SavePath + ".new"))
        {
            long start = Stopwatch.GetTimestamp();
            SetFlagCommand.Create("played", 1).Enqueue();
            simulation.ForceSave();
            Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 0, 0.5);
            simulation.FinishWriting();
            simulation.Update();
            Assert.DoesNotContain(device.Log.Errors, line => line.Contains("Can't save files on this device", StringComparison.Ordinal));
        }

        // Nothing has changed since then, but the save is retried.
        device.App.Advance(10);
        simulation.Update();
        simulation.FinishWriting();
        using var restarted = TestDevice.Start(folder: device.App.DataFolder);
        Assert.Equal(1, restarted.Player.GetFlag("played", 0));
    }

    /// <summary>Services on the same device store the player record, too. Only if they also fail would the player lose progress by leaving.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_permanently_locked_save_file_is_reported_only_if_the_cloud_save_also_fails(bool isCloudFull)
    {
        var cloud = new TestCloud { SaveFails = isCloudFull };
        using var device = TestDevice.Start(cloud);
        device.App.HasOwnServices = true;
        using (Hold(device.SavePath + ".new"))
        {
            for (int i = 0; i < 5; i++)
            {
                device.SetFlag("played", i);
                device.App.Advance(10);
                device.Simulation.Update();
            }
        }

        Assert.Equal(isCloudFull, device.Log.Errors.Any(line => line.Contains("Can't save files on this device", StringComparison.Ordinal)));
    }

    /// <summary>
    /// Services must not count points that a kill could still remove from the record, because the points would then be earned and sent again.
    /// </summary>
    [Fact]
    public async Task A_save_counts_as_complete_only_after_it_is_written_to_disk()
    {
        using var device = TestDevice.Start();
        Task saved;
        using (Hold(device.SavePath + ".new"))
        {
            _ = SetFlagCommand.Create("played", 1).Enqueue();
            device.Simulation.ForceSave();
            saved = device.Simulation.WaitUntilSaved();
            device.App.Advance(1);
            Assert.False(saved.IsCompleted);
        }

        await saved.WaitAsync(TimeSpan.FromSeconds(10));
    }

    /// <summary>The third save replaces the second, which therefore only completes when the third has been written.</summary>
    [Fact]
    public void A_replaced_save_completes_together_with_the_newer_one()
    {
        using ManualResetEventSlim first = new(), begun = new(), last = new();
        var writer = new SaveWriter();
        writer.Write(first.Wait);
        var replaced = writer.Write(() => Assert.Fail("It was replaced"));
        writer.Write(() =>
        {
            begun.Set();
            last.Wait();
        });
        first.Set();
        begun.Wait();
        Assert.False(replaced.IsCompleted);
        last.Set();
        writer.Finish();
        Assert.True(replaced.IsCompletedSuccessfully);
    }

    /// <summary>Either of the two identity files is enough, and each save tries again to write a missing one.</summary>
    [Theory]
    [InlineData("__identity_copy.bin.new")]
    [InlineData("__identity_copy.bin.new", "__identity.bin.new")]
    public void A_new_player_keeps_the_same_identity_when_its_files_are_locked_at_first(params string[] refused)
    {
        Directory.CreateDirectory(_game.Game.DataFolder);
        var locks = Array.ConvertAll(refused, file => Hold(Path.Combine(_game.Game.DataFolder, file)));
        _game.Start();
        _game.WaitUntil(() => ServiceLocator.UserAccountManager.ActiveAccount is not null);
        Assert.Equal(refused.Length == 1, File.Exists(Path.Combine(_game.Game.DataFolder, "__identity.bin")));
        _game.WaitForLoad();
        long player = _game.Do(() => GameState.Player.Id);
        Array.ForEach(locks, file => file.Dispose());
        _game.Do(() => SetFlagCommand.Create("played", 7).Enqueue());
        _game.Game.Advance(11);
        _game.Kill();
        Assert.Equal(2, Directory.GetFiles(_game.Game.DataFolder, "__identity*").Length);
        _game.Start();
        _game.WaitForLoad();
        Assert.Equal((player, 7), _game.Do(() => (GameState.Player.Id, GameState.Player.GetFlag("played", 0))));
    }

    [Fact]
    public void Each_damaged_version_of_a_file_is_kept()
    {
        using var app = new GameApp();
        string path = Path.Combine(app.DataFolder, "save");
        foreach (string text in new[] { "first", "second" })
        {
            File.WriteAllText(path, text);
            GameFile.SetAside(path);
        }

        Assert.Equal(["first", "second"], Directory.GetFiles(app.DataFolder, "save*").Order(StringComparer.Ordinal).Select(File.ReadAllText));
    }

    private static FileStream Hold(string path) => new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
}
