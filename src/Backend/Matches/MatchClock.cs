namespace Studio.Backend;

/// <summary>Lets happen in time what happens without anybody's doing, and clears away what nobody asks for any more.</summary>
internal sealed class MatchClock(Database database, MatchKeeper keeper, MatchStore store, FirstAnswers answers, TimeProvider time, ILogger<MatchClock> log)
    : BackgroundService
{
    private const int _matchesAtOnce = 200;
    private const int _secondsBetweenClearings = 600;
    private const int _secondsBetweenBeats = 10;

    /// <summary>A shorter absence costs nobody a match.</summary>
    private const int _shortAbsence = 60;
    private static readonly TimeSpan _keptAfterEnd = TimeSpan.FromDays(30);
    private long _clearedOn;
    private long _beatOn;

    /// <summary>Before anybody can ask for a match, the deadlines move by the time for which the services were away.</summary>
    public override async Task StartAsync(CancellationToken cancellationToken)
    {
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        await database.Change(connection =>
        {
            if (now - store.Beat(connection, now) is > _shortAbsence and var away)
            {
                keeper.Postpone(connection, away);
            }
        });
        await base.StartAsync(cancellationToken);
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        do
        {
            try
            {
                await Beat();
                await Advance();
                await Clear();
            }
            catch (Exception e)
            {
                log.LogError(e, "Matches don't go on by themselves");
            }
        }
        while (await seconds.WaitForNextTickAsync(stoppingToken));
    }

    private async Task Beat()
    {
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        if (now >= _beatOn + _secondsBetweenBeats)
        {
            _beatOn = now;
            await database.Change(connection => store.Beat(connection, now));
        }
    }

    private async Task Advance()
    {
        bool isMore;
        do
        {
            var afterwards = new List<Action>();
            long now = time.GetUtcNow().ToUnixTimeSeconds();
            isMore = keeper.HasDue(now) && await database.Change(connection => keeper.AdvanceAll(connection, now, _matchesAtOnce, afterwards.Add));
            afterwards.ForEach(action => action());
        }
        while (isMore);
    }

    private async Task Clear()
    {
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        if (now >= _clearedOn + _secondsBetweenClearings)
        {
            _clearedOn = now;
            await database.Change(connection =>
            {
                answers.Clear(connection, now);
                store.Clear(connection, now - (long)_keptAfterEnd.TotalSeconds);
            });
        }
    }
}
