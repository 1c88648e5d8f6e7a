using System.Diagnostics;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Renews the copy of the records while the services run and when they end. Only what has changed since the last time is written, behind
/// the copy; a whole and checked one is made when that has become much, or is a day old.
/// </summary>
internal sealed class DatabaseCopier : IDisposable
{
    /// <summary>So much is copied within a moment, also while somebody waits for the services to end.</summary>
    private const long QuickBytes = 128 << 20;

    private const uint PagesAtOnce = 1000;

    /// <summary>For so many times as long as a whole copy takes, no other is made.</summary>
    private const int Rest = 30;

    private static readonly TimeSpan _restAfterTrouble = TimeSpan.FromHours(1);
    private static readonly TimeSpan _day = TimeSpan.FromDays(1);
    private readonly string _copy;
    private readonly string _next;
    private readonly RecordPages _pages;
    private readonly DatabaseWriter _writer;
    private readonly DataFolder _folder;
    private readonly ILogger _log;
    private readonly CancellationTokenSource _end = new();
    private readonly Task _renewals;
    private ChangedPagesFile? _changes;
    private DateTime _restsUntil;
    private DateTime _toldOn;

    /// <param name="goesOn">The records and their copy are as the services have left them.</param>
    public DatabaseCopier(string path, RecordPages pages, DatabaseWriter writer, bool goesOn, TimeSpan interval, DataFolder folder, ILogger log)
    {
        _copy = path + DatabaseBackup.Ending;
        _next = _copy + ".new";
        _pages = pages;
        _writer = writer;
        _folder = folder;
        _log = log;
        _changes = goesOn ? ChangedPagesFile.Open(_copy) : null;
        _renewals = Task.Run(() => Renew(interval));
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

    private async Task Renew(TimeSpan interval)
    {
        using var timer = new PeriodicTimer(interval);
        DatabaseBackup.TryDelete(_next);
        try
        {
            if (!File.Exists(_copy))
            {
                await TryCopy();
            }

            while (await timer.WaitForNextTickAsync(_end.Token))
            {
                await TryCopy();
            }
        }
        catch (OperationCanceledException)
        {
            // The services end. Half a copy would only take room.
            DatabaseBackup.TryDelete(_next);
        }
    }

    private async Task TryCopy(bool isLast = false)
    {
        try
        {
            await Copy(isLast);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            DatabaseBackup.TryDelete(_next);
            if (DateTime.UtcNow - _toldOn >= _day)
            {
                _toldOn = DateTime.UtcNow;
                _log.LogError("There is no new copy of the records, the last one is of {Time}: {Reason}", DatabaseBackup.FindTime(_copy), e.Message);
            }
        }
    }

    private async Task Copy(bool isLast)
    {
        CheckDamage();
        _changes = _changes is { IsThere: true } ? _changes : null;
        var snapshot = await _writer.AddBetween(_pages.Take);
        bool canAdd = _changes is not null && !snapshot.HasMissed;
        bool isQuick = snapshot.Length < QuickBytes;
        bool isWhole = isLast ? !canAdd && isQuick : DateTime.UtcNow >= _restsUntil && (!canAdd || IsWholeDue());
        bool isAdded = !isWhole && canAdd && (!isLast || (long)snapshot.Changed.Count * snapshot.PageSize < QuickBytes);
        bool isCopied = false;
        bool isSound = true;
        long known = _changes?.Length ?? 0;
        try
        {
            if (isWhole)
            {
                isSound = await WriteWhole(snapshot, isQuick, isLast ? CancellationToken.None : _end.Token);
            }
            else if (isAdded)
            {
                CheckRoom(known > snapshot.Length + QuickBytes || !_folder.HasRoom);
                _changes!.Add(snapshot);
            }

            isCopied = isSound && (isWhole || isAdded);
        }
        finally
        {
            // Where another program has changed the records meanwhile, what was read may not belong together.
            bool isOne = await _writer.AddBetween(connection => _pages.Release(connection, snapshot, isCopied));
            isCopied &= isOne;
            IsDamaged = isOne && !isSound;
        }

        CheckDamage();
        if (isWhole && isCopied)
        {
            _changes = null;
            File.Move(_next, _copy, overwrite: true);
            _changes = ChangedPagesFile.Create(_copy, snapshot.PageSize);
            _toldOn = default;
        }
        else if (isWhole)
        {
            DatabaseBackup.TryDelete(_next);
        }
        else if (isAdded && !isCopied)
        {
            _changes!.CutOff(known);
            _changes = null;
        }
    }

    private bool IsWholeDue()
    {
        var copy = new FileInfo(_copy);
        return _changes!.Length > Math.Max(copy.Length / 2, QuickBytes / 8) || DateTime.UtcNow - copy.LastWriteTimeUtc > _day;
    }

    /// <summary>Leaves half of the time to those who play, unless it is over at once. Tells whether what it has written is sound.</summary>
    private async Task<bool> WriteWhole(PageSnapshot snapshot, bool isQuick, CancellationToken end)
    {
        _restsUntil = DateTime.UtcNow + _restAfterTrouble;
        CheckRoom(_folder.FindFreeBytes() - snapshot.Length < snapshot.Length / 2);
        var begin = DateTime.UtcNow;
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
                if (!isQuick)
                {
                    await Task.Delay(Stopwatch.GetElapsedTime(since), end);
                }
            }

            file.Flush(flushToDisk: true);
        }

        bool isSound = DatabaseBackup.IsSound(_next, isAlone: true, end);
        _restsUntil = DateTime.UtcNow + ((DateTime.UtcNow - begin) * Rest);
        return isSound;
    }

    private void CheckDamage()
    {
        if (IsDamaged)
        {
            throw new IOException("The records are damaged. The next start repairs them, with this copy");
        }
    }

    private static void CheckRoom(bool isFull)
    {
        if (isFull)
        {
            // It would take the last room, and nobody could save.
            throw new IOException("The disk is too full for it");
        }
    }
}
