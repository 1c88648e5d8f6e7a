namespace Studio.Backend;

/// <summary>Deletes expired data every minute, and returns the freed disk space.</summary>
internal sealed class Clearing(Database database, IEnumerable<IPlayerData> records, DataFolder folder, ServiceTime time, MachineSleep sleep, ILogger<Clearing> log) : BackgroundService
{
    private static readonly TimeSpan _interval = TimeSpan.FromMinutes(1);

    /// <summary>
    /// How long damaged files are kept. An administrator may want to examine them; in a game nobody does, and they take up the player's disk space.
    /// </summary>
    private static readonly TimeSpan _useOfDamaged = TimeSpan.FromDays(90);

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        var last = time.Steady - _interval;
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        while (await seconds.WaitForNextTickAsync(stoppingToken))
        {
            // Read before the check: if the machine sleeps during a pass, nothing expires because of that time.
            long now = time.GetUtcNow().ToUnixTimeSeconds();
            if ((time.Steady - last).Duration() < _interval || !time.IsSure || sleep.IsToMakeUpFor)
            {
                continue;
            }

            last = time.Steady;
            foreach (var data in records)
            {
                await Try(() => Clear(data, now), data.GetType().Name);
            }

            await Try(() => FreeRoom.GiveBack(database), "free disk space");
            await Try(() => Task.Run(DeleteDamaged), "damaged files");
        }
    }

    private void DeleteDamaged()
    {
        var last = (time.GetUtcNow() - _useOfDamaged).UtcDateTime;
        foreach (string file in folder.FindDamaged().Where(file => File.GetLastWriteTimeUtc(file) < last))
        {
            File.Delete(file);
        }
    }

    /// <summary>Logs exceptions, so that one failure doesn't stop the other tasks.</summary>
    private async Task Try(Func<Task> clear, string what)
    {
        try
        {
            await clear();
        }
        catch (Exception e)
        {
            log.LogError(e, "Cleaning up {What} failed, will try again", what);
        }
    }

    /// <summary>Deletes in small batches, because no other change can run during a batch.</summary>
    private async Task Clear(IPlayerData data, long now)
    {
        while (await database.Change(connection => data.Clear(connection, now)))
        {
        }
    }
}
