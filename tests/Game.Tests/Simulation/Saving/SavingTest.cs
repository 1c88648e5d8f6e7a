/*
 * Checks when progress is written to the device and uploaded to the cloud, and that failures of
 * either don't lose it. Tests change the player through SetFlag, which waits for local writing,
 * move the simulated clock with App.Advance, and then compare the saved bytes, the save version or
 * the number of uploads. Time passes only when a test advances it, and saves become due after 10
 * seconds and uploads after 300. Suspend and ForceSave don't wait for these intervals. To see what
 * was really kept, a test starts a second device on the same folder, the same cloud or both.
 */
using System.Text;

namespace Studio.Game.Tests;

public sealed class SavingTest : IDisposable
{
    /// <summary>
    /// The test framework creates a new instance for each test, so a test begins with a newly
    /// created player that is already saved and uploaded.
    /// </summary>
    private readonly TestDevice _device = TestDevice.Start();

    private TestCloud Cloud => _device.Cloud;

    private byte[] SavedBytes => File.ReadAllBytes(_device.SavePath);

    public void Dispose() => _device.Dispose();

    [Fact]
    public void A_new_player_is_saved_on_the_device_and_in_the_cloud_with_a_backup()
    {
        Assert.Equal("4711", File.ReadAllText(Path.Combine(_device.SaveFolder, "active_player.txt")));
        var day = GameTime.Now;
        // The keys come in the order of insertion: the current save first, then the day's backup.
        // Month and day have no leading zeros.
        Assert.Equal(["PlayerState-11", $"PlayerState-11-Archive-{day.Year}-{day.Month}-{day.Day}"], Cloud.Blobs.Keys);
        Assert.Equal("1.2.999", Cloud.State!.ApplicationVersion);
    }

    [Fact]
    public void The_player_record_is_encrypted_on_disk_and_restored_after_a_restart()
    {
        _device.SetFlag("secret_flag", 42);
        // The first half of an emoji, as found in a truncated text.
        SetForeignGameStateKeyCommand.Create("name", "Zoe \ud83c").Enqueue();
        _device.Simulation.Suspend();
        // Half a surrogate pair can't be encoded as UTF-8, so saving it could fail. It must
        // neither panic the game nor lose the rest of the record.
        Assert.False(MainGame.Instance.IsPanicked);
        // Looks for the flag's name in both encodings, because plain text in UTF-16 would not be
        // noticed when read as UTF-8.
        Assert.DoesNotContain("secret_flag", Encoding.UTF8.GetString(SavedBytes));
        Assert.DoesNotContain("secret_flag", Encoding.Unicode.GetString(SavedBytes));

        using var restarted = TestDevice.Start(Cloud, _device.App.DataFolder);

        Assert.Equal(42, restarted.Player.GetFlag("secret_flag", 0));
        // Only the text before the broken character has to survive.
        Assert.StartsWith("Zoe ", restarted.Player.ForeignGameState.Map["name"]);
    }

    [Fact]
    public void Progress_is_saved_every_ten_seconds_and_uploaded_every_five_minutes()
    {
        // The first five minutes begin with the upload at the start of the game.
        var saved = new List<int>();
        var uploaded = new List<int>();
        for (int second = 0; second <= 610; second++)
        {
            // Both counters are read before the command, so that an increase belongs to this
            // second.
            int version = _device.Player.SaveVersion, uploads = Cloud.Uploads;
            _device.SetFlag("second", second);
            if (_device.Player.SaveVersion > version)
            {
                saved.Add(second);
            }

            if (Cloud.Uploads > uploads)
            {
                uploaded.Add(second);
            }

            _device.App.Advance(1);
        }

        // 62 saves at 0, 10, and so on up to 610. The upload at the start counts as the first, so
        // the next ones follow at 300 and 600.
        Assert.Equal(Enumerable.Range(0, 62).Select(i => i * 10), saved);
        Assert.Equal([300, 600], uploaded);
    }

