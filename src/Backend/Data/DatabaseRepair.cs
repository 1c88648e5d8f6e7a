using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Writes everything that can still be read from a damaged database into a new one. SQLite can return garbage from a damaged table without reporting
/// an error. So a table is only copied from the database alone if it passes SQLite's check. Otherwise the backup's rows are inserted first, and rows
/// from the damaged table never replace them. Neither file is changed.
/// </summary>
internal sealed partial class DatabaseRepair(SqliteConnection connection, bool isForNow, ILogger log)
{
    /// <summary>Rows of a damaged table per statement. A statement that fails is repeated with fewer.</summary>
    private const int MostAtOnce = 1 << 10;

    /// <summary>The highest id that is believed if a file's own counter can't be read. It leaves room for new players.</summary>
    private const long HighestLikelyId = (1 << 30) - 1;

    private const string Records = "records";
    private const string Copy = "copy";

    /// <summary>Tables whose root page is also used by something else, so that their rows may be those of another table.</summary>
    private readonly HashSet<(string Table, string Source)> _crossed = [];
    private bool _isCopyDamaged;

    /// <summary>Returns true if a part of the backup was damaged.</summary>
    /// <param name="connection">The new, empty database. It must have been opened with a URI.</param>
    /// <param name="records">The old database. It can be damaged or missing, and so can its backup.</param>
    /// <param name="isForNow">True if the new database only exists in memory. Data that can't be read at the moment may then be missing.</param>
    public static bool Write(SqliteConnection connection, string records, string copy, bool isForNow, ILogger log)
    {
        var repair = new DatabaseRepair(connection, isForNow, log);
        repair.Run(records, copy);
        return repair._isCopyDamaged;
    }

    private void Run(string records, string copy)
    {
        connection.Run("PRAGMA foreign_keys = OFF");
        connection.Run("PRAGMA cell_size_check = ON");

        // With this setting, a damaged table definition only hides its own table.
        connection.Run("PRAGMA writable_schema = ON");
        string[] sources = [.. new[] { (Name: Copy, File: copy), (Name: Records, File: records) }.Where(source => TryAttach(source.Name, source.File)).Select(source => source.Name)];
        if (sources.Length > 0)
        {
            log.LogWarning("Restoring the database from {What}", sources.Contains(Records) ? "everything that can still be read" : $"the backup of {File.GetLastWriteTime(copy)}");

            // Create the tables from the schema, because the definitions in the files may be damaged. The first databases had tables, but no version.
            Schema.Update(connection, upTo: sources.Max(source => Math.Max(connection.ReadNumber($"PRAGMA {source}.user_version")!.Value, 1)));
            _crossed.UnionWith(sources.SelectMany(FindCrossed));

            // Pending deletions are never taken over, because a false one would delete a player for good.
            const string Tables = "SELECT name FROM main.sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite~_%' ESCAPE '~' AND name <> 'players_to_delete'";
            foreach (string table in connection.ReadAll(row => row.GetString(0), Tables))
            {
                Fill(table, sources);
            }

            // Players whose account row is lost keep everything else. The account's age is then unknown.
            connection.Run("""
                INSERT OR IGNORE INTO main.accounts (account_id, created_on)
                SELECT account_id, 0 FROM main.game_accounts UNION SELECT account_id, 0 FROM main.credentials
                """);
        }

        foreach (string source in sources)
        {
            connection.Run($"DETACH {source}");
        }

        connection.Run("PRAGMA writable_schema = OFF");
    }

    /// <summary>Returns false if the file is missing, or if not even its list of tables can be read.</summary>
    private bool TryAttach(string name, string file)
    {
        if (new FileInfo(file) is not { Exists: true, Length: > 0 })
        {
            return false;
        }

        // If the disk isn't writable, SQLite can only read the file as immutable, without its log.
        string[] ways = isForNow ? ["mode=ro", "immutable=1"] : ["mode=ro"];
        foreach (string how in ways)
        {
            try
            {
                connection.Run($"ATTACH $file AS {name}", ("$file", $"file:{Uri.EscapeDataString(file)}?{how}"));
                if (connection.ReadNumber($"SELECT COUNT(*) FROM {name}.sqlite_master") > 0)
                {
                    return true;
                }
            }
            catch (SqliteException e) when (DatabaseBackup.IsDamageOrInvalid(e))
            {
                _isCopyDamaged |= name == Copy;
            }
            catch (SqliteException) when (isForNow)
            {
                // The next mode may work.
            }

            if (connection.ReadNumber("SELECT 1 FROM pragma_database_list WHERE name = $name", ("$name", name)) == 1)
            {
                connection.Run($"DETACH {name}");
            }
        }

        return false;
    }

