using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Shortcuts for running statements with parameters.</summary>
internal static class SqliteExtensions
{
    /// <summary>Returns the number of changed rows.</summary>
    public static int Run(this SqliteConnection connection, string sql, params ReadOnlySpan<(string Name, object? Value)> parameters)
    {
        using var statement = new Statement(connection, sql, parameters);
        return statement.Command.ExecuteNonQuery();
    }

    /// <summary>Reads the first row, or returns null if there is none.</summary>
    public static T? ReadOne<T>(
        this SqliteConnection connection, Func<SqliteDataReader, T> read, string sql, params ReadOnlySpan<(string Name, object? Value)> parameters)
        where T : class
    {
        using var statement = new Statement(connection, sql, parameters);
        using var reader = statement.Command.ExecuteReader();
        return reader.Read() ? read(reader) : null;
    }

    public static List<T> ReadAll<T>(
        this SqliteConnection connection, Func<SqliteDataReader, T> read, string sql, params ReadOnlySpan<(string Name, object? Value)> parameters)
    {
        using var statement = new Statement(connection, sql, parameters);
        using var reader = statement.Command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
        {
            rows.Add(read(reader));
        }

        return rows;
    }

    /// <summary>Reads an integer, or returns null if there is no row or no value.</summary>
    public static long? ReadNumber(this SqliteConnection connection, string sql, params ReadOnlySpan<(string Name, object? Value)> parameters)
    {
        using var statement = new Statement(connection, sql, parameters);
        return statement.Command.ExecuteScalar() as long?;
    }

    /// <summary>Runs several queries in one transaction, so that they read the same snapshot. This is also faster.</summary>
    public static T Look<T>(this SqliteConnection connection, Func<SqliteConnection, T> work)
    {
        connection.Run("BEGIN");
        try
        {
            return work(connection);
        }
        finally
        {
            connection.Run("COMMIT");
        }
    }

    /// <summary>
    /// Registers a callback that updates cached data. It runs after the change was committed or rolled back, and before the caller is notified.
    /// </summary>
    public static void WhenKept(this SqliteConnection connection, Action action) => ((ReusableConnection)connection).WhenKept(action);

    /// <summary>One execution of a statement.</summary>
    private readonly ref struct Statement
    {
        private readonly ReusableConnection? _owner;

        public Statement(SqliteConnection connection, string sql, ReadOnlySpan<(string Name, object? Value)> parameters)
        {
            _owner = connection as ReusableConnection;
            Command = _owner?.Take(sql) ?? connection.CreateCommand();
            Command.CommandText = sql;
            var known = Command.Parameters;
            for (int i = 0; i < parameters.Length; i++)
            {
                var (name, value) = parameters[i];
                if (i < known.Count && known[i].ParameterName == name)
                {
                    known[i].Value = value ?? DBNull.Value;
                }
                else
                {
                    while (known.Count > i)
                    {
                        known.RemoveAt(i);
                    }

                    known.AddWithValue(name, value ?? DBNull.Value);
                }
            }
        }

        public SqliteCommand Command { get; }

        public void Dispose()
        {
            if (_owner is null)
            {
                Command.Dispose();
            }
            else
            {
                _owner.Return(Command);
            }
        }
    }
}
