using System.Diagnostics;
using Microsoft.Data.Sqlite;
using Studio.Engine;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Renews the copy of the records while the services run and when they end. Only what has changed since the last time is written, behind
/// the copy; a whole and checked one is made when that has become much, is a day old, or nobody knows what has changed. Whatever leaves the
/// copy behind is told in the log.
/// </summary>
internal sealed class DatabaseCopier : IDisposable
{
    /// <summary>So much is copied within a moment, also while somebody waits for the services to end.</summary>
    private const long QuickBytes = 128 << 20;

    private const uint PagesAtOnce = 1000;

    /// <summary>For so many times as long as a whole copy takes, no other is made that could also wait.</summary>
    private const int Rest = 30;

    private static readonly TimeSpan _restAfterTrouble = TimeSpan.FromHours(1);
    private static readonly TimeSpan _day = TimeSpan.FromDays(1);

    /// <summary>After a kill, or when another program has changed the records meanwhile, the copy is behind for no longer than that.</summary>
    private static readonly TimeSpan _soon = TimeSpan.FromMinutes(1);

    private readonly string _copy;
    private readonly string _next;
    private readonly RecordPages _pages;
    private readonly DatabaseWriter _writer;
    private readonly DataFolder _folder;
    private readonly ILogger _log;
    private readonly CancellationTokenSource _end = new();
    private readonly Task _renewals;
    private ChangedPagesFile? _changes;

    /// <summary>By <see cref="MachineTime"/>.</summary>
    private double _restsUntil;

    /// <param name="goesOn">The records and their copy are as the services have left them.</param>
    public DatabaseCopier(string path, RecordPages pages, DatabaseWriter writer, bool goesOn, TimeSpan interval, DataFolder folder, ILogger log)
    {
        _copy = path + DatabaseBackup.Ending;
        _next = _copy + ".new";
        _pages = pages;
        _writer = writer;
        _folder = folder;
        _log = log;
        _renewals = Task.Run(() => Renew(goesOn, interval));
    }

    /// <summary>The last whole copy has shown that the records are damaged.</summary>
    public bool IsDamaged { get; private set; }

    /// <summary>Whether the copy has all that the records have.</summary>
    public bool IsComplete => _changes is not null && !_pages.HasChanged;

    /// <summary>Copies what is new, as far as that takes a moment only. Call it before the last change is made.</summary>
    public void Finish()
    {
        _end.Cancel();
        _renewals.Wait();
        TryCopy(isLast: true).Wait();
    }

    public void Dispose() => _end.Dispose();

    private async Task Renew(bool goesOn, TimeSpan interval)
    {
        DatabaseBackup.TryDelete(_next);
        _changes = goesOn ? TryOpen() : null;
        var soon = interval < _soon ? interval : _soon;
        var pause = !File.Exists(_copy) ? TimeSpan.Zero : _changes is null ? soon : interval;
        try
        {
            while (true)
            {
                await Task.Delay(pause, _end.Token);
                bool isDisturbed = !await TryCopy();
                pause = isDisturbed && pause != soon ? soon : interval;
            }
        }
        catch (OperationCanceledException)
        {
            // The services end. Half a copy would only take room.
            DatabaseBackup.TryDelete(_next);
        }
    }

