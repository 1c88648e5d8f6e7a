using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>The file that the services keep everything in. The setting "Database" names it.</summary>
public sealed class Database(IConfiguration configuration)
{
    private readonly string _connectionString = new SqliteConnectionStringBuilder
    {
        DataSource = configuration["Database"] ?? "backend.db",
        DefaultTimeout = 10,
    }.ToString();

    /// <summary>Opens a connection for one piece of work.</summary>
    public SqliteConnection Open()
    {
        var connection = new SqliteConnection(_connectionString);
        connection.Open();
        return connection;
    }

    /// <summary>Makes a service's tables, when they are not there yet.</summary>
    public void Prepare(string tables)
    {
        using var connection = Open();
        connection.Run("PRAGMA journal_mode = WAL");
        connection.Run(tables);
    }
}
