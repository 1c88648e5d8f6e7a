using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// A connection that goes back to the others when its user is done with it, together with the statements that it knows: to read a
/// statement takes longer than to do most of them.
/// </summary>
internal sealed class ReusableConnection(string connectionString, Action<ReusableConnection> giveBack) : SqliteConnection(connectionString)
{
    private readonly Dictionary<string, Stack<SqliteCommand>> _commands = [];
    private readonly List<Action> _whenKept = [];

    /// <summary>Gives a command that nobody uses; <see cref="Return"/> takes it back.</summary>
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

    /// <summary>The changes are kept, or undone.</summary>
    public void Settle()
    {
        _whenKept.ForEach(action => action());
        _whenKept.Clear();
    }

    /// <summary>Ends the connection itself.</summary>
    public void End() => base.Dispose(true);

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            giveBack(this);
        }
    }
}
