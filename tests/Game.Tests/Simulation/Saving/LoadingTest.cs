/*
 * Checks which copy of a player's progress is loaded when the device and the cloud disagree, or
 * when a copy is damaged, too new or unreachable. Most tests plant a save in the device's folder,
 * in the shared TestCloud or in both, start a TestDevice on them, and tell from a flag in the
 * loaded player which copy won. Tests with several devices reuse _cloud to play the same account,
 * and reuse _folder to restart the same device. Saves have to be planted before the device is
 * initialized, because that is when both copies are compared.
 */
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Studio.Services.CloudSave;

namespace Studio.Game.Tests;

public sealed class LoadingTest : IDisposable
{
    private readonly TestCloud _cloud = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("zomper-loading-").FullName;

    /// <summary>
    /// Has to match the path that TestDevice derives from its data folder and PlayerId, or planted
    /// saves would not be found.
    /// </summary>
    private string SavePath => Path.Combine(_folder, "SaveData-11", "4711.bytes");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    // The newer copy is used, or the one from the cloud if both are equally old.
    [InlineData(1, 0, "device")]
    [InlineData(0, 0, "cloud")]
    [InlineData(-1, 0, "cloud")]
    // If the device's copy is newer but has fewer saves, another device has played in the meantime.
    [InlineData(1, -100, "cloud")]
    [InlineData(-1, 100, "cloud")]
    public void Save_times_and_save_counts_decide_between_the_device_and_cloud_copies(int secondsLater, int savesMore, string expected)
    {
        // The saves come from a newer and an older version than the 1.2.999 that the device runs,
        // so neither version number may decide the outcome here.
        Save("device", "1.3.000", secondsLater, 200 + savesMore);
        Save("cloud", "1.2.998", 0, 200);

        using var device = TestDevice.Start(_cloud, _folder);

        Assert.Equal(1, device.Player.GetFlag(expected, 0));
        // Whichever copy wins, the device's file and the cloud must hold the same record after
        // loading.
        Assert.Equal(_cloud.State!.PayLoad, SaveState.Parser.ParseFrom(File.ReadAllBytes(SavePath)).PayLoad);
    }

    [Theory]
    [InlineData("truncated")]
    [InlineData("zeros")]
    [InlineData("other password")]
    [InlineData("empty record")]
    public void The_intact_save_is_loaded_when_the_other_copy_is_damaged(string damage)
    {
        foreach (string damaged in new[] { "device", "cloud" })
        {
            string other = damaged == "device" ? "cloud" : "device";
            // The damaged copy is 60 seconds later and has 100 more saves, so it would win if it
            // were intact. Both places are rewritten in each round, which removes what the
            // previous round left behind.
            Save(other, "1.2.999", 0, 100);
            Save(damaged, "1.2.999", 60, 200);
            byte[] bytes = damaged == "device" ? File.ReadAllBytes(SavePath) : _cloud.Blobs["PlayerState-11"];
            // The first two kinds destroy the whole file. The other two keep a valid SaveState
            // around a record that can't be deciphered or is empty, so the damage only shows once
            // the payload is read.
            bytes = damage switch
            {
                "truncated" => bytes[..(bytes.Length / 2)],
                "zeros" => new byte[bytes.Length],
                "other password" => Change(bytes, state => state.PayLoad = Encipher("{}", "other")),
                _ => Change(bytes, state => state.PayLoad = ByteString.Empty),
            };
            if (damaged == "device")
            {
                File.WriteAllBytes(SavePath, bytes);
            }
            else if (damage is "truncated" or "zeros")
            {
                // The storage client already rejects data that isn't a save at all.
                continue;
            }
            else
            {
                _cloud.Blobs["PlayerState-11"] = bytes;
            }

            using var device = TestDevice.Start(_cloud, _folder);
            Assert.Equal(1, device.Player.GetFlag(other, 0));
        }
    }

    [Fact]
    public async Task Loading_fails_and_keeps_the_cloud_save_when_no_copy_is_readable()
    {
        Save("cloud", "1.2.999", 0, 1);
        // The envelope stays valid, so fetching succeeds and only reading the record fails. The
        // device's folder is still empty, so there is no other copy to fall back on.
        _cloud.Blobs["PlayerState-11"] = Change(_cloud.Blobs["PlayerState-11"], state => state.PayLoad = ByteString.CopyFromUtf8("damaged"));
        byte[] before = _cloud.Blobs["PlayerState-11"];

        using var device = new TestDevice(_cloud, _folder);
        // Init blocks and throws on the calling thread; the async lambda turns that into the
        // failed task that ThrowsAsync expects.
        await Assert.ThrowsAsync<InvalidDataException>(async () => device.Init());
        // Pausing normally uploads progress. After a failed load it must not replace the cloud's
        // save, and comparing the array's identity afterwards would even reveal a rewrite with
        // equal bytes.
        device.Simulation.Suspend();

        Assert.Same(before, _cloud.Blobs["PlayerState-11"]);
    }

