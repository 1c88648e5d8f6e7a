/*
 * Starts the backend on data folders that are unwritable, damaged or locked and checks what
 * players or hosts notice. Two of the tests go through BackendApp.Start and play with a TestGame;
 * the standalone test builds a WebApplication and starts it itself, so a storage failure reaches
 * the caller as an exception. xUnit creates one instance per test case, so each case gets its own
 * temporary folder, which Dispose removes.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.Data.Sqlite;

namespace Studio.Backend.Tests;

public sealed class BadDiskTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("bad-disk-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task Players_can_still_play_when_the_backend_cannot_write_to_disk()
    {
        // A plain file stands where the parent folder should be, so nothing can be created below
        // it, whatever rights the user has.
        string file = Path.Combine(_folder, "file");
        File.WriteAllText(file, "");
        await using var services = await BackendApp.Start(Path.Combine(file, "services"), settings: ["--Logging:LogLevel:Default=None"]);
        using var game = new TestGame(services.Address);
        var saves = await game.OpenSaves();
        Assert.True((await game.EnterSocial()).Successful);
        Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1])));
        Assert.NotNull((await game.Do(() => saves.Fetch(TestGame.Blob))).State);
    }

    /// <summary>If the services didn't know the player, the game would create a new account.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Players_can_sign_in_even_if_a_damaged_database_cannot_be_restored_yet(bool hasDamagedRecords)
    {
        string device = Path.Combine(_folder, "device");
        string records = Path.Combine(_folder, "services.db");
        long player = await Enter(isKept: true);
        // One case keeps the first 20,000 bytes, so the file still begins like a database but
        // lacks later pages; the other leaves an empty file.
        File.WriteAllBytes(records, hasDamagedRecords ? File.ReadAllBytes(records)[..20_000] : []);

        // A folder with the name of the new file makes writing fail for every user.
        Directory.CreateDirectory(records + ".new");
        Assert.Equal(player, await Enter(isKept: false));
        Directory.Delete(records + ".new");
        Assert.Equal(player, await Enter(isKept: true));

        async Task<long> Enter(bool isKept)
        {
            await using var services = await BackendApp.Start(_folder, settings: ["--Logging:LogLevel:Default=None"]);
            // Trouble must be null exactly when the records can be kept, so the middle start has
            // to report it and still know the player.
            Assert.Equal(isKept, services.Trouble is null);
            using var game = new TestGame(services.Address, device);
            return (await game.Identify()).ActiveGameAccount!.GameAccountId;
        }
    }

    [Fact]
    public async Task The_standalone_backend_waits_for_a_locked_database_and_fails_without_a_data_folder()
    {
        await using (var services = await BackendApp.Start(_folder))
        {
        }

        // Locks the database, like a program that copies it.
        using (var other = new SqliteConnection($"Data Source={Path.Combine(_folder, "services.db")};Pooling=False"))
        {
            other.Open();
            // This takes SQLite's write lock at once, not at the first write.
            var held = other.BeginTransaction();
            bool isFree = false;
            var release = Task.Run(async () =>
            {
                await Task.Delay(500);
                // Set before the lock is released, so a start that had to wait cannot see false.
                isFree = true;
                held.Dispose();
            });
            await using var services = Create(_folder);
            await services.StartAsync();
            Assert.True(isFree);
            await release;
        }

        File.WriteAllText(Path.Combine(_folder, "file"), "");
        await using var lost = Create(Path.Combine(_folder, "file", "services"));
        await Assert.ThrowsAsync<SqliteException>(() => lost.StartAsync());

        static WebApplication Create(string folder) => BackendApp.Create("--urls=http://127.0.0.1:0", "--DataFolder=" + folder, "--Logging:LogLevel:Default=None");
    }
}
