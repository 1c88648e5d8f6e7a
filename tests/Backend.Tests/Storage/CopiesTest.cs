/*
 * Checks that the file services.db.backup stays intact, current and restorable while the backend
 * writes, shrinks or loses access to its files. Most tests shorten CopyEvery to 50 milliseconds,
 * change the database through the services or directly with SQLite, and poll the backup with
 * WaitFor until the change appears. CopyOut plays the host who takes the backup and key elsewhere,
 * and a start in a folder without services.db then has to restore from them. Read opens a fresh
 * connection for each query, so no handle of its own blocks the replacement of a file.
 */
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;

namespace Studio.Backend.Tests;

/// <summary>Hosts can copy the backup of the database at any time, and restore it if needed.</summary>
public sealed class CopiesTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("copies-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task Backups_made_during_heavy_saving_are_intact_and_can_be_restored()
    {
        string device = Path.Combine(_folder, "device");
        string first = Path.Combine(_folder, "first");
        var copies = new List<string>();
        var time = new TestTime();
        await using (var services = await BackendApp.Start(first, settings: ["--CopyEvery=00:00:00.05"], time: time))
        {
            using var game = new TestGame(services.Address, device);
            var saves = await game.OpenSaves();
            // Takes 40 copies in parallel with the saving below. Only this task touches the list
            // until it is awaited, so the list needs no lock.
            var copying = Task.Run(async () =>
            {
                while (copies.Count < 40)
                {
                    if (File.Exists(Path.Combine(first, "services.db.backup")))
                    {
                        copies.Add(CopyOut(first, $"copy-{copies.Count}"));
                    }

                    await Task.Delay(50);
                }
            });

            // Runs until the counter is at least 60 and the copying has ended, even by an
            // exception, which the await below then rethrows. The counter goes from 249 back to 1,
            // because 250 % 250 is 0 and Math.Max raises it, so it neither overflows nor marks a
            // save with 0.
            for (byte i = 1; i < 60 || !copying.IsCompleted; i = (byte)Math.Max((i + 1) % 250, 1))
            {
                byte[] save = new byte[900_000];
                // Random content differs in each save, so every round changes many pages of the
                // database.
                Random.Shared.NextBytes(save);
                save.AsSpan(0, 3).Fill(i);
                time.Ahead += TimeSpan.FromSeconds(10);
                Assert.True(await game.Do(() => saves.Save(TestGame.Blob, save)));
            }

            await copying;
            // Saved after the last of the 40 copies, so only a backup brought up to date by the
            // end of the services can contain it.
            Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1, 2, 3])));
        }

        string restored = CopyOut(first, "restored");
        // The folder holds just the backup and the key. The game uses the same device folder as
        // before, so it has to be recognized as the same player to get its save back.
        Assert.Equal([1, 2, 3], await Restore(restored));

        Assert.All(copies, copy => Assert.Equal("ok", Read(Path.Combine(copy, "services.db.backup"), "PRAGMA integrity_check")));

        async Task<byte[]> Restore(string copy)
        {
            await using var services = await BackendApp.Start(copy, settings: ["--Logging:LogLevel:Default=None"], time: time);
            using var game = new TestGame(services.Address, device);
            var saves = await game.OpenSaves();
            return (await game.Do(() => saves.Fetch(TestGame.Blob))).State!.PayLoad.ToByteArray();
        }
    }

    /// <summary>Changes by other programs are also copied. The services' regular time entry doesn't count as a change.</summary>
    [Fact]
    public async Task The_database_is_backed_up_again_only_after_changes()
    {
        var time = new TestTime();
        string records = Path.Combine(_folder, "services.db");
        string copy = records + ".backup";
        await using (var services = await BackendApp.Start(_folder, settings: ["--CopyEvery=00:00:00.05"], time: time))
        {
            var database = services.Services.GetRequiredService<Database>();
            await Change(1);
            await WaitFor(copy, "1", "SELECT room FROM reserve");

            // The checkpoint moves the new table into the main file and empties the WAL, so the
            // change has to be noticed without any content left in the WAL.
            Read(records, "CREATE TABLE mended (id); PRAGMA wal_checkpoint(TRUNCATE)");
            await WaitFor(copy, "1", "SELECT COUNT(*) FROM sqlite_master WHERE name = 'mended'");

            // Changes that the services make just after their start may still be copied.
            bool isCopied = true;
            // Each round provokes one time entry and looks for a new copy. The first round without
            // one ends the loop; if all 20 rounds bring a copy, the assertion below fails.
            for (int i = 0; i < 20 && isCopied; i++)
            {
                var last = File.GetLastWriteTimeUtc(copy);
                string noted = Read(records, "SELECT last_beat_on FROM match_clock WHERE id = 1");
                time.Ahead += TimeSpan.FromSeconds(15);
                // Without this wait, a round could pass simply because the time entry had not been
                // written yet.
                await WaitFor(records, "1", $"SELECT last_beat_on > {noted} FROM match_clock WHERE id = 1");
                // Eight copy intervals, enough for an unwanted copy to show up in the file's write
                // time.
                await Task.Delay(400);
                isCopied = File.GetLastWriteTimeUtc(copy) != last;
            }

            Assert.False(isCopied);
            // Nothing waits for this change to be copied: the backup must contain it once the
            // services are disposed.
            await Change(2);

            Task Change(int number) => database.Change(connection =>
            {
                using var command = connection.CreateCommand();
                command.CommandText = $"UPDATE reserve SET room = {number}";
                command.ExecuteNonQuery();
            });
        }

        Assert.Equal("2", Read(copy, "SELECT room FROM reserve"));
    }

    [Fact]
    public async Task Backups_made_while_the_database_shrinks_are_intact()
    {
        await using var services = await BackendApp.Start(_folder, settings: ["--CopyEvery=00:00:00.05"]);
        var records = services.Services.GetRequiredService<Database>();
        await Change("CREATE TABLE long (content BLOB)");
        await Change("INSERT INTO long VALUES (zeroblob(20000000))");
        // Deleting the 20 MB value leaves thousands of free pages, which the vacuum steps below
        // can give back 500 at a time over four rounds.
        await Change("DELETE FROM long");
        await WaitFor(Path.Combine(_folder, "services.db.backup"), "0", "SELECT COUNT(*) FROM long");

        for (int i = 0; i < 4; i++)
        {
            // The next copy begins while both changes are waiting.
            await Task.WhenAll(Change("INSERT INTO long VALUES (1)", 200), Change("PRAGMA incremental_vacuum(500)"));
            var busy = Change("INSERT INTO long VALUES (1)", 200);
            // Places the copy in the middle of the 200 milliseconds during which the change is
            // still running.
            await Task.Delay(100);
            string copy = CopyOut(_folder, $"copy-{i}");
            await busy;
            Assert.Equal("ok", Read(Path.Combine(copy, "services.db.backup"), "PRAGMA integrity_check"));
        }

        Task Change(string sql, int milliseconds = 0) => records.Change(connection =>
        {
            using var command = connection.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
            // Sleeps inside the delegate, so the change stays unfinished for that long and work
            // can queue up behind it.
            Thread.Sleep(milliseconds);
        });
    }

    /// <summary>Hosts use SQLite's tools on the copy. To simulate a full disk, a folder with the name of the new copy makes copying fail.</summary>
    [Fact]
    public async Task Backups_continue_after_a_failed_backup_or_changes_made_with_SQLite_tools()
    {
        string records = Path.Combine(_folder, "services.db");
        string copy = records + ".backup";
        // Counts the tables mended1 to mended3, so the expected value rises by one with each
        // change that reaches the backup.
        const string Mended = "SELECT COUNT(*) FROM sqlite_master WHERE name LIKE 'mended%'";
        // A file inside the folder keeps the folder from being removed by a plain, non-recursive
        // delete.
        string obstacle = Path.Combine(copy + ".new", "file");
        await using var services = await BackendApp.Start(_folder, settings: ["--CopyEvery=00:00:00.05", "--Logging:LogLevel:Default=None"]);
        await WaitFor(copy, "0", Mended);
        // VACUUM rewrites the whole database from outside the services, and the new table shows
        // whether the next backup reflects the result.
        Read(records, "VACUUM; CREATE TABLE mended1 (id); PRAGMA wal_checkpoint(TRUNCATE)");
        await WaitFor(copy, "1", Mended);

        // Files that SQLite leaves beside the copy must not affect the next one.
        using (var visitor = new SqliteConnection($"Data Source={copy};Pooling=False"))
        {
            visitor.Open();
            // The connection stays open while the next backup is made, so the WAL files beside the
            // copy are in use at that moment.
            new SqliteCommand("PRAGMA journal_mode = WAL; CREATE TABLE visited (id)", visitor).ExecuteNonQuery();
            Read(records, "CREATE TABLE mended2 (id)");
            await WaitFor(copy, "2", Mended);
        }

        // The visitor's table must be gone, which shows that the backup was replaced as a whole
        // and not updated in place.
        Assert.Equal("0", Read(copy, "SELECT COUNT(*) FROM sqlite_master WHERE name = 'visited'"));
        // Creating the folder fails while a file of that name exists, so this repeats until the
        // obstacle is really in place.
        while (!File.Exists(obstacle))
        {
            try
            {
                Directory.CreateDirectory(copy + ".new");
                File.WriteAllText(obstacle, "");
            }
            catch (IOException)
            {
                // A copy is being made.
            }
        }

        Read(records, "CREATE TABLE mended3 (id)");
        // Several copy attempts fall into this time, and the old backup must survive them
        // unchanged.
        await Task.Delay(400);
        Assert.Equal("2", Read(copy, Mended));
        Directory.Delete(copy + ".new", recursive: true);
        await WaitFor(copy, "3", Mended);
        Assert.Equal("ok", Read(copy, "PRAGMA integrity_check"));
    }

    /// <summary>If a host copies the two current files into a folder with an older backup, the change file of that backup is still there.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_leftover_WAL_file_is_applied_only_to_the_backup_it_belongs_to(bool isOwn)
    {
        await (await BackendApp.Start(_folder)).DisposeAsync();
        string records = Path.Combine(_folder, "services.db");
        string copy = records + ".backup";
        string visited = Path.Combine(_folder, "visited.db");
        using (var older = new SqliteConnection($"Data Source={copy};Pooling=False"))
        {
            older.Open();
            // Without automatic checkpoints the inserted row stays in the WAL. The main file alone
            // doesn't contain it, so the row reveals later whether the WAL was applied.
            new SqliteCommand("PRAGMA journal_mode = WAL; PRAGMA wal_autocheckpoint = 0; INSERT INTO time_off VALUES (4711, 1)", older).ExecuteNonQuery();
            // Both files are copied while the connection is open, because closing the last
            // connection would merge the WAL into the database and delete it.
            File.Copy(copy, visited);
            File.Copy(copy + "-wal", visited + "-wal");
        }

        // Older versions wrote an id of the copy into both files.
        byte[] number = File.ReadAllBytes(visited + "-wal")[16..20];
        // Flipping the lowest bit makes the two ids differ, for example 6 becomes 7; XOR with 0
        // keeps them equal.
        number[0] ^= (byte)(isOwn ? 0 : 1);
        using (var file = File.OpenWrite(visited))
        {
            // Offset 68 is the application id in SQLite's database header, and the four bytes
            // written there come from the first salt in the WAL header.
            file.Position = 68;
            file.Write(number);
        }

        File.Move(visited, copy, overwrite: true);
        File.Move(visited + "-wal", copy + "-wal");
        // Without the main database, the next start has to restore the backup.
        File.Delete(records);
        await (await BackendApp.Start(_folder, settings: ["--Logging:LogLevel:Default=None"])).DisposeAsync();
        Assert.Equal(isOwn ? "1" : "0", Read(records, "SELECT COUNT(*) FROM time_off WHERE ended_on = 4711"));
        // The WAL must be gone in both cases, or it could be applied to a later backup.
        Assert.False(File.Exists(copy + "-wal"));
    }

    /// <summary>
    /// Copies the two files a host needs for a restore into a new folder and returns its path. Each
    /// name can be used once per test, because File.Copy refuses to overwrite.
    /// </summary>
    private string CopyOut(string from, string name)
    {
        string copy = Directory.CreateDirectory(Path.Combine(_folder, name)).FullName;
        foreach (string file in (string[])["services.db.backup", "services.key"])
        {
            File.Copy(Path.Combine(from, file), Path.Combine(copy, file));
        }

        return copy;
    }

    /// <summary>
    /// Polls up to 200 times with pauses of 50 milliseconds, so about ten seconds plus the time of
    /// the queries. A missing file counts as an empty value, and a failed query keeps the last
    /// value, so a timeout reports what was last seen.
    /// </summary>
    private static async Task WaitFor(string file, string value, string sql)
    {
        string last = "";
        for (int i = 0; i < 200 && last != value; i++)
        {
            try
            {
                last = File.Exists(file) ? Read(file, sql) : "";
            }
            catch (SqliteException)
            {
                // A new copy is just replacing this one.
            }

            await Task.Delay(last == value ? 0 : 50);
        }

        Assert.Equal(value, last);
    }

    /// <summary>
    /// Returns the first column of the first row as text, or an empty text if there is no result.
    /// SQLite creates a missing file on opening, which is why WaitFor checks for it first. Without
    /// pooling, the file is released as soon as the method returns.
    /// </summary>
    private static string Read(string file, string sql)
    {
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        return $"{command.ExecuteScalar()}";
    }
}
