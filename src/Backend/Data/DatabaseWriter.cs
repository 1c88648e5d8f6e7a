using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Studio.Backend;

/// <summary>
/// Runs all changes one after another on its own thread. Pending changes are committed together, because waiting for the disk takes far longer than
/// the changes themselves.
/// </summary>
internal sealed class DatabaseWriter : IDisposable
{
    private const int MaxTogether = 512;

    private readonly BlockingCollection<Change> _waiting = [];
    private readonly ReusableConnection _connection;
    private readonly ReusableConnection? _clock;
    private readonly Thread _thread;

    /// <param name="clock">
    /// A second connection for changes that only store the time. On this connection, SQLite can report whether anything else has changed.
    /// </param>
    public DatabaseWriter(ReusableConnection connection, ReusableConnection? clock = null)
    {
        _connection = connection;
        _clock = clock;
        _thread = new Thread(Run) { IsBackground = true, Name = "Database" };
        _thread.Start();
    }

    /// <summary>Runs a change in a transaction. The task completes when the change is safely on the disk.</summary>
    /// <param name="isTime">True if the change only stores the time.</param>
    public Task<T> Add<T>(Func<SqliteConnection, T> work, bool isTime = false)
    {
        if (Thread.CurrentThread == _thread)
        {
            throw new InvalidOperationException("A change must not start another change and wait for it: use the connection that was passed to it");
        }

        var change = new Change<T>(work, isTime);
        _waiting.Add(change);
        return change.Task;
    }

    /// <summary>Returns a number that changes whenever anything except the time has changed, also if another program has changed it.</summary>
    public Task<long> FindVersion() => Add(clock => clock.ReadNumber("PRAGMA data_version")!.Value, isTime: true);

    /// <summary>
    /// Sets the size of SQLite's log, in pages, at which a change writes it back into the database; 0 turns this off. Doesn't wait for a transaction,
    /// so it also works while the disk is full or another program has locked the database.
    /// </summary>
    public void SetCheckpoints(int pages) => raw.sqlite3_wal_autocheckpoint(_connection.Handle, pages);

    /// <summary>Completes all pending changes first.</summary>
    public void Dispose()
    {
        _waiting.CompleteAdding();
        _thread.Join();
        _connection.Dispose();
        _clock?.Dispose();
        _waiting.Dispose();
    }

    private void Run()
    {
        var together = new List<Change>();
        foreach (var first in _waiting.GetConsumingEnumerable())
        {
            together.Add(first);
            while (together.Count < MaxTogether && _waiting.TryTake(out var next))
            {
                together.Add(next);
            }

            Commit(_connection, together.FindAll(change => !change.IsTime));
            Commit(_clock ?? _connection, together.FindAll(change => change.IsTime));
            together.Clear();
        }
    }

    private static void Commit(ReusableConnection connection, List<Change> changes)
    {
        if (changes.Count == 0)
        {
            return;
        }

        try
        {
            using var transaction = connection.BeginTransaction();
            foreach (var change in changes)
            {
                connection.Run("SAVEPOINT change");
                if (!change.Try(connection))
                {
                    connection.Run("ROLLBACK TO change");
                }

                connection.Run("RELEASE change");
            }

            transaction.Commit();
        }
        catch (Exception e)
        {
            // If the commit fails, for example on a full disk, all of its changes are rolled back.
            changes.ForEach(change => change.Fail(e));
        }

        connection.Settle();
        changes.ForEach(change => change.End());
    }

    /// <summary>A pending change.</summary>
    private abstract class Change(bool isTime)
    {
        public bool IsTime => isTime;

        /// <summary>Returns false if the change has thrown an exception.</summary>
        public abstract bool Try(SqliteConnection connection);

        public abstract void Fail(Exception reason);

        public abstract void End();
    }

    private sealed class Change<T>(Func<SqliteConnection, T> work, bool isTime) : Change(isTime)
    {
        private readonly TaskCompletionSource<T> _end = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private T? _result;
        private Exception? _failure;

        public Task<T> Task => _end.Task;

        public override bool Try(SqliteConnection connection)
        {
            try
            {
                _result = work(connection);
                return true;
            }
            catch (Exception e)
            {
                _failure = e;
                return false;
            }
        }

        public override void Fail(Exception reason) => _failure ??= reason;

        public override void End()
        {
            if (_failure is null)
            {
                _end.SetResult(_result!);
            }
            else
            {
                _end.SetException(_failure);
            }
        }
    }
}
