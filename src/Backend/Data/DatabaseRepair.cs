using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Writes what can still be read of damaged records into a new file. What can't be read comes from their copy.</summary>
internal sealed class DatabaseRepair(SqliteConnection connection, bool hasCopy, ILogger log)
{
    private const long RowsAtOnce = 1 << 20;

    /// <summary>Gives false when not even the list of tables can be read: nobody knows what the rest means then.</summary>
    public static bool TryWrite(string repaired, string damaged, string? copy, ILogger log)
    {
        using var connection = DatabaseBackup.Open(repaired);
        connection.Run("PRAGMA foreign_keys = OFF");
        connection.Run("PRAGMA cell_size_check = ON");
        try
        {
            connection.Run("ATTACH $file AS damaged", ("$file", damaged));
            if (connection.ReadNumber("SELECT COUNT(*) FROM damaged.sqlite_master") == 0)
            {
                return false;
            }
        }
        catch (SqliteException e) when (DatabaseBackup.IsDamage(e))
        {
            return false;
        }

        if (copy is not null)
        {
            connection.Run("ATTACH $file AS copy", ("$file", copy));
        }

        new DatabaseRepair(connection, copy is not null, log).Run();
        return true;
    }

    private void Run()
    {
        foreach (var (name, sql) in ReadSchema("table"))
        {
            connection.Run(sql);
            Rescue(name);
        }

        foreach (var (_, sql) in ReadSchema("index"))
        {
            connection.Run(sql);
        }

        connection.Run($"PRAGMA main.user_version = {connection.ReadNumber("PRAGMA damaged.user_version")}");
    }

    private List<(string Name, string Sql)> ReadSchema(string type) => connection.ReadAll(
        row => (row.GetString(0), row.GetString(1)),
        "SELECT name, sql FROM damaged.sqlite_master WHERE type = $type AND sql IS NOT NULL AND name NOT LIKE 'sqlite~_%' ESCAPE '~'", ("$type", type));

    /// <summary>Reads a table from both its ends up to the damage.</summary>
    private void Rescue(string table)
    {
        var columns = connection.ReadAll(row => (Name: row.GetString(0), Place: row.GetInt64(1)), "SELECT name, pk FROM pragma_table_info($table)", ("$table", table));
        bool hasRowId = connection.ReadNumber("SELECT wr FROM pragma_table_list WHERE schema = 'main' AND name = $table", ("$table", table)) == 0;
        string[] key = hasRowId ? ["rowid"] : [.. columns.Where(column => column.Place > 0).OrderBy(column => column.Place).Select(column => column.Name)];
        string all = string.Join(", ", columns.Select(column => column.Name).Concat(hasRowId ? key : []));

        object[]? low = null;
        object[]? high = null;
        if (ReadFrom("ASC", ref low) || ReadFrom("DESC", ref high))
        {
            return;
        }

        int found = 0;
        try
        {
            found = hasCopy ? Insert("OR IGNORE", "copy", "ASC", long.MaxValue) : 0;
        }
        catch (SqliteException e)
        {
            log.LogError("The copy has no {Table} either: {Reason}", table, e.Message);
        }

        log.LogError("A part of {Table} can't be read; {Count} rows of it are now as they were in the last copy", table, found);

        // Tells whether there is no damage.
        bool ReadFrom(string direction, ref object[]? end)
        {
            for (long count = RowsAtOnce; count > 0;)
            {
                try
                {
                    if (Insert("OR REPLACE", "damaged", direction, count) == 0)
                    {
                        return true;
                    }

                    // The one that was read last.
                    end = connection.ReadOne(
                        row => key.Select((_, i) => row.GetValue(i)).ToArray(),
                        $"SELECT {string.Join(", ", key)} FROM {table} WHERE {Between()} ORDER BY {Order(direction == "ASC" ? "DESC" : "ASC")} LIMIT 1", Bounds());
                }
                catch (SqliteException e) when (DatabaseBackup.IsDamage(e))
                {
                    count /= 2;
                }
            }

            return false;
        }

        int Insert(string conflict, string source, string direction, long count) => connection.Run(
            $"INSERT {conflict} INTO main.{table} ({all}) SELECT {all} FROM {source}.{table} {(hasRowId ? "NOT INDEXED" : "")} WHERE {Between()} ORDER BY {Order(direction)} LIMIT {count}",
            Bounds());

        string Order(string direction) => string.Join(", ", key.Select(column => $"{column} {direction}"));

        string Between() => $"{Compare(">", "low", low)} AND {Compare("<", "high", high)}";

        string Compare(string sign, string name, object[]? bound) =>
            bound is null ? "TRUE" : $"({string.Join(", ", key)}) {sign} ({string.Join(", ", key.Select((_, i) => $"${name}{i}"))})";

        (string, object?)[] Bounds() =>
            [.. (low ?? []).Select((value, i) => ($"$low{i}", (object?)value)), .. (high ?? []).Select((value, i) => ($"$high{i}", (object?)value))];
    }
}