    /// <summary>Only the check of the whole file notices that a page is used twice. The check of each single table passes.</summary>
    private List<(string Table, string Source)> FindCrossed(string source)
    {
        try
        {
            // By default, the check would stop after a hundred problems.
            string problems = connection.ReadOne(row => row.GetString(0), $"PRAGMA {source}.quick_check(1000000)")!;
            string pages = string.Join(", ", PageUsedTwice().Matches(problems).Select(match => match.Groups[1].Value));
            return connection.ReadAll(row => (row.GetString(0), source), $"SELECT CAST(name AS TEXT) FROM {source}.sqlite_master WHERE name NOT NULL AND rootpage IN ({pages})");
        }
        catch (SqliteException e) when (DatabaseBackup.IsDamageOrInvalid(e))
        {
            // Each table is still checked by itself.
            return [];
        }
    }

    /// <summary>
    /// Copies a table from the database if it is intact there. Otherwise inserts the backup's rows, and then those that only the database has.
    /// </summary>
    private void Fill(string table, string[] sources)
    {
        if (TryTakeAll(table, sources[^1]))
        {
            return;
        }

        foreach (string source in sources)
        {
            bool isWhole = source == Copy && TryTakeAll(table, Copy);
            _isCopyDamaged |= source == Copy && !isWhole;
            log.LogError("The table {Table} is damaged. Restored {Rows} rows from the {Source}", table, isWhole ? "all" : TakeReadable(table, source), source == Copy ? "backup" : "old database");
        }
    }

    /// <summary>
    /// Copies a whole table. Returns false and copies nothing if the table is damaged. Damaged indexes don't matter, because they are created again.
    /// </summary>
    private bool TryTakeAll(string table, string source)
    {
        try
        {
            // With a damaged name, type or default, the same bytes would have another meaning. Before an update, a table can have fewer columns.
            const string Known = """
                SELECT COUNT(*) > 0 AND COUNT(*) = COUNT(known.name) FROM pragma_table_info($table, $source) found
                LEFT JOIN pragma_table_info($table, 'main') known ON (known.name, known.type, known.pk, known.dflt_value) IS (found.name, found.type, found.pk, found.dflt_value)
                """;
            if (connection.ReadNumber(Known, ("$table", table), ("$source", source)) != 1 || _crossed.Contains((table, source)))
            {
                return false;
            }

            // The first row of the result has one line per problem, which contains the root page of the table or index. The check stops after a
            // hundred problems.
            string[] found = connection.ReadOne(row => row.GetString(0), $"PRAGMA {source}.quick_check({table})")!.Split('\n');
            long? root = connection.ReadNumber($"SELECT rootpage FROM {source}.sqlite_master WHERE type = 'table' AND name = $table", ("$table", table));
            bool isIndexOnly = root is not null && found[0].StartsWith("***", StringComparison.Ordinal) && found.Length <= 100
                && found.Skip(1).All(damage => damage.StartsWith("Tree ", StringComparison.Ordinal) && !damage.StartsWith($"Tree {root} ", StringComparison.Ordinal));
            if (found is not ["ok"] && !isIndexOnly)
            {
                return false;
            }

            // REPLACE, because the schema inserts a first row into some tables.
            var (key, old, columns) = Describe(table, source);
            string all = string.Join(", ", columns);
            connection.Run($"{old} INSERT OR REPLACE INTO main.{table} ({all}) SELECT {all} FROM old ORDER BY {string.Join(", ", key)}");
            return true;
        }
        catch (SqliteException e) when (DatabaseBackup.IsDamage(e))
        {
            return false;
        }
    }

    /// <summary>Reads a damaged table from both ends, and inserts the plausible rows that are still missing. Returns their number.</summary>
    private int TakeReadable(string table, string source)
    {
        var (key, old, columns) = Describe(table, source);
        if (columns.Length == 0 || _crossed.Contains((table, source)))
        {
            return 0;
        }

        string all = string.Join(", ", columns);
        string isPlausible = DescribePlausible(table, source, columns);

        // Always read from both ends: a damaged key may look like the last one.
        string keys = string.Join(", ", key);
        return ReadFrom("ASC", ">") + ReadFrom("DESC", "<");

        int ReadFrom(string direction, string beyond)
        {
            int count = 0;
            (string Name, object? Value)[] end = [];
            string order = string.Join(", ", key.Select(column => $"{column} {direction}"));
            for (int most = 1; ; most = Math.Min((most * 2) + 1, MostAtOnce))
            {
                string isBeyond = end.Length == 0 ? "TRUE" : $"({keys}) {beyond} ({string.Join(", ", end.Select(value => value.Name))})";
                string rest = $"WHERE {isBeyond} ORDER BY {order} LIMIT";
                object[]? last = null;
                bool isKeySound = false;
                bool isRead = false;
                try
                {
                    // Check that the key has advanced, because a damaged table can lead back to rows that were already read.
                    last = connection.ReadOne(
                        row => Enumerable.Range(0, row.FieldCount).Select(row.GetValue).ToArray(),
                        $"{old} SELECT {isBeyond}, {keys} FROM old {rest} 1 OFFSET {most - 1}",
                        end);
                    isKeySound = last is null or [1L, ..];
                    if (isKeySound)
                    {
                        count += connection.Run($"{old} INSERT OR IGNORE INTO main.{table} ({all}) SELECT * FROM (SELECT {all} FROM old {rest} {most}) WHERE {isPlausible}", end);
                        isRead = true;
                    }
                }
                catch (SqliteException e) when (DatabaseBackup.IsDamage(e))
                {
                    // Try again with fewer rows.
                }

                if (!isRead && most > 1)
                {
                    most = 0;
                }
                else if (!isKeySound || last is null)
                {
                    return count;
                }
                else
                {
                    // Skip a single row that can't be read, such as a damaged save.
                    end = [.. last.Skip(1).Select((value, i) => ($"$end{i}", (object?)value))];
                }
            }
        }
    }

