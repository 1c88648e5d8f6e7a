using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;

namespace Studio.Backend.Tests;

/// <summary>Whoever runs the services copies the copy of the records whenever he likes, and takes it back in need.</summary>
public sealed class CopiesTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("copies-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task What_is_copied_while_many_save_is_always_whole_and_brings_everybody_back()
    {
        string device = Path.Combine(_folder, "device");
        string first = Path.Combine(_folder, "first");
        var copies = new List<string>();
        var time = new TestTime();
        await using (var services = await BackendApp.Start(first, settings: ["--CopyEvery=00:00:00.05"], time: time))
        {
            using var game = new TestGame(services.Address, device);
            var saves = await game.OpenSaves();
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

            for (byte i = 1; i < 60 || !copying.IsCompleted; i = (byte)Math.Max((i + 1) % 250, 1))
            {
                byte[] save = new byte[900_000];
                Random.Shared.NextBytes(save);
                save.AsSpan(0, 3).Fill(i);
                time.Ahead += TimeSpan.FromSeconds(10);
                Assert.True(await game.Do(() => saves.Save(TestGame.Blob, save)));
            }

            await copying;
            Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1, 2, 3])));
        }

        string restored = CopyOut(first, "restored");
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

    /// <summary>Also what another program changes is copied, and whoever looks into the copy leaves it as it is.</summary>
    [Fact]
    public async Task Only_what_has_changed_is_copied_again()
    {
        string records = Path.Combine(_folder, "services.db");
        string copy = records + ".backup";
        await using (var services = await BackendApp.Start(_folder, settings: ["--CopyEvery=00:00:00.05"]))
        {
            var database = services.Services.GetRequiredService<Database>();
            await Change(1);
            await WaitFor("1");

            Read(records, "CREATE TABLE mended (id); PRAGMA wal_checkpoint(TRUNCATE)");
            for (int i = 0; i < 100 && Read(copy, "SELECT COUNT(*) FROM sqlite_master WHERE name = 'mended'") == "0"; i++)
            {
                await Task.Delay(50);
            }

            Assert.Equal("0", Read(copy, "SELECT COUNT(*) FROM mended"));

            // The services write now and then themselves, as when they clear old records. In between, no copy is made.
            bool isQuiet = false;
            for (int i = 0; i < 30 && !isQuiet; i++)
            {
                var last = File.GetLastWriteTimeUtc(copy);
                await Task.Delay(400);
                isQuiet = last == File.GetLastWriteTimeUtc(copy);
            }

            Assert.True(isQuiet, "The same records are copied again and again");
            await Change(2);

            Task Change(int number) => database.Change(connection =>
            {
                using var command = connection.CreateCommand();
                command.CommandText = $"UPDATE reserve SET room = {number}";
                command.ExecuteNonQuery();
            });
        }

        Assert.Equal("2", Read(copy, "SELECT room FROM reserve"));

        async Task WaitFor(string room)
        {
            for (int i = 0; i < 100 && !(File.Exists(copy) && Read(copy, "SELECT room FROM reserve") == room); i++)
            {
                await Task.Delay(50);
            }

            Assert.Equal(room, Read(copy, "SELECT room FROM reserve"));
        }
    }

    [Fact]
    public async Task What_is_copied_while_the_records_become_shorter_is_whole()
    {
        await using var services = await BackendApp.Start(_folder, settings: ["--CopyEvery=00:00:00.05"]);
        var records = services.Services.GetRequiredService<Database>();
        await Change("CREATE TABLE long (content BLOB)");
        await Change("INSERT INTO long VALUES (zeroblob(20000000))");
        await Change("DELETE FROM long");
        await Task.Delay(500);

        for (int i = 0; i < 4; i++)
        {
            // The next copy begins while both wait.
            await Task.WhenAll(Change("INSERT INTO long VALUES (1)", 200), Change("PRAGMA incremental_vacuum(500)"));
            var busy = Change("INSERT INTO long VALUES (1)", 200);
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
            Thread.Sleep(milliseconds);
        });
    }

    private string CopyOut(string from, string name)
    {
        string copy = Directory.CreateDirectory(Path.Combine(_folder, name)).FullName;
        foreach (string file in (string[])["services.db.backup", "services.key"])
        {
            File.Copy(Path.Combine(from, file), Path.Combine(copy, file));
        }

        return copy;
    }

    private static string Read(string file, string sql)
    {
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        return $"{command.ExecuteScalar()}";
    }
}
