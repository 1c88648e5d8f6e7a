using Microsoft.Data.Sqlite;
using Studio.Benchmarks;

namespace Studio.Backend.Tests;

/// <summary>Readable data in a damaged database is kept, and the rest is restored from the backup.</summary>
public sealed class RepairTest : IDisposable
{
    private const int PageBytes = 4096;
    private const string PointAtBadges = "UPDATE sqlite_master SET rootpage = (SELECT rootpage FROM sqlite_master WHERE name = 'badges') WHERE name = ";
    private readonly string _folder = Directory.CreateTempSubdirectory("repair-").FullName;
    private readonly string _records;

    public RepairTest() => _records = Path.Combine(_folder, "services.db");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// A damaged index must not cause an older backup to be restored. Even without a backup, players can sign in if their account row is missing.
    /// </summary>
    [Theory]
    [InlineData("sqlite_autoindex_blobs_1", true)]
    [InlineData("accounts", false)]
    public async Task The_last_save_survives_a_damaged_index_or_accounts_table(string damaged, bool hasOlderCopy)
    {
        string copy = _records + ".backup";
        var (player, _) = await Play([1]);
        File.Copy(copy, copy + ".older");
        await Play([2]);
        File.Delete(copy);
        if (hasOlderCopy)
        {
            File.Move(copy + ".older", copy);
        }

        Clear(FindRoot(damaged), PageBytes);
        Assert.Equal((player, (byte)2), await Play([3]));
    }

    /// <summary>SQLite also reads rows from a sector of zeros, without an error but with wrong values.</summary>
    [Fact]
    public async Task Accounts_in_a_zeroed_sector_are_restored_from_the_backup()
    {
        await Restart();
        Ask("INSERT INTO accounts (account_id, created_on) WITH numbers(n) AS (SELECT 1000 UNION ALL SELECT n + 1 FROM numbers WHERE n < 1099) SELECT n, 5 FROM numbers");
        await Restart();
        Clear(FindRoot("accounts") + PageBytes - 512, 512);
        await Restart();
        Assert.Equal(100L, Ask("SELECT COUNT(*) FROM accounts WHERE account_id BETWEEN 1000 AND 1099 AND created_on = 5"));
    }

    /// <summary>SQLite's own check finds nothing wrong with such a file, but "no such column" would keep all players out.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_damaged_column_name_is_repaired_without_losing_players(bool hasCopy)
    {
        await Restart();
        Ask("INSERT INTO profiles (player_id, screen_name, avatar_url, level, language, meta, last_seen) VALUES (4711, 'Ana', 'owl', 1, 'en', '', 0)");
        if (!hasCopy)
        {
            File.Delete(_records + ".backup");
        }

        byte[] bytes = File.ReadAllBytes(_records);
        bytes[bytes.AsSpan().IndexOf("screen_name TEXT"u8)] ^= 1;
        File.WriteAllBytes(_records, bytes);
        await Restart();
        Assert.Equal("Ana", Ask("SELECT screen_name FROM profiles WHERE player_id = 4711"));
    }

    /// <summary>Such damage would keep everybody from signing in, or the services from starting.</summary>
    [Theory]
    [InlineData("tableprofilesprofiles", 2, 1)]
    [InlineData("screen_name TEXT", 0, 0x80)]
    [InlineData("REFERENCES accounts", 12, 1)]
    public async Task Players_keep_their_account_after_a_flipped_bit_in_the_database_schema(string text, int place, byte bit)
    {
        var (player, _) = await Play([1]);
        byte[] bytes = File.ReadAllBytes(_records);

        // The file can also contain unused copies of the schema, so the same bit is flipped in all of them.
        byte[] sound = System.Text.Encoding.ASCII.GetBytes(text);
        int next = 0;
        while (bytes.AsSpan(next).IndexOf(sound) is >= 0 and var found)
        {
            next += found + place;
            bytes[next] ^= bit;
        }

        Assert.NotEqual(0, next);
        File.WriteAllBytes(_records, bytes);
        Assert.Equal((player, (byte)1), await Play([2]));
    }

    [Fact]
    public async Task A_damaged_save_without_a_backup_does_not_affect_other_saves()
    {
        await Restart();
        Ask("INSERT INTO blobs SELECT value, 'GameSave', 'Save', CAST(hex(zeroblob(50000)) || 'save ' || value AS BLOB) FROM json_each('[1,2,3,4,5]')");
        File.Delete(_records + ".backup");
        Clear(File.ReadAllBytes(_records).AsSpan().IndexOf("save 3"u8) / PageBytes * PageBytes - (5 * PageBytes), PageBytes);
        await Restart();
        Assert.Equal("1,2,4,5", Ask("SELECT group_concat(player_id) FROM (SELECT * FROM blobs NOT INDEXED ORDER BY player_id)"));
    }

