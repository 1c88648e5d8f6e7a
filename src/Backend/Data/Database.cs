using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>The file that the services keep their records in.</summary>
public sealed class Database(DataFolder folder)
{
    private readonly string _connectionString = new SqliteConnectionStringBuilder
    {
        DataSource = folder.File("services.db"),
        DefaultTimeout = 10,
    }.ToString();

    /// <summary>Opens a connection for one piece of work.</summary>
    public SqliteConnection Open()
    {
        var connection = new SqliteConnection(_connectionString);
        connection.Open();
        return connection;
    }

    /// <summary>Does a piece of work wholly or not at all.</summary>
    public T Change<T>(Func<SqliteConnection, T> work)
    {
        using var connection = Open();
        using var transaction = connection.BeginTransaction();
        var result = work(connection);
        transaction.Commit();
        return result;
    }

    /// <inheritdoc cref="Change{T}"/>
    public void Change(Action<SqliteConnection> work) => Change(connection =>
    {
        work(connection);
        return true;
    });

    /// <summary>Makes a service's tables, when they are not there yet.</summary>
    public void Prepare(string tables)
    {
        using var connection = Open();
        connection.Run("PRAGMA journal_mode = WAL");
        connection.Run(tables);
    }
}