    [Fact]
    public void Pausing_and_urgent_commands_upload_the_save_immediately()
    {
        // The first change is saved at once because a save is already due. This leaves "b"
        // unsaved, so that the pause has something to do.
        _device.SetFlag("a", 1);
        int uploads = Cloud.Uploads;
        _device.SetFlag("b", 1);
        _device.Simulation.Suspend();
        Assert.Equal(++uploads, Cloud.Uploads);

        TestCommand.CreateUrgent().Enqueue();
        Assert.Equal(++uploads, Cloud.Uploads);

        // Progress that was only saved locally before the pause is uploaded, too.
        _device.App.Advance(10);
        _device.SetFlag("c", 1);
        Assert.Equal(uploads, Cloud.Uploads);
        _device.Simulation.Suspend();
        Assert.Equal(++uploads, Cloud.Uploads);
        // Nothing has changed since the last upload, so a second pause must not start another one.
        _device.Simulation.Suspend();
        Assert.Equal(uploads, Cloud.Uploads);
    }

    /// <summary>For example, the end of a match and everything that it counts for. A request to a service in between may take a while.</summary>
    [Fact]
    public void Grouped_changes_are_saved_together_without_blocking_saves_while_waiting_for_a_service()
    {
        byte[] before = SavedBytes;
        var answer = new TaskCompletionSource();
        var work = _device.App.Do(() => _device.Simulation.SaveTogether(async () =>
        {
            _device.SetFlag("match", 1);
            // Pausing would normally write the file. Inside the group it must not, or the match
            // would be saved without the league.
            _device.Simulation.Suspend();
            Assert.Equal(before, SavedBytes);
            _device.SetFlag("league", 1);
            await answer.Task;
        }));
        _device.App.Advance(0.1);
        // The group now waits for the service, which lifts the hold. Both flags can be saved
        // although the work itself isn't finished.
        _device.Simulation.Suspend();
        Assert.NotEqual(before, SavedBytes);
        Assert.False(work.IsCompleted);
        answer.SetResult();
        _device.App.Advance(0.1);
        Assert.True(work.IsCompletedSuccessfully);
    }

    [Fact]
    public void Nothing_is_saved_while_persistence_is_off()
    {
        byte[] before = SavedBytes;
        int uploads = Cloud.Uploads;
        _device.Simulation.PersistenceEnabled = false;
        // Makes both a save and an upload overdue, so only the switch can prevent them. For the
        // same reason the first change after switching it back on is saved immediately.
        _device.App.Advance(1000);
        _device.SetFlag("tutorial", 1);
        _device.Simulation.Suspend();
        Assert.Equal(before, SavedBytes);
        Assert.Equal(uploads, Cloud.Uploads);

        _device.Simulation.PersistenceEnabled = true;
        _device.SetFlag("tutorial", 2);
        Assert.NotEqual(before, SavedBytes);
    }

    /// <summary>For example, a match can end during a tutorial.</summary>
    [Fact]
    public void Saving_resumes_only_after_every_hold_is_released()
    {
        byte[] before = SavedBytes;
        var tutorial = _device.Simulation.HoldSaves();
        var match = _device.Simulation.HoldSaves();
        tutorial.Dispose();
        // Releasing the same hold twice must count once. Otherwise the second call would also
        // release the match's hold.
        tutorial.Dispose();
        _device.SetFlag("match", 1);
        _device.Simulation.Suspend();
        Assert.Equal(before, SavedBytes);

        match.Dispose();
        _device.Simulation.Suspend();
        Assert.NotEqual(before, SavedBytes);
    }

