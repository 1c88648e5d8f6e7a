using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Writes what can still be read of the records into new ones. SQLite also reads nonsense where a table is damaged, and says nothing. So only
/// a table that passes its check counts; of any other one, the copy's rows come first. Neither file is changed.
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
    public static bool Write(SqliteConnection connection, string records, string copy, bool isForNow, ILogger log)
    {
        var repair = new DatabaseRepair(connection, isForNow, log);
        repair.Run(records, copy);
        return repair._damaged.Contains(Copy);
    }

    private void Run(string records, string copy)
    {
        connection.Run("PRAGMA foreign_keys = OFF");
        connection.Run("PRAGMA cell_size_check = ON");

        // One damaged definition then hides only its own table.
        connection.Run("PRAGMA writable_schema = ON");
        string[] sources = [.. new[] { (Name: Records, File: records), (Name: Copy, File: copy) }.Where(source => TryAttach(source.Name, source.File)).Select(source => source.Name)];
        if (sources.Length > 0)
        {
            log.LogWarning("The services go on with {What}", sources[0] == Records ? "what is left of the records" : $"the copy of {File.GetLastWriteTime(copy)}");

            // What the files say of their tables may be damaged, too.
            Schema.Update(connection, upTo: sources.Max(source => connection.ReadNumber($"PRAGMA {source}.user_version")!.Value));
            foreach (string table in connection.ReadAll(row => row.GetString(0), "SELECT name FROM main.sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite~_%' ESCAPE '~'"))
            {
                Fill(table, sources);
            }
        }

        foreach (string source in sources)
        {
            connection.Run($"DETACH {source}");
        }

        connection.Run("PRAGMA writable_schema = OFF");
    }

    /// <summary>Gives false when not even the list of tables can be read: nobody knows what the rest means then.</summary>
    private bool TryAttach(string name, string file)
    {
        if (new FileInfo(file) is not { Exists: true, Length: > 0 })
        {
            return false;
        }

        // Where nothing can be written, only the file itself can be read.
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

    private List<(string Name, long Place)> ReadColumns(string source, string table) =>
        connection.ReadAll(row => (row.GetString(0), row.GetInt64(1)), "SELECT name, pk FROM pragma_table_info($table, $source)", ("$table", table), ("$source", source));

    /// <summary>Takes a table from the records if it is whole there. Otherwise the copy's rows come first, and then those that only the records have.</summary>
    private void Fill(string table, string[] sources)
    {
        bool isWhole = IsWhole(table, sources[0]);
        string[] order = isWhole ? sources[..1] : [.. sources.Skip(1).Where(source => IsWhole(table, source)).Union(sources)];
        foreach (string source in order)
        {
            bool isDamaged = _damaged.Contains($"{source}.{table}");
            int count = Rescue(table, source, isDamaged);
            if (!isWhole)
            {
                log.LogError("{Table}: {Count} rows from the {Source}{Rest}", table, count, source, isDamaged ? "; others there are damaged" : "");
            }
        }
    }

    private bool IsWhole(string table, string source)
    {
        try
        {
            // A name or type that nobody knows makes other values of the same bytes. Before an update there were fewer.
            const string Known = """
                SELECT COUNT(*) > 0 AND COUNT(*) = COUNT(known.name) FROM pragma_table_info($table, $source) found
                LEFT JOIN pragma_table_info($table, 'main') known ON (known.name, known.type, known.pk) = (found.name, found.type, found.pk)
                """;
            if (connection.ReadNumber(Known, ("$table", table), ("$source", source)) == 1
                && connection.ReadOne(row => row.GetString(0), $"PRAGMA {source}.quick_check({table})") == "ok")
            {
                return true;
            }
        }
        catch (SqliteException e) when (DatabaseBackup.IsDamage(e))
        {
            // It can't even be checked.
        }

        _damaged.Add(source);
        _damaged.Add($"{source}.{table}");
        return false;
    }

    /// <summary>
    /// Reads a table from both its ends up to the damage, and so from the middle of what lies between. Rows that are there already stay.
    /// </summary>
    private int Rescue(string table, string source, bool isDamaged)
    {
        var columns = ReadColumns("main", table);

        // One of them may be from before an update.
        string[] shared = [.. columns.Select(column => column.Name).Intersect(ReadColumns(source, table).Select(column => column.Name))];
        if (shared.Length == 0)
        {
            return 0;
        }

        bool hasRowId = connection.ReadNumber("SELECT wr FROM pragma_table_list WHERE schema = 'main' AND name = $table", ("$table", table)) == 0;
        string[] key = hasRowId ? ["rowid"] : [.. columns.Where(column => column.Place > 0).OrderBy(column => column.Place).Select(column => column.Name)];
        string keys = string.Join(", ", key);
        string all = string.Join(", ", shared.Concat(hasRowId ? key : []));
        string from = $"{source}.{table} {(hasRowId ? "NOT INDEXED" : "")}";

        // A new table may have a row from its beginning. What a damaged one has must not replace anything.
        string insert = $"INSERT OR {(isDamaged ? "IGNORE" : "REPLACE")} INTO main.{table} ({all}) SELECT {all} FROM {from}";
        var (low, high) = ((object[]?)null, (object[]?)null);
        int found = 0;
        int damages = 0;
        var gaps = new Queue<(object[]? Low, object[]? High)>([(null, null)]);
        while (gaps.TryDequeue(out var gap))
        {
            (low, high) = gap;
            if (ReadFrom("ASC", ">", ref low) || ReadFrom("DESC", "<", ref high))
            {
                continue;
            }

            var (first, last) = (low?[0] as long? ?? 0, high?[0] as long? ?? uint.MaxValue);
            if (++damages <= MostGaps && hasRowId && last - first > 2)
            {
                // Where nobody knows the greatest number, the small ones are likelier.
                long middle = high is null ? (first * 16) + 64 : first + ((last - first) / 2);
                gaps.Enqueue((low, [middle + 1]));
                gaps.Enqueue(([middle], high));
            }
        }

        return found;

        // Tells whether there is no damage.
        bool ReadFrom(string direction, string beyond, ref object[]? end)
        {
            string order = string.Join(", ", key.Select(column => $"{column} {direction}"));
            for (int count = 1; ; count = Math.Min((count * 2) + 1, MostAtOnce))
            {
                try
                {
                    string rest = $"WHERE {Compare(keys, ">", "low", low)} AND {Compare(keys, "<", "high", high)} ORDER BY {order} LIMIT";
                    object[]? last = connection.ReadOne(
                        row => key.Select((_, i) => row.GetValue(i)).ToArray(), $"SELECT {keys} FROM {from} {rest} 1 OFFSET {count - 1}", Bounds());

                    // A damaged table can lead back to where it was read already.
                    bool isBeyond = last is null || end is null || connection.ReadNumber($"SELECT {Compare(Names("last"), beyond, "end", end)}", [.. Name("last", last), .. Name("end", end)]) == 1;
                    if (isBeyond)
                    {
                        found += connection.Run($"{insert} {rest} {count}", Bounds());
                        if (last is null)
                        {
                            return true;
                        }

                        end = last;
                        continue;
                    }
                }
                catch (SqliteException e) when (DatabaseBackup.IsDamage(e))
                {
                    // Fewer rows may do.
                }

                if (count == 1)
                {
                    return false;
                }

                count = 0;
            }
        }

        string Names(string name) => string.Join(", ", key.Select((_, i) => $"${name}{i}"));

        string Compare(string what, string sign, string name, object[]? bound) => bound is null ? "TRUE" : $"({what}) {sign} ({Names(name)})";

        (string, object?)[] Bounds() => [.. Name("low", low), .. Name("high", high)];

        static IEnumerable<(string, object?)> Name(string name, object[]? bound) => (bound ?? []).Select((value, i) => ($"${name}{i}", (object?)value));
    }
}
