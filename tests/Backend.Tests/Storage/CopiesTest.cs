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
                    if (File.Exists(Path.Combine(first, "services.db.backup-wal")))
                    {
                        copies.Add(CopyOut(first, $"copy-{copies.Count}"));
                    }

                    await Task.Delay(50);
                }
            });

            // Together they are more than stands behind one copy.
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

        // Whoever copies while a new copy takes the old one's place can get the one's beginning and the other's end.
        string mixed = CopyOut(first, "mixed");
        File.Copy(Path.Combine(restored, "services.db.backup"), Path.Combine(mixed, "services.db.backup"), overwrite: true);
        Assert.False(HasOneOrigin(mixed));
        Assert.Equal([1, 2, 3], await Restore(mixed));
        Assert.All(copies.Where(HasOneOrigin), copy => Assert.Equal("ok", Read(Path.Combine(copy, "services.db.backup"), "PRAGMA integrity_check")));

        async Task<byte[]> Restore(string copy)
        {
            await using var services = await BackendApp.Start(copy, settings: ["--Logging:LogLevel:Default=None"], time: time);
            using var game = new TestGame(services.Address, device);
            var saves = await game.OpenSaves();
            return (await game.Do(() => saves.Fetch(TestGame.Blob))).State!.PayLoad.ToByteArray();
        }

        static bool HasOneOrigin(string copy) => File.ReadAllBytes(Path.Combine(copy, "services.db.backup")).AsSpan(68, 4)
            .SequenceEqual(File.ReadAllBytes(Path.Combine(copy, "services.db.backup-wal")).AsSpan(16, 4));
    }

    /// <summary>The records grow for years; what is written for each copy doesn't.</summary>
    [Fact]
    public async Task A_later_end_copies_only_what_is_new_also_after_another_program_has_changed_something()
    {
        string records = Path.Combine(_folder, "services.db");
        string changes = records + ".backup-wal";
        await Play(10, () => { });
        string copy = Describe();
        await Play(11, () => { });
        Assert.Equal(copy, Describe());
        Assert.InRange(new FileInfo(changes).Length, 1, 1_500_000);

        await Play(12, () => Read(records, "UPDATE profiles SET screen_name = 'Mended'; PRAGMA wal_checkpoint(TRUNCATE)"));
        Assert.Equal("Mended", Read(records + ".backup", "SELECT screen_name FROM profiles"));

        // Who only looks into the copy puts into it what stands behind it.
        await Play(13, () => { });
        await Play(14, () =>
        {
            Assert.Equal("Mended", Read(records + ".backup", "SELECT screen_name FROM profiles"));
            Read(records, "UPDATE profiles SET screen_name = 'Again'");
        });
        Assert.Equal("Again", Read(records + ".backup", "SELECT screen_name FROM profiles"));

        string Describe() => $"{File.GetLastWriteTimeUtc(records + ".backup").Ticks}";

        async Task Play(byte sign, Action meanwhile)
        {
            await using var services = await BackendApp.Start(_folder);
            using var game = new TestGame(services.Address, Path.Combine(_folder, "device"));
            var saves = await game.OpenSaves();
            await game.EnterSocial();
            meanwhile();
            Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [sign, .. new byte[200_000]])));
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
        foreach (string file in (string[])["services.db.backup", "services.db.backup-wal", "services.key"])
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