    private ChangedPagesFile? TryOpen()
    {
        try
        {
            return ChangedPagesFile.Open(_copy);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Gives false when another program has come between, so that it is best tried again.</summary>
    private async Task<bool> TryCopy(bool isLast = false)
    {
        string reason;
        bool isDisturbed = false;
        try
        {
            if (await Copy(isLast))
            {
                return true;
            }

            isDisturbed = true;
            reason = "Another program has changed the records meanwhile";
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            DatabaseBackup.TryDelete(_next);
            reason = e.Message;
        }

        _log.LogError("{Copy}: {Reason}", File.Exists(_copy) ? $"The copy of the records is still that of {DatabaseBackup.FindTime(_copy)}" : "There is no copy of the records", reason);
        return !isDisturbed;
    }

    /// <summary>Gives false when another program has changed the records meanwhile: what was read may not belong together then.</summary>
    private async Task<bool> Copy(bool isLast)
    {
        CheckDamage();
        _changes = _changes is { IsThere: true } ? _changes : null;
        var snapshot = await _writer.AddBetween(_pages.Take);
        bool isWhole = _changes is null || snapshot.HasMissed || (!isLast && IsWholeDue(snapshot));
        long known = _changes?.Length ?? 0;
        bool isWritten = false;
        bool isSound = true;
        bool isOne;
        try
        {
            if (isLast && (isWhole ? snapshot.Length : (long)snapshot.Changed.Count * snapshot.PageSize) >= QuickBytes)
            {
                throw new IOException("The services end, and there is too much to copy for that moment");
            }

            if (isWhole)
            {
                CheckRoom(!HasRoomFor(snapshot));
                isSound = await WriteWhole(snapshot, isLast ? CancellationToken.None : _end.Token);
            }
            else
            {
                CheckRoom(known > snapshot.Length + QuickBytes || !_folder.HasRoom);
                _changes!.Add(snapshot);
            }

            isWritten = isSound;
        }
        catch (InvalidDataException)
        {
            isSound = false;
        }
        finally
        {
            isOne = await _writer.AddBetween(connection => _pages.Release(connection, snapshot, isWritten));
            IsDamaged = isOne && !isSound;
        }

        CheckDamage();
        if (!isWhole)
        {
            if (!isOne)
            {
                _changes!.CutOff(known);
            }
        }
        else if (isOne)
        {
            _changes = null;
            GameFile.Move(_next, _copy);
            _changes = ChangedPagesFile.Create(_copy, snapshot.PageSize);
        }
        else
        {
            DatabaseBackup.TryDelete(_next);
        }

        return isOne;
    }

    /// <summary>Whether it is time for a whole copy, although the old one could be gone on with.</summary>
    private bool IsWholeDue(PageSnapshot snapshot)
    {
        var copy = new FileInfo(_copy);
        return MachineTime.Seconds >= _restsUntil && HasRoomFor(snapshot)
            && (_changes!.Length > Math.Max(copy.Length / 2, QuickBytes / 8) || (DateTime.UtcNow - copy.LastWriteTimeUtc).Duration() > _day);
    }

    /// <summary>Leaves half of the time to those who play, unless it is over at once. Tells whether what it has written is sound.</summary>
    private async Task<bool> WriteWhole(PageSnapshot snapshot, CancellationToken end)
    {
        double begin = MachineTime.Seconds;
        _restsUntil = begin + _restAfterTrouble.TotalSeconds;
        byte[] pages = new byte[PagesAtOnce * snapshot.PageSize];
        using (var file = new FileStream(_next, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0))
        {
            for (uint first = 1; first <= snapshot.PageCount; first += PagesAtOnce)
            {
                long since = Stopwatch.GetTimestamp();
                var some = pages.AsMemory(0, (int)Math.Min(PagesAtOnce, snapshot.PageCount - first + 1) * snapshot.PageSize);
                snapshot.Read(first, some.Span);
                if (first == 1)
                {
                    ChangedPagesFile.Number(some.Span);
                }

                file.Write(some.Span);
                end.ThrowIfCancellationRequested();
                if (snapshot.Length >= QuickBytes)
                {
                    await Task.Delay(Stopwatch.GetElapsedTime(since), end);
                }
            }

            file.Flush(flushToDisk: true);
        }

        bool isSound = DatabaseBackup.IsSound(_next, isAlone: true, end);
        _restsUntil = MachineTime.Seconds + ((MachineTime.Seconds - begin) * Rest);
        return isSound;
    }

    private void CheckDamage()
    {
        if (IsDamaged)
        {
            throw new IOException("The records are damaged. The next start repairs them");
        }
    }

    private bool HasRoomFor(PageSnapshot snapshot) => _folder.FindFreeBytes() - snapshot.Length >= snapshot.Length / 2;

    private static void CheckRoom(bool isFull)
    {
        if (isFull)
        {
            // It would take the last room, and nobody could save.
            throw new IOException("The disk is too full for it");
        }
    }
}
