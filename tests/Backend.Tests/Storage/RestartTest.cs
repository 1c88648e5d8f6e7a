/*
 * Starts and stops the backend on one temporary data folder, and checks what players get back
 * after a restart, a simulated crash, a lost or locked key file, or damage to services.db and its
 * backup. The state passed from one start to the next is what lies in that folder, so the order of
 * starting, disposing and changing files is what each test is about. Players are recognized again
 * because a TestGame with the same device folder is used before and after. Where time matters, one
 * TestTime is handed to the services and moved ahead instead of waiting.
 */
using Microsoft.Data.Sqlite;

namespace Studio.Backend.Tests;

public sealed class RestartTest : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so no case sees the database or the key of
    /// another.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("restart-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_running_game_continues_after_a_backend_restart()
    {
        var services = await BackendApp.Start(_folder, settings: [TestBackend.LastingAddress]);
        string address = services.Address;
        using var game = new TestGame(address);
        var saves = await game.OpenSaves();
        await game.EnterSocial();
        Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1])));

        await services.DisposeAsync();
        // Null means that the question couldn't be answered. It differs from false, which the game
        // gets when another device has taken over the session.
        Assert.Null(await game.Do(saves.ValidateSession));
        Assert.False(await game.Do(() => saves.Save(TestGame.Blob, [2])));
        Assert.False((await game.Do(() => saves.Fetch(TestGame.Blob))).Successful);

        // The game keeps the address it was created with, so the new services must listen on the
        // same one.
        services = await BackendApp.Start(_folder, settings: ["--urls=" + address]);
        await using (services)
        {
            // OpenSaves isn't called again: the session from before the restart must still be
            // valid, so it has to be read from the folder.
            Assert.True(await game.Do(saves.ValidateSession));
            // Still 1 and not 2, because the save attempted while the services were away was
            // refused and must not turn up later.
            Assert.Equal([1], (await game.Do(() => saves.Fetch(TestGame.Blob))).State!.PayLoad.ToByteArray());
            Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [3])));
            Assert.True(await game.Do(() => game.Social.Profiles.UpdatePlayerMeta("{}", 2, 1)));
        }
    }

    /// <summary>Copies the files of running services, which are in the same state as after a crash.</summary>
    [Fact]
    public async Task A_backup_exists_after_the_second_start_even_if_the_backend_always_crashes()
    {
        string device = Path.Combine(_folder, "device");
        // The second start gets the database with its write-ahead log, but the third gets only the
        // backup and the key. The third can therefore only return the same player if the second
        // has written a usable backup.
        long player = await Start("first", "second", "services.db", "services.db-wal", "services.key");
        Assert.Equal(player, await Start("second", "third", "services.db.backup", "services.key"));
        Assert.Equal(player, await Start("third", "fourth"));

        async Task<long> Start(string folder, string next, params string[] left)
        {
            // The services are disposed when this method returns, which is after the copying. The
            // files are thus taken while the database is still open, without the tidying up of a
            // normal shutdown.
            await using var services = await BackendApp.Start(Path.Combine(_folder, folder), settings: ["--Logging:LogLevel:Default=None"]);
            using var game = new TestGame(services.Address, device);
            long id = (await game.Identify()).ActiveGameAccount?.GameAccountId ?? 0;
            Directory.CreateDirectory(Path.Combine(_folder, next));
            foreach (string file in left)
            {
                // The file needn't exist yet when the player has signed in, so this waits for it,
                // without a time limit.
                while (!File.Exists(Path.Combine(_folder, folder, file)))
                {
                    await Task.Delay(20);
                }

                File.Copy(Path.Combine(_folder, folder, file), Path.Combine(_folder, next, file));
            }

            return id;
        }
    }

    [Fact]
    public async Task A_secret_key_file_locked_by_another_program_is_not_replaced()
    {
        await (await BackendApp.Start(_folder)).DisposeAsync();
        string file = Path.Combine(_folder, "services.key");
        byte[] secret = File.ReadAllBytes(file);
        // While this handle is open, FileShare.None makes other attempts to open the file fail
        // with an IOException.
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            var error = await Assert.ThrowsAnyAsync<IOException>(() => BackendApp.Start(_folder));
            Assert.Contains(file, error.Message, StringComparison.Ordinal);
        }

        await (await BackendApp.Start(_folder)).DisposeAsync();
        // Equal bytes show that neither the failed start nor the one after it has written a new
        // key.
        Assert.Equal(secret, File.ReadAllBytes(file));
    }

    [Fact]
    public async Task Players_can_still_sign_in_after_the_secret_key_is_lost()
    {
        string device = Path.Combine(_folder, "device");
        var time = new TestTime();
        long player = await Start();
        File.WriteAllBytes(Path.Combine(_folder, "services.key"), [1, 2, 3]);
        Assert.Equal(player, await Start());
        // The clock is shared by all three starts, so the last one happens 31 days after the key
        // was replaced by three bytes that the services didn't write.
        time.Ahead += TimeSpan.FromDays(31);
        Assert.Equal(player, await Start());

        async Task<long> Start()
        {
            await using var services = await BackendApp.Start(_folder, time: time);
            using var game = new TestGame(services.Address, device);
            return (await game.Identify()).ActiveGameAccount?.GameAccountId ?? 0;
        }
    }

    /// <summary>Truncates the database after the first bytes, and overwrites its beginning with zeros.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(5000, 0)]
    [InlineData(200_000, 100)]
    [InlineData(int.MaxValue, 20_000)]
    public async Task Accounts_and_saves_survive_a_truncated_or_partly_zeroed_database(int keptBytes, int clearedBytes)
    {
        string device = Path.Combine(_folder, "device");
        string[] settings = ["--Logging:LogLevel:Default=None"];
        await using (var services = await BackendApp.Start(_folder))
        {
            using var game = new TestGame(services.Address, device);
            var saves = await game.OpenSaves();
            Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1])));
        }

        string file = Path.Combine(_folder, "services.db");
        byte[] bytes = File.ReadAllBytes(file);
        // The span must not be longer than the file, so the database needs at least 20,000 bytes
        // for the last case, which clears four whole pages of 4096 bytes and most of the fifth.
        bytes.AsSpan(0, clearedBytes).Clear();
        // Min is needed for int.MaxValue, which stands for the whole file, since a range beyond
        // the end would throw. With 5000, the first page and 904 bytes of the second are left.
        File.WriteAllBytes(file, bytes[..Math.Min(keptBytes, bytes.Length)]);

        await using (var services = await BackendApp.Start(_folder, settings: settings))
        {
            using var game = new TestGame(services.Address, device);
            var saves = await game.OpenSaves();
            Assert.Equal([1], (await game.Do(() => saves.Fetch(TestGame.Blob))).State!.PayLoad.ToByteArray());
        }
    }

    /// <summary>The database is missing, and pages in the middle of the only backup are damaged. It is read from both ends.</summary>
    [Fact]
    public async Task Readable_accounts_are_restored_from_a_damaged_backup()
    {
        string file = Path.Combine(_folder, "services.db");
        await (await BackendApp.Start(_folder)).DisposeAsync();
        // Adds 60,000 rows, with ids from 1000000 to 1059999, so that the table fills most of the
        // file and the pages in the middle belong to it.
        Do(file, """
            INSERT INTO accounts (account_id, created_on) WITH RECURSIVE numbers(n) AS (SELECT 1000000 UNION ALL SELECT n + 1 FROM numbers WHERE n < 1059999) SELECT n, 1 FROM numbers
            """);
        // Another start and stop brings the new rows into the backup, which is the only source
        // left once the database is deleted.
        await (await BackendApp.Start(_folder)).DisposeAsync();
        File.Delete(file);
        using (var copy = File.OpenWrite(file + ".backup"))
        {
            // The integer divisions round down to the start of a page: a file of 1,003,520 bytes
            // has 245 pages, so writing begins at page offset 122, which is byte 499,712.
            copy.Position = copy.Length / 4096 / 2 * 4096;
            copy.Write(new byte[2 * 4096]);
        }

        // Damaged files are kept for a while, however old the database was.
        string damaged = file + ".backup.damaged-1";
        string damagedBefore = file + ".damaged";
        File.WriteAllText(damagedBefore, "An older version has left it");
        File.SetLastWriteTimeUtc(file + ".backup", DateTime.UtcNow.AddYears(-1));
        var time = new TestTime();
        await using var services = await BackendApp.Start(_folder, settings: ["--Logging:LogLevel:Default=None"], time: time);
        // Of the 60,000 rows, at least one and at most 1,000 may be missing. The upper bound makes
        // sure that the damage really hit accounts.
        Assert.InRange(Do(file, "SELECT COUNT(*) FROM accounts"), 59_000, 59_999);
        time.Ahead += TimeSpan.FromDays(89);
        await Task.Delay(2500);
        Assert.True(File.Exists(damaged));

        time.Ahead += TimeSpan.FromDays(2);
        // Waits up to ten seconds for the cleaning, now 91 days after the start. The assertion
        // after the loop decides, so running out of attempts fails the test.
        for (int i = 0; i < 100 && (File.Exists(damaged) || File.Exists(damagedBefore)); i++)
        {
            await Task.Delay(100);
        }

        Assert.False(File.Exists(damaged) || File.Exists(damagedBefore));

        static long Do(string file, string sql)
        {
            // Without pooling, the file is released as soon as the connection is disposed.
            // Otherwise, the pool could keep it open while the test deletes it or starts the
            // services.
            using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
            connection.Open();
            using var command = new SqliteCommand(sql, connection);
            return command.ExecuteScalar() as long? ?? 0;
        }
    }

    /// <summary>
    /// Of the changes since the last backup, only those on the damaged page are lost. The ids of lost players aren't given out again.
    /// </summary>
    [Theory]
    [InlineData("credentials_by_account", true)]
    [InlineData("game_accounts", false)]
    [InlineData("profiles", true, "ALTER TABLE profiles DROP COLUMN team_emblem")]
    public async Task Repairing_a_damaged_page_keeps_older_players_and_never_reuses_their_ids(string content, bool isNewPlayerKnown, string olderCopy = "")
    {
        string file = Path.Combine(_folder, "services.db");
        long old = await Enter("old");
        File.Copy(file + ".backup", file + ".older");
        long newer = await Enter("newer");
        // The backup is now as old as the first player. The newer player exists only in
        // services.db, so the repair can't get that one from the backup.
        File.Move(file + ".older", file + ".backup", overwrite: true);
        if (olderCopy.Length > 0)
        {
            // The backup was made before an update.
            using var copy = new SqliteConnection($"Data Source={file}.backup;Pooling=False");
            copy.Open();
            using var command = new SqliteCommand(olderCopy, copy);
            command.ExecuteNonQuery();
        }

        using (var records = new SqliteConnection($"Data Source={file};Pooling=False"))
        {
            records.Open();
            using var command = records.CreateCommand();
            // Page numbers begin at 1, so the page before has to be subtracted: with pages of 4096
            // bytes, root page 5 begins at byte 16,384.
            command.CommandText = "SELECT (rootpage - 1) * page_size FROM sqlite_master, pragma_page_size WHERE name = $content";
            command.Parameters.AddWithValue("$content", content);
            long place = (long)command.ExecuteScalar()!;
            records.Close();
            using var bytes = File.OpenWrite(file);
            bytes.Position = place;
            bytes.Write(new byte[4096]);
        }

        Assert.Equal(old, await Enter("old"));
        long found = await Enter("newer");
        // Only damage to game_accounts costs the newer player the id, and the device then gets
        // another one. In the other cases, the id must be found again.
        Assert.Equal(isNewPlayerKnown, found == newer);
        // The id of the newer player is compared even if its row was lost, because giving it to
        // somebody else would mix up two players.
        Assert.DoesNotContain(await Enter("another"), new[] { old, newer, found });

        // Each device name has its own folder, so entering with the same name again signs in as
        // the same player, provided the services still know it.
        async Task<long> Enter(string device)
        {
            await using var services = await BackendApp.Start(_folder, settings: ["--Logging:LogLevel:Default=None"]);
            using var game = new TestGame(services.Address, Path.Combine(_folder, device));
            var saves = await game.OpenSaves();
            Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1])));
            return game.Accounts.ActiveGameAccount!.GameAccountId;
        }
    }
}