    [Fact]
    public void Without_a_cloud_save_the_device_save_is_loaded_or_set_aside_if_damaged()
    {
        Save("device", "1.2.999", 0, 1);
        using (var device = TestDevice.Start(_cloud, _folder))
        {
            Assert.Equal(1, device.Player.GetFlag("device", 0));
        }

        // Empties the cloud again, so that the damaged file is the only trace of the player. In
        // that case a new player is created instead of an error, and the old file's content is
        // kept under another name.
        _cloud.Blobs.Clear();
        File.WriteAllText(SavePath, "damaged");
        using var fresh = new TestDevice(_cloud, _folder);
        Assert.True(fresh.Init().DidCreateNewPlayer);
        Assert.Equal("damaged", File.ReadAllText(SavePath + ".damaged"));
    }

    [Theory]
    // Only the cloud has a save, of a newer version or of this one.
    [InlineData("1.3.000", "", 0, true)]
    [InlineData("1.2.999", "", 0, false)]
    // The device has a later save of a newer version, which this version can or can't read.
    [InlineData("1.2.999", "1.3.000", 1, false)]
    [InlineData("1.2.999", "1.3.000 unreadable", 1, true)]
    public void A_save_that_needs_a_newer_version_requires_an_update_and_leaves_the_cloud_unchanged(string cloudVersion, string deviceVersion, int secondsLater, bool isTooNew)
    {
        Save("cloud", cloudVersion, 0, 1);
        if (deviceVersion.Length > 0)
        {
            // Only the part before the space is a version number; "unreadable" is a marker for
            // this test. The device's save is one second later and has one more save than the
            // cloud's, so it is the preferred copy.
            Save("device", deviceVersion.Split(' ')[0], secondsLater, 2);
            if (deviceVersion.EndsWith("unreadable"))
            {
                // A field that Player doesn't have makes the record unreadable for this version,
                // although it is enciphered correctly.
                var record = Encipher("""{ "id": "4711", "fieldOfTomorrow": 1 }""");
                File.WriteAllBytes(SavePath, Change(File.ReadAllBytes(SavePath), state => state.PayLoad = record));
            }
        }

        byte[] before = _cloud.Blobs["PlayerState-11"];
        using var device = new TestDevice(_cloud, _folder);
        var result = device.Init();
        device.Simulation.Suspend();

        Assert.Equal((isTooNew, !isTooNew), (result.UpgradeRequired, result.Successful));
        // A successful load uploads the save again and so replaces the array in the cloud. If an
        // update is required, the very same array must still be there, even after the pause.
        Assert.Equal(isTooNew, ReferenceEquals(before, _cloud.Blobs["PlayerState-11"]));
    }

    [Fact]
    public void Loading_fails_when_the_cloud_save_cannot_be_fetched()
    {
        Save("device", "1.2.999", 0, 1);
        byte[] before = File.ReadAllBytes(SavePath);
        // The device has a good save, but without the cloud's answer nobody knows whether it is
        // outdated. Init therefore reports an error instead of loading it, and leaves the file as
        // it was.
        _cloud.FetchFails = true;
        using var device = new TestDevice(_cloud, _folder);
        Assert.Equal("Failed to fetch remote player data", device.Init().ErrorMessage);
        Assert.Equal(before, File.ReadAllBytes(SavePath));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Progress_that_was_not_uploaded_survives_a_clock_set_back(bool startsFromTheCloud)
    {
        var today = new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);
        if (startsFromTheCloud)
        {
            // Runs without _folder, so it only leaves a save in the cloud. The device below then
            // starts from that save instead of creating the player itself.
            TestDevice.Start(_cloud, time: today).Dispose();
        }

        using (var device = TestDevice.Start(_cloud, _folder, time: today))
        {
            device.SetFlag("level", 1);
            device.Simulation.Suspend();
        }

        // From here on progress exists only on the device, while the cloud keeps level 1 with a
        // timestamp that is about a day later than the device's new saves. Each restart must still
        // find the level of the round before.
        _cloud.SaveFails = true;
        for (int level = 2; level <= 6; level++)
        {
            using var device = TestDevice.Start(_cloud, _folder, time: today.AddDays(-1));
            Assert.Equal(level - 1, device.Player.GetFlag("level", 0));
            // Pausing saves without waiting for the next regular save, so the rounds move the
            // device's save count far beyond the cloud's.
            for (int i = 0; i < 300; i++)
            {
                device.SetFlag("level", level);
                device.Simulation.Suspend();
            }
        }
    }

