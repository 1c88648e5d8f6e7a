using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Writes what can still be read of the records into new ones. What is damaged there comes from their copy, as far as that can be read.
/// Neither is changed.
/// </summary>
internal sealed class DatabaseRepair(SqliteConnection connection, bool isForNow, ILogger log)
{
    /// <summary>What a damage ends is read again in smaller parts, also long saves.</summary>
    private const int MostAtOnce = 1 << 10;

    /// <summary>How often a table is looked into behind a damage.</summary>
    private const int MostGaps = 2000;

    /// <summary>What SQLite says of a file whose beginning has impossible values.</summary>
    private const int Senseless = 1;

    private const string Records = "records";
    private const string Copy = "copy";
    private readonly HashSet<string> _damaged = [];

    /// <summary>Tells whether a part of the copy was damaged.</summary>
    /// <param name="connection">The new records, in which nothing is yet. It was opened by a URI.</param>
    /// <param name="records">The old ones, of which as little may be left as of their copy.</param>
    /// <param name="isForNow">Nobody keeps the new ones: what can't be read at the moment may be missing.</param>
    public static bool Write(SqliteConnection connection, string records, bool isForNow, ILogger log)
    {
        var repair = new DatabaseRepair(connection, isForNow, log);
        repair.Run(records);
        return repair._damaged.Contains(Copy);
    }

    private void Run(string records)
    {
        connection.Run("PRAGMA foreign_keys = OFF");
        connection.Run("PRAGMA cell_size_check = ON");
        string copy = records + DatabaseBackup.Ending;
        bool isCopyOne = !File.Exists(copy) || !File.Exists(copy + "-wal") || ChangedPagesFile.BelongTogether(copy);
        if (!isCopyOne)
        {
            // Somebody has copied both while a new one was made.
            log.LogWarning("What has changed since the copy of {Time} belongs to another one", File.GetLastWriteTime(copy));
        }

        string[] sources = [.. new[] { (Name: Records, File: records, IsOne: true), (Name: Copy, File: copy, IsOne: isCopyOne) }
            .Where(source => TryAttach(source.Name, source.File, source.IsOne)).Select(source => source.Name)];
        if (sources is [var first, ..])
        {
            log.LogWarning("The services go on with {What}", first == Records ? "what is left of the records" : $"the copy of {DatabaseBackup.FindTime(copy)}");
            foreach (var (name, sql) in ReadSchema(first, "table"))
            {
                connection.Run(sql);
                Fill(name, sources);
            }

            foreach (var (_, sql) in ReadSchema(first, "index"))
            {
                connection.Run(sql);
            }

            connection.Run($"PRAGMA main.user_version = {connection.ReadNumber($"PRAGMA {first}.user_version")}");
        }

        foreach (string source in sources)
        {
            connection.Run($"DETACH {source}");
        }

        // To read the copy leaves this beside it.
        DatabaseBackup.TryDelete(copy + "-shm");
    }

    /// <summary>Gives false when not even the list of tables can be read: nobody knows what the rest means then.</summary>
    /// <param name="isOne">What stands beside the file belongs to it.</param>
    private bool TryAttach(string name, string file, bool isOne)
    {
        if (new FileInfo(file) is not { Exists: true, Length: > 0 })
        {
            return false;
        }

        // Where nothing can be written, only the file itself can be read.
        string[] ways = !isOne ? ["immutable=1"] : isForNow ? ["mode=ro", "immutable=1"] : ["mode=ro"];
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
            catch (SqliteException e) when (e.SqliteErrorCode == Senseless || DatabaseBackup.IsDamage(e))
            {
                _damaged.Add(name);
            }
            catch (SqliteException) when (isForNow)
            {
                // The next way may do.
            }

            if (connection.ReadNumber("SELECT 1 FROM pragma_database_list WHERE name = $name", ("$name", name)) == 1)
            {
                connection.Run($"DETACH {name}");
            }
        }