    /// <summary>
    /// SQLite reads rows that never existed from noise, and those of another table through a wrong root page. The last player isn't in the backup.
    /// </summary>
    /// <param name="fault">Writes what SQLite would read after the damage.</param>
    /// <param name="damaged">Tables that also lose their first rows.</param>
    [Theory]
    [InlineData(PointAtBadges + "'players_to_delete'")]
    [InlineData(PointAtBadges + "'team_players'")]
    [InlineData("UPDATE sqlite_master SET rootpage = (SELECT rootpage FROM sqlite_master WHERE name = 'team_players') WHERE name = 'badges'")]
    [InlineData("INSERT INTO players_to_delete VALUES (100001)", "game_accounts")]
    [InlineData("INSERT INTO game_accounts VALUES (102001, 'noise', 1)", "game_accounts")]
    [InlineData("INSERT INTO game_accounts VALUES (102001, 13199216863, 1)", "game_accounts")]
    [InlineData("INSERT INTO game_accounts VALUES (13199216863, 7, 2)", "game_accounts")]
    [InlineData("INSERT INTO game_accounts VALUES (102003, 7, 2)", "game_accounts")]
    [InlineData("INSERT INTO game_accounts VALUES (1 << 30, 7, 2)", "game_accounts", "sqlite_sequence")]
    public async Task A_repair_keeps_all_sound_rows_and_takes_over_no_false_ones(string fault, params string[] damaged)
    {
        await Restart();
        Ask("""
            INSERT INTO accounts (account_id, created_on) WITH numbers(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM numbers WHERE n < 2000) SELECT n, 5 FROM numbers;
            INSERT INTO game_accounts SELECT 100000 + account_id, account_id, 1 FROM accounts;
            INSERT INTO badges SELECT player_id, 3 FROM game_accounts;
            """);
        await Restart();
        Ask("INSERT INTO accounts (account_id, created_on) VALUES (2002, 5); INSERT INTO game_accounts VALUES (102002, 2002, 1)");
        string[] tables = ["accounts", "game_accounts", "badges", "team_players", "players_to_delete"];
        var sound = Array.ConvertAll(tables, Summarize);

        Ask($"""
            PRAGMA foreign_keys = OFF; PRAGMA ignore_check_constraints = ON; PRAGMA writable_schema = ON;
            {fault};
            UPDATE sqlite_sequence SET seq = 102002 WHERE name = 'game_accounts';
            """);
        Array.ForEach(Array.ConvertAll(damaged, FindFirstLeaf), leaf => Clear(leaf, PageBytes));
        await Restart();
        Assert.Equal(sound, Array.ConvertAll(tables, Summarize));
        Assert.Equal(1_102_003, (await Play([1])).Player);

        string Summarize(string table) => $"{table}: {Ask($"SELECT COUNT(*) || ' rows, ids ' || TOTAL(rowid) FROM {table}")}";
    }

    /// <summary>Signs in, and saves a byte. Also returns the one that was saved before.</summary>
    private async Task<(long Player, byte LastSave)> Play(byte[] save)
    {
        await using var services = await BackendApp.Start(_folder, settings: ["--Logging:LogLevel:Default=None"]);
        using var game = new TestGame(services.Address, Path.Combine(_folder, "device"));
        var saves = await game.OpenSaves();
        var last = (await game.Do(() => saves.Fetch(TestGame.Blob))).State;
        Assert.True(await game.Do(() => saves.Save(TestGame.Blob, save)));
        return (game.Accounts.ActiveGameAccount!.GameAccountId, last?.PayLoad[0] ?? 0);
    }

    private async Task Restart() => await (await BackendApp.Start(_folder, settings: ["--Logging:LogLevel:Default=None"])).DisposeAsync();

    private long FindRoot(string name) => ((long)Ask($"SELECT rootpage FROM sqlite_master WHERE name = '{name}'")! - 1) * PageBytes;

    /// <summary>Returns the position of the page with a table's first rows.</summary>
    private long FindFirstLeaf(string table) => (RowPages.Find(File.ReadAllBytes(_records), (int)(FindRoot(table) / PageBytes) + 1)[0][^1] - 1L) * PageBytes;

    private object? Ask(string sql)
    {
        using var connection = new SqliteConnection($"Data Source={_records};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        return command.ExecuteScalar();
    }

    private void Clear(long place, int length)
    {
        using var file = File.OpenWrite(_records);
        file.Position = place;
        file.Write(new byte[length]);
    }
}
