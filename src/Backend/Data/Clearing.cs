namespace Studio.Backend;

/// <summary>Clears away every minute what nobody asks for any more, and gives the disk its room back.</summary>
internal sealed class Clearing(Database database, IEnumerable<IPlayerData> records, ServiceTime time, ILogger<Clearing> log) : BackgroundService
{
    private static readonly TimeSpan _interval = TimeSpan.FromMinutes(1);

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        var last = time.Steady - _interval;
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        while (await seconds.WaitForNextTickAsync(stoppingToken))
        {
            if ((time.Steady - last).Duration() < _interval || !time.IsSure)
            {
                continue;
            }

            last = time.Steady;
            try
            {
                await Clear();
                await FreeRoom.GiveBack(database);
            }
            catch (Exception e)
            {
                log.LogError(e, "Old records stay for now");
            }
        }
    }

    /// <summary>Clears in small parts, since nobody can change anything meanwhile.</summary>
    private async Task Clear()
    {
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        foreach (var data in records)
        {
            while (await database.Change(connection => data.Clear(connection, now)))
            {
            }
        }
    }
}