    [Fact]
    public void A_partially_written_save_is_ignored_after_a_restart()
    {
        _device.SetFlag("kept", 1);
        File.WriteAllBytes(_device.SavePath + ".new", SavedBytes[..100]);
        // Gets a new, empty cloud, so the flag can only come from the complete file next to the
        // partial one.
        using var restarted = TestDevice.Start(folder: _device.App.DataFolder);
        Assert.Equal(1, restarted.Player.GetFlag("kept", 0));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_device_that_cannot_write_files_keeps_progress_in_the_cloud(bool isNewPlayer)
    {
        string folder = Directory.CreateTempSubdirectory("zomper-saving-").FullName;
        if (!isNewPlayer)
        {
            TestDevice.Start(Cloud, folder).Dispose();
            // Leaves the existing player's save only in the cloud.
            Directory.Delete(Path.Combine(folder, "SaveData-11"), recursive: true);
        }

        // Folders with the names of the temporary files make every write fail, even if the tests run as root.
        foreach (string file in new[] { "SaveData-11/4711.bytes.new", "SaveData-11/active_player.txt.new", "preferences.json.new" })
        {
            Directory.CreateDirectory(Path.Combine(folder, file));
        }

        // The shared cloud already holds a save of this account, so a new player needs an empty
        // one.
        var cloud = isNewPlayer ? new TestCloud() : Cloud;
        using var device = TestDevice.Start(cloud, folder);
        device.App.Advance(10);
        device.SetFlag("level", 2);
        device.Simulation.Update();
        int uploads = cloud.Uploads;
        device.SetFlag("level", 3);
        // Without a working disk, an upload still must not follow every single change. The pause
        // afterwards brings level 3 to the cloud.
        Assert.Equal(uploads, cloud.Uploads);
        device.Simulation.Suspend();
        device.App.Advance(10);
        device.SetFlag("level", 3);

        Assert.False(MainGame.Instance.IsPanicked);
        // Several writes have failed by now, but the error must be logged just once.
        Assert.Single(device.Log.Errors, line => line.Contains("Can't save files on this device"));
        Assert.NotEmpty(device.App.Device.UniqueIdentifier);
        // The folder still blocks writing, so level 3 can only come from the cloud.
        using var restarted = TestDevice.Start(cloud, folder);
        Assert.Equal(3, restarted.Player.GetFlag("level", 0));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_failed_upload_is_retried()
    {
        // An upload can fail because the session is invalid or because the storage refuses it.
        // Both must be retried in the same way.
        foreach (var fail in new Action<bool>[] { fails => Cloud.IsSessionValid = !fails, fails => Cloud.SaveFails = fails })
        {
            _device.App.Advance(300);
            fail(true);
            _device.SetFlag("try", 1);
            var old = Cloud.State;
            fail(false);
            // Ten seconds are enough for the next save, which must try the upload again instead of
            // waiting for another 300 seconds.
            _device.App.Advance(10);
            _device.SetFlag("try", 2);
            Assert.NotEqual(old, Cloud.State);
        }
    }

    [Fact]
    public void An_upload_that_never_finishes_does_not_block_the_next_one()
    {
        _device.App.Advance(300);
        // The task is never completed, so the upload started by the next command hangs for good.
        // Clearing Delay afterwards only affects later uploads.
        Cloud.Delay = () => new TaskCompletionSource().Task;
        _device.SetFlag("try", 1);
        Cloud.Delay = null;
        int uploads = Cloud.Uploads;
        _device.App.Advance(299);
        _device.SetFlag("try", 2);
        Assert.Equal(uploads, Cloud.Uploads);

        // 299 + 11 = 310 seconds after the hanging upload began. That is past the 300 seconds, and
        // more than 10 after the save at 299, so both a save and an upload are due.
        _device.App.Advance(11);
        _device.SetFlag("try", 3);
        Assert.Equal(uploads + 1, Cloud.Uploads);
        Assert.True(_device.Simulation.RemoteSave.IsCompleted);
    }

    [Fact]
    public void A_slow_upload_does_not_overwrite_a_newer_save()
    {
        var slow = new TaskCompletionSource();
        Cloud.Delay = () => slow.Task;
        _device.SetFlag("coins", 1);
        _device.Simulation.ForceSave();
        Cloud.Delay = null;
        _device.SetFlag("coins", 2);
        _device.Simulation.ForceSave();
        // The second upload would not be delayed by the cloud, so an unfinished task shows that it
        // waits for the first. If they overlapped, the slow one would finish last and put back 1.
        Assert.False(_device.Simulation.RemoteSave.IsCompleted);

        slow.SetResult();

        Assert.True(_device.Simulation.RemoteSave.IsCompleted);
        using var other = TestDevice.Start(Cloud);
        Assert.Equal(2, other.Player.GetFlag("coins", 0));
    }
}