    [Fact]
    public void A_resumed_device_with_an_old_save_does_not_undo_progress_from_another_device()
    {
        // This device stays open while the other one plays, so its level 1 becomes outdated
        // without its knowledge.
        var old = TestDevice.Start(_cloud, _folder);
        old.SetFlag("level", 1);

        using (var other = TestDevice.Start(_cloud))
        {
            _cloud.IsSessionValid = true;
            for (int level = 2; level <= 50; level++)
            {
                other.App.Advance(10);
                other.SetFlag("level", level);
            }

            other.Simulation.Suspend();
        }

        // The old device saves locally before it finds out that the other one has taken over.
        old.App.MakeCurrent();
        _cloud.IsSessionValid = false;
        // An hour passes here, but only 49 × 10 = 490 seconds on the other device. The outdated
        // record thus gets the later timestamp, and time alone would choose the wrong copy.
        old.App.Advance(3600);
        old.SetFlag("woken", 1);
        old.Dispose();
        _cloud.IsSessionValid = true;

        // Starts two hours ahead, so that the save written after the simulated hour doesn't lie in
        // the future.
        using var restarted = TestDevice.Start(_cloud, _folder, time: DateTime.UtcNow.AddHours(2));
        Assert.Equal(50, restarted.Player.GetFlag("level", 0));
    }

    /// <summary>Older versions don't record how much was played on each device.</summary>
    [Fact]
    public void Progress_from_an_older_version_on_another_device_is_not_dropped_without_asking()
    {
        using (var device = TestDevice.Start(_cloud, _folder))
        {
            device.SetFlag("level", 5);
            device.Simulation.Suspend();
            // Level 5 has reached the cloud. Level 6 and the added play stay on the device only,
            // which makes it differ from the cloud's record in both directions.
            _cloud.SaveFails = true;
            device.Player.Plays.Add(new DevicePlays { Device = "here", Count = 1 });
            device.SetFlag("level", 6);
            device.Simulation.Suspend();
        }

        _cloud.SaveFails = false;
        // Has no Plays, as an older version would leave it, so the play counts can't show that
        // level 7 was reached elsewhere.
        var older = new Player { Id = TestDevice.PlayerId, PlayerStats = new() { GamesPlayed = 5 }, Flags = { ["level"] = 7 } };
        _cloud.State = new SaveState { ApplicationVersion = "1.2.999", PayLoad = Encipher(JsonFormatter.Default.Format(older)) };
        using var again = new TestDevice(_cloud, _folder);
        // Compares 6 with 7 and returns false, which selects the cloud's record.
        again.Simulation.ChooseRecord = (here, elsewhere) => Task.FromResult<bool?>(here.GetFlag("level", 0) > elsewhere.GetFlag("level", 0));
        Assert.True(again.Init().Successful);
        Assert.Equal(7, again.Player.GetFlag("level", 0));
    }

    /// <summary>The older version continues with the cloud's record, and drops fields that it doesn't know.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_save_from_an_older_version_prompts_a_choice_only_if_the_cloud_lacks_progress(bool hasPlayedMore)
    {
        using (var device = TestDevice.Start(_cloud, _folder))
        {
            // This gift is uploaded before the older version takes over, so its absence from the
            // cloud's record below is a dropped field and not missing progress.
            KeepFinalGiftCommand.Create("first", []).Enqueue();
            device.SetFlag("level", 5);
            device.Simulation.Suspend();
            // Copies the flags but not the gift. This happens before "looked_around" is set, so
            // the cloud lacks that flag in both cases, and the flag alone must not cause a
            // question.
            var older = new Player { Id = TestDevice.PlayerId, PlayerStats = new() { GamesPlayed = 5 }, Flags = { device.Player.Flags } };
            older.Flags["level"] = 7;
            _cloud.SaveFails = true;
            if (hasPlayedMore)
            {
                KeepFinalGiftCommand.Create("second", []).Enqueue();
            }

            device.SetFlag("looked_around", 1);
            device.Simulation.Suspend();
            _cloud.State = new SaveState { ApplicationVersion = "1.2.999", PayLoad = Encipher(JsonFormatter.Default.Format(older)) };
        }

        _cloud.SaveFails = false;
        using var again = new TestDevice(_cloud, _folder);
        int questions = 0;
        // Counts the question and returns false, because the counter is already 1 at the first
        // comparison. The cloud's record with level 7 is therefore expected with or without a
        // question.
        again.Simulation.ChooseRecord = (_, _) => Task.FromResult<bool?>(++questions == 0);
        Assert.True(again.Init().Successful);
        Assert.Equal((hasPlayedMore ? 1 : 0, 7), (questions, again.Player.GetFlag("level", 0)));
    }

