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
    private readonly ReusableConnection? _clock;
    private readonly Thread _thread;

    /// <param name="clock">A second connection, on which only the time is noted: SQLite can tell it whether anything else has changed.</param>
    public DatabaseWriter(ReusableConnection connection, ReusableConnection? clock = null)
    {
        _connection = connection;
        _clock = clock;
        _thread = new Thread(Run) { IsBackground = true, Name = "Database" };
        _thread.Start();
    }

    /// <summary>Does a piece of work wholly or not at all. The task ends when nothing can undo it any more.</summary>
    /// <param name="isTime">The work only notes the time.</param>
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

    /// <summary>Returns a number that differs from the last one if anything but the time has changed since, also by another program.</summary>
    public Task<long> FindVersion() => Add(clock => clock.ReadNumber("PRAGMA data_version")!.Value, isTime: true);

    /// <summary>Ends after all that waits is done.</summary>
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
            // A full or broken disk undoes all of them.
            changes.ForEach(change => change.Fail(e));
        }

        connection.Settle();
        changes.ForEach(change => change.End());
    }

    /// <summary>A piece of work that somebody waits for.</summary>
    private abstract class Change(bool isTime)
    {
        public bool IsTime => isTime;

        /// <summary>Tells whether the work came to its end.</summary>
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
