namespace Studio.Backend;

/// <summary>Clears away every minute what nobody asks for any more, and gives the disk its room back.</summary>
internal sealed class Clearing(Database database, IEnumerable<IPlayerData> records, DataFolder folder, ServiceTime time, MachineSleep sleep, ILogger<Clearing> log) : BackgroundService
{
    private static readonly TimeSpan _interval = TimeSpan.FromMinutes(1);

    /// <summary>Whoever runs the services may look into damaged files for so long. In a game nobody does, and they take its player's room.</summary>
    private static readonly TimeSpan _useOfDamaged = TimeSpan.FromDays(90);

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        var last = time.Steady - _interval;
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        while (await seconds.WaitForNextTickAsync(stoppingToken))
        {
            // Read before the check: if the machine sleeps during a pass, that time makes nothing older.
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

    /// <summary>What fails keeps nothing else from being cleared.</summary>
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

    /// <summary>Clears in small parts, since nobody can change anything meanwhile.</summary>
    private async Task Clear(IPlayerData data, long now)
    {
        while (await database.Change(connection => data.Clear(connection, now)))
        {
        }
    }
}
