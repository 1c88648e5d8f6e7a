namespace Studio.Backend;

/// <summary>Lets happen in time what happens without anybody's doing, and clears away what nobody asks for any more.</summary>
internal sealed class MatchClock(Database database, MatchKeeper keeper, MatchStore store, FirstAnswers answers, TimeProvider time, ILogger<MatchClock> log)
    : BackgroundService
{
    private const int MatchesAtOnce = 200;
    private const int SecondsBetweenClearings = 60;
    private const int SecondsBetweenBeats = 10;

    /// <summary>A shorter absence costs nobody a match.</summary>
    private const int ShortAbsence = 60;
    private static readonly TimeSpan _keptAfterEnd = TimeSpan.FromDays(30);
    private long _clearedOn;
    private long _beatOn;

    /// <summary>Before anybody can ask for a match, the deadlines move by the time for which the services were away.</summary>
    public override async Task StartAsync(CancellationToken cancellationToken)
    {
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        await database.Change(connection =>
        {
            if (now - store.Beat(connection, now) is > ShortAbsence and var away)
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
        if (now >= _beatOn + SecondsBetweenBeats)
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
            long now = time.GetUtcNow().ToUnixTimeSeconds();
            var due = FindDue(now);
            bool[] wentOn = await Task.WhenAll(due.Select(matchId => Advance(matchId, now)));
            isMore = due.Count == MatchesAtOnce && wentOn.Contains(true);
        }
        while (isMore);
    }

    /// <summary>Looks without holding up those who change something.</summary>
    private List<string> FindDue(long now)
    {
        using var connection = database.Open();
        return store.FindDue(connection, now, MatchesAtOnce);
    }

    /// <summary>One match that can't go on holds up no other.</summary>
    private async Task<bool> Advance(string matchId, long now)
    {
        try
        {
            var afterwards = new List<Action>();
            await database.Change(connection => keeper.Find(connection, matchId, now, afterwards.Add));
            afterwards.ForEach(action => action());
            return true;
        }
        catch (Exception e)
        {
            log.LogError(e, "The match {Match} doesn't go on by itself", matchId);
            return false;
        }
    }

    /// <summary>In small parts, since nobody can change anything meanwhile.</summary>
    private async Task Clear()
    {
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        if (now < _clearedOn + SecondsBetweenClearings)
        {
            return;
        }

        _clearedOn = now;
        while (await database.Change(connection =>
            answers.Clear(connection, now) | store.Clear(connection, now - (long)_keptAfterEnd.TotalSeconds)))
        {
        }

        await FreeRoom.GiveBack(database);
    }
}
