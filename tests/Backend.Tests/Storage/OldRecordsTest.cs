/*
 * Checks that the backend can open databases of other versions: older ones are upgraded without
 * losing a player's data, newer ones are refused and left untouched. The first test unpacks a
 * stored database, optionally ages or damages it further, and signs in with the identity file of
 * its player. The second raises the version number of a fresh database or backup and compares its
 * bytes before and after the refused start. Run and Damage change the files directly, so they are
 * called only while no backend is using them.
 */
using System.IO.Compression;
using Microsoft.Data.Sqlite;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>The folder "FirstVersion" contains a database from before it had version numbers, and the device of one of its two players.</summary>
public sealed class OldRecordsTest : IDisposable
{
    /// <summary>
    /// The services' clock is set to this moment, so that the stored records don't look long
    /// expired.
    /// </summary>
    private static readonly DateTimeOffset _madeOn = DateTimeOffset.FromUnixTimeSeconds(1_798_062_199);
    private readonly string _folder = Directory.CreateTempSubdirectory("old-records-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("")]
    [InlineData("", true)]
    [InlineData("DROP INDEX profiles_by_team; ALTER TABLE profiles DROP COLUMN team_id; ALTER TABLE profiles DROP COLUMN team_emblem")]
    public async Task A_new_version_can_read_the_database_of_an_old_version(string olderStill, bool hasDamagedPage = false)
    {
        string file = Path.Combine(_folder, "services.db");
        using (var packed = new GZipStream(File.OpenRead(Find("services.db.gz")), CompressionMode.Decompress))
        using (var unpacked = File.Create(file))
        {
            packed.CopyTo(unpacked);
        }

        Run(file, olderStill);
        if (hasDamagedPage)
        {
            Damage(file);
        }

        string device = Directory.CreateDirectory(Path.Combine(_folder, "device")).FullName;
        File.Copy(Find("__identity.bin"), Path.Combine(device, "__identity.bin"));

        // The first start has to upgrade or repair the old file, and the second has to read the
        // result; both must show the same data.
        for (int start = 0; start < 2; start++)
        {
            // The difference to the current time is worked out again for each start, so both begin
            // at the same moment.
            await using var services = await BackendApp.Start(_folder, settings: ["--Secret=old"], time: new TestTime { Ahead = _madeOn - DateTimeOffset.UtcNow });
            using var ana = await TestPlayer.Enter(services.Address, dataFolder: device);
            Assert.Equal((100_000, "Ana"), (ana.Id, ana.Game.Social.Profiles.Me!.ScreenName));
            var saves = await ana.Game.OpenSaves();
            Assert.Equal([1, 2, 3], (await ana.Game.Do(() => saves.Fetch(TestGame.Blob))).State!.PayLoad.ToByteArray());
            Assert.Equal(350, TestPlayer.ReadRecord((await ana.Refresh()).Single().Value).Players.Single(player => player.PlayerId == ana.Id).Score);
            Assert.Equal("Judges", (await ana.Ask("Team/Refresh")).RawResponse.SafeGetDict("NewTeam")!.SafeGetString("TeamName"));

            // The next start checks the records, as after a kill.
            File.Delete(file + ".end");
        }

        // Two starts may leave only one damaged file behind: the repair must happen once and hold.
        Assert.Equal(hasDamagedPage ? 1 : 0, Directory.GetFiles(_folder, "services.db.damaged-?").Length);
    }

    [Theory]
    [InlineData("services.db")]
    [InlineData("services.db.backup")]
    public async Task An_old_version_refuses_to_start_with_a_newer_database_and_leaves_it_unchanged(string name)
    {
        await (await BackendApp.Start(_folder)).DisposeAsync();
        string file = Path.Combine(_folder, name);
        // Far above the version that the backend has just written itself, so it must be taken for
        // a newer database.
        Run(file, "PRAGMA user_version = 1000000");
        byte[] records = File.ReadAllBytes(file);
        if (name != "services.db")
        {
            // With the main database gone, the start has to turn to the backup and meet the newer
            // version there.
            File.Delete(Path.Combine(_folder, "services.db"));
        }

        await Assert.ThrowsAsync<InvalidDataException>(() => BackendApp.Start(_folder, settings: ["--Logging:LogLevel:Default=None"]));
        // A byte comparison also catches a start that changes the file before it refuses.
        Assert.Equal(records, File.ReadAllBytes(file));
    }

    private static string Find(string name) => Path.Combine(AppContext.BaseDirectory, "Storage", "FirstVersion", name);

    /// <summary>Overwrites the page of a small table with zeros.</summary>
    private static void Damage(string file)
    {
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        // SQLite numbers pages from 1, so page 5 with 4096 bytes per page begins at 4 * 4096 =
        // 16,384.
        using var command = new SqliteCommand("SELECT (rootpage - 1) * page_size FROM sqlite_master, pragma_page_size WHERE name = 'badges'", connection);
        long place = (long)command.ExecuteScalar()!;
        // Closed before the file is written directly, so that SQLite holds no lock on it or cached
        // pages of it.
        connection.Close();
        using var bytes = File.OpenWrite(file);
        bytes.Position = place;
        bytes.Write(new byte[4096]);
    }

    private static void Run(string file, string sql)
    {
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql + ";";
        command.ExecuteNonQuery();
    }
}