    /// <summary>
    /// Returns the condition that rows of a damaged table must meet: each value has its column's type, and each counted id has already been assigned.
    /// A false id would raise the table's counter, even if INSERT OR IGNORE skips the row.
    /// </summary>
    private string DescribePlausible(string table, string source, string[] columns)
    {
        // The counter is that of the table itself for its key, and that of the other table for a reference.
        const string Rules = """
            SELECT known.name, lower(known.type), known."notnull" OR known.pk, counted.name FROM pragma_table_info($table, 'main') known
            LEFT JOIN pragma_foreign_key_list($table, 'main') reference ON reference."from" = known.name
            LEFT JOIN main.sqlite_master counted ON counted.name = iif(known.pk, $table, reference."table") AND counted.sql LIKE '%AUTOINCREMENT%'
            """;
        var rules = connection.ReadAll(
            row => (Name: row.GetString(0), Type: row.GetString(1), IsNeeded: row.GetBoolean(2), Counter: row.GetValue(3) as string), Rules, ("$table", table));
        return string.Join(" AND ", rules.Where(rule => columns.Contains(rule.Name)).Select(rule =>
            $"typeof({rule.Name}) IN ('{rule.Type}'{(rule.IsNeeded ? "" : ", 'null'")})"
            + (rule.Counter is null ? "" : $" AND ({rule.Name} > {FindHighestId(rule.Counter, source)}) IS NOT TRUE")));
    }

    /// <summary>Returns the highest id that a file has assigned in a table with AUTOINCREMENT.</summary>
    private long FindHighestId(string table, string source)
    {
        try
        {
            return _crossed.Contains(("sqlite_sequence", source))
                ? HighestLikelyId
                : connection.ReadNumber($"SELECT seq FROM {source}.sqlite_sequence WHERE name = $table AND seq >= 0", ("$table", table)) ?? HighestLikelyId;
        }
        catch (SqliteException e) when (DatabaseBackup.IsDamageOrInvalid(e))
        {
            // The counters are damaged, or their definition is.
            return HighestLikelyId;
        }
    }

    /// <summary>
    /// Returns the columns by which a table is sorted, a WITH clause that names the source's columns, and the columns to copy. The last two are empty
    /// if the source doesn't have the table or its key.
    /// </summary>
    private (string[] Key, string Old, string[] Columns) Describe(string table, string source)
    {
        var columns = ReadColumns("main");
        string[] key = connection.ReadNumber("SELECT wr FROM pragma_table_list WHERE schema = 'main' AND name = $table", ("$table", table)) == 0
            ? ["rowid"]
            : [.. columns.Where(column => column.Place > 0).OrderBy(column => column.Place).Select(column => column.Name)];

        // The source may be from before an update. If a column has an unknown name, the name is damaged, and its position shows which column it is.
        string[] known = [.. columns.Select(column => column.Name)];
        string[] found = [.. ReadColumns(source).Select(column => column.Name)];
        string[] names = [.. found.Select((name, i) => known.Contains(name) ? name : i >= known.Length || found.Contains(known[i]) ? $"unknown{i}" : known[i])];
        string[] shared = [.. names.Intersect(known)];
        if (shared.Length == 0 || key.Except([.. shared, "rowid"]).Any())
        {
            return (key, "", []);
        }

        // Columns are read by position, because a damaged name may not be valid text.
        string rowId = key is ["rowid"] ? "rowid, " : "";
        return (key, $"WITH old({rowId}{string.Join(", ", names)}) AS (SELECT {rowId}* FROM {source}.{table} NOT INDEXED)", key is ["rowid"] ? ["rowid", .. shared] : shared);

        List<(string Name, long Place)> ReadColumns(string owner) => connection.ReadAll(
            row => (row.GetString(0), row.GetInt64(1)), "SELECT name, pk FROM pragma_table_info($table, $owner)", ("$table", table), ("$owner", owner));
    }

    [GeneratedRegex("2nd reference to page ([0-9]+)")]
    private static partial Regex PageUsedTwice();
}
