using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Makes all changes, one after another on a thread of its own, and commits those that wait together: to wait for the disk takes far
/// longer than to change something.
/// </summary>
internal sealed class DatabaseWriter : IDisposable
{
    private const int MaxTogether = 512;

    private readonly BlockingCollection<Change> _waiting = [];
    private readonly ReusableConnection _connection;
    private readonly Thread _thread;

    public DatabaseWriter(ReusableConnection connection)
    {
        _connection = connection;
        _thread = new Thread(Run) { IsBackground = true, Name = "Database" };
        _thread.Start();
    }

    /// <summary>Does a piece of work wholly or not at all. The task ends when nothing can undo it any more.</summary>
    public Task<T> Add<T>(Func<SqliteConnection, T> work)
    {
        if (Thread.CurrentThread == _thread)
        {
            throw new InvalidOperationException("A change can't wait for another one: it gets the connection that it needs");
        }

        var change = new Change<T>(work);
        _waiting.Add(change);
        return change.Task;
    }

    /// <summary>Ends after all that waits is done.</summary>
    public void Dispose()
    {
        _waiting.CompleteAdding();
        _thread.Join();
        _connection.Dispose();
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

            Commit(together);
            together.Clear();
        }
    }

    private void Commit(List<Change> changes)
    {
        try
        {
            using var transaction = _connection.BeginTransaction();
            foreach (var change in changes)
            {
                _connection.Run("SAVEPOINT change");
                if (!change.Try(_connection))
                {
                    _connection.Run("ROLLBACK TO change");
                }

                _connection.Run("RELEASE change");
            }

            transaction.Commit();
        }
        catch (Exception e)
        {
            // A full or broken disk undoes all of them.
            changes.ForEach(change => change.Fail(e));
        }

        _connection.Settle();
        changes.ForEach(change => change.End());
    }

    /// <summary>A piece of work that somebody waits for.</summary>
    private abstract class Change
    {
        /// <summary>Tells whether the work came to its end.</summary>
        public abstract bool Try(SqliteConnection connection);

        public abstract void Fail(Exception reason);

        public abstract void End();
    }

    private sealed class Change<T>(Func<SqliteConnection, T> work) : Change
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