        return false;
    }

    private List<(string Name, string Sql)> ReadSchema(string source, string type) => connection.ReadAll(
        row => (row.GetString(0), row.GetString(1)),
        $"SELECT name, sql FROM {source}.sqlite_master WHERE type = $type AND sql IS NOT NULL AND name NOT LIKE 'sqlite~_%' ESCAPE '~'", ("$type", type));

    private List<(string Name, long Place)> ReadColumns(string source, string table) =>
        connection.ReadAll(row => (row.GetString(0), row.GetInt64(1)), "SELECT name, pk FROM pragma_table_info($table, $source)", ("$table", table), ("$source", source));

    /// <summary>Takes what the records have of a table. If that isn't all of it, the copy's rows come into the gaps.</summary>
    private void Fill(string table, string[] sources)
    {
        for (int i = 0; i < sources.Length; i++)
        {
            var (count, isAll) = Rescue(table, sources[i]);
            if (i > 0 || !isAll)
            {
                log.LogError("{Table}: {Count} rows from the {Source}{Rest}", table, count, sources[i], isAll ? "" : "; the others there are damaged");
            }

            if (isAll)
            {
                return;
            }
        }
    }

    /// <summary>
    /// Reads a table from both its ends up to the damage, and so from the middle of what lies between. Rows that are there already stay.
    /// </summary>
    private (int Count, bool IsAll) Rescue(string table, string source)
    {
        var columns = ReadColumns("main", table);

        // One of them may be from before an update.
        string[] shared = [.. columns.Select(column => column.Name).Intersect(ReadColumns(source, table).Select(column => column.Name))];
        if (shared.Length == 0)
        {
            return (0, true);
        }

        bool hasRowId = connection.ReadNumber("SELECT wr FROM pragma_table_list WHERE schema = 'main' AND name = $table", ("$table", table)) == 0;
        string[] key = hasRowId ? ["rowid"] : [.. columns.Where(column => column.Place > 0).OrderBy(column => column.Place).Select(column => column.Name)];
        string keys = string.Join(", ", key);
        string all = string.Join(", ", shared.Concat(hasRowId ? key : []));
        string from = $"{source}.{table} {(hasRowId ? "NOT INDEXED" : "")}";
        var (low, high) = ((object[]?)null, (object[]?)null);
        int found = 0;
        int damages = 0;
        var gaps = new Queue<(object[]? Low, object[]? High)>([(null, null)]);
        while (gaps.TryDequeue(out var gap))
        {
            (low, high) = gap;
            if (ReadFrom("ASC", "<=", ref low) || ReadFrom("DESC", ">=", ref high))
            {
                continue;
            }

            _damaged.Add(source);
            var (first, last) = (low?[0] as long? ?? 0, high?[0] as long? ?? uint.MaxValue);
            if (++damages <= MostGaps && hasRowId && last - first > 2)
            {
                // Where nobody knows the greatest number, the small ones are likelier.
                long middle = high is null ? (first * 16) + 64 : first + ((last - first) / 2);
                gaps.Enqueue((low, [middle + 1]));
                gaps.Enqueue(([middle], high));
            }
        }

        return (found, damages == 0);

        // Tells whether there is no damage.
        bool ReadFrom(string direction, string upTo, ref object[]? end)
        {
            string order = string.Join(", ", key.Select(column => $"{column} {direction}"));
            for (int count = 1; ; count = Math.Min((count * 2) + 1, MostAtOnce))
            {
                try
                {
                    string rest = $"{Compare(">", "low", low)} AND {Compare("<", "high", high)}";
                    object[]? last = connection.ReadOne(
                        row => key.Select((_, i) => row.GetValue(i)).ToArray(), $"SELECT {keys} FROM {from} WHERE {rest} ORDER BY {order} LIMIT 1 OFFSET {count - 1}", Bounds(null));
                    found += connection.Run(
                        $"INSERT OR IGNORE INTO main.{table} ({all}) SELECT {all} FROM {from} WHERE {rest} AND {Compare(upTo, "last", last)} ORDER BY {order}", Bounds(last));
                    if (last is null)
                    {
                        return true;
                    }

                    end = last;
                }
                catch (SqliteException e) when (DatabaseBackup.IsDamage(e))
                {
                    if (count == 1)
                    {
                        return false;
                    }

                    count = 0;
                }
            }
        }

        string Compare(string sign, string name, object[]? bound) =>
            bound is null ? "TRUE" : $"({keys}) {sign} ({string.Join(", ", key.Select((_, i) => $"${name}{i}"))})";

        (string, object?)[] Bounds(object[]? last) => [.. Name("low", low), .. Name("high", high), .. Name("last", last)];

        static IEnumerable<(string, object?)> Name(string name, object[]? bound) => (bound ?? []).Select((value, i) => ($"${name}{i}", (object?)value));
    }
}
