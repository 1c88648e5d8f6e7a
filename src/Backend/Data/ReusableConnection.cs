using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// A connection that returns to the pool when it is disposed. It keeps its prepared statements, because preparing most statements takes longer than
/// running them.
/// </summary>
internal sealed class ReusableConnection(string connectionString, Action<ReusableConnection> giveBack) : SqliteConnection(connectionString)
{
    private readonly Dictionary<string, Stack<SqliteCommand>> _commands = [];
    private readonly List<Action> _whenKept = [];

    /// <summary>Returns an unused command. Call <see cref="Return"/> after use.</summary>
    public SqliteCommand Take(string sql)
    {
        var command = _commands.TryGetValue(sql, out var known) && known.TryPop(out var free) ? free : new SqliteCommand(sql, this);
        command.Transaction = Transaction;
        return command;
    }

    public void Return(SqliteCommand command)
    {
        if (!_commands.TryGetValue(command.CommandText, out var known))
        {
            _commands.Add(command.CommandText, known = []);
        }

        known.Push(command);
    }

    /// <inheritdoc cref="SqliteExtensions.WhenKept"/>
    public void WhenKept(Action action) => _whenKept.Add(action);

    /// <summary>Runs the callbacks after the changes were committed or rolled back.</summary>
    public void Settle()
    {
        _whenKept.ForEach(action => action());
        _whenKept.Clear();
    }

    /// <summary>Closes the connection.</summary>
    public void End() => base.Dispose(true);

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            giveBack(this);
        }
    }
}