    /// <summary>The older version recorded that the payment was granted, but not what it was for, so the store must deliver it again.</summary>
    [Fact]
    public void Offline_progress_from_an_older_version_prompts_a_choice_and_its_payment_can_be_granted_again()
    {
        // Five games but no Plays mark this as the older version's record. Its 30 turns exceed the
        // cloud's 20, so neither copy may be dropped silently.
        var here = new Player { Id = TestDevice.PlayerId, PlayerStats = new() { GamesPlayed = 5 }, TurnsCompleted = 30, GrantedTransactions = { "paid" } };
        var elsewhere = new Player { Id = TestDevice.PlayerId, TurnsCompleted = 20, Plays = { new DevicePlays { Device = "elsewhere", Count = 1 } } };
        Directory.CreateDirectory(Path.GetDirectoryName(SavePath)!);
        File.WriteAllBytes(SavePath, Write(here).ToByteArray());
        _cloud.State = Write(elsewhere);
        using var device = new TestDevice(_cloud, _folder);
        int questions = 0;
        device.Simulation.ChooseRecord = (_, _) => Task.FromResult<bool?>(++questions == 0);
        Assert.True(device.Init().Successful);
        // After the answer false the cloud's record is used. Its list of granted transactions is
        // empty, so "paid" no longer counts as granted.
        Assert.Equal((1, 20, 0), (questions, device.Player.TurnsCompleted, device.Player.GrantedTransactions.Count));

        // Sets neither a modification time nor a save count, so these can't settle which copy is
        // better.
        static SaveState Write(Player player) => new() { ApplicationVersion = "1.2.999", PayLoad = Encipher(JsonFormatter.Default.Format(player)) };
    }

    /// <summary>Writes a save whose player has a flag with the name of the place.</summary>
    private void Save(string place, string version, int secondsLater, int saveVersion)
    {
        // The flag named after the place is what the tests look for to see which copy was loaded.
        var player = new Player { Id = TestDevice.PlayerId, SaveVersion = saveVersion, Flags = { [place] = 1 } };
        var state = new SaveState
        {
            ApplicationVersion = version,
            LastModified = Timestamp.FromDateTime(new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc).AddSeconds(secondsLater)),
            PayLoad = Encipher(JsonFormatter.Default.Format(player)),
        };
        // The device's folder may not exist yet, because saves are planted before a device has
        // run. The cloud's copy replaces the current save and leaves archives alone.
        if (place == "cloud")
        {
            _cloud.State = state;
        }
        else
        {
            Directory.CreateDirectory(Path.GetDirectoryName(SavePath)!);
            File.WriteAllBytes(SavePath, state.ToByteArray());
        }
    }

    /// <summary>
    /// Without a password the result can be read by the game, since the password and salt come from
    /// its build settings. Another password yields a record of the right form that can't be
    /// deciphered.
    /// </summary>
    private static ByteString Encipher(string record, string? password = null)
    {
        var settings = BuildSettings.Default;
        using var cipher = new CryptUtil(password ?? settings.NextTurnSessionId, settings.LocalSaveSalt);
        return ByteString.CopyFrom(cipher.Encrypt(record));
    }

    /// <summary>
    /// Works on a parsed copy and returns a new array, so the given bytes stay as they were. They
    /// must hold a valid SaveState.
    /// </summary>
    private static byte[] Change(byte[] bytes, Action<SaveState> change)
    {
        var state = SaveState.Parser.ParseFrom(bytes);
        change(state);
        return state.ToByteArray();
    }
}
