using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Triggers everything that happens in matches automatically, such as reminders and expired turns.</summary>
internal sealed class MatchClock(
    Database database, MatchKeeper keeper, MatchStore store, ServiceTime time, MachineSleep sleep, IConfiguration configuration, ILogger<MatchClock> log)
    : BackgroundService
{
    private const int MatchesAtOnce = 200;
    private const int SecondsBetweenBeats = 10;

    /// <summary>Deadlines aren't changed after a shorter absence, since nobody loses a match because of it.</summary>
    private const int ShortAbsence = 60;

    /// <summary>
    /// The longest absence after which the clock is trusted. After a longer one, services that don't run inside a game first wait in case the clock
    /// is corrected.
    /// </summary>
    private const int LongAbsence = 7 * 86_400;
    private static readonly TimeSpan _look = TimeSpan.FromSeconds(10);
    private long _beatOn;

    private long Now => time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Extends the deadlines of all matches by the time that the services were stopped, before they accept requests.</summary>
    public override async Task StartAsync(CancellationToken cancellationToken)
    {
        bool isInGame = configuration.GetValue<bool>(Database.InMemoryIfNeeded);
        long absence = Math.Abs(Now - FindLastTime(isInGame));
        if (absence > (isInGame ? LongAbsence : ShortAbsence))
        {
            time.Doubt(isEndAwaited: isInGame, passed: isInGame ? FindDoubt() : default);
            if (absence > LongAbsence && !isInGame)
            {
                log.LogWarning("The system clock is far from the time at which the services last ran, so it may be wrong. Correct it now if necessary: the services start in {Seconds} seconds, with the time that it shows then", _look.TotalSeconds);
                await Task.Delay(_look, cancellationToken);
                time.Follow();
            }
        }

        await database.Change(connection => Postpone(connection, Now - (store.Beat(connection, Now) ?? Now)));
        await base.StartAsync(cancellationToken);
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        do
        {
            try
            {
                await MakeUpForSleep();
                await Beat();
                await Advance();
            }
            catch (Exception e)
            {
                log.LogError(e, "Could not process the due matches, will try again");
            }
        }
        while (await seconds.WaitForNextTickAsync(stoppingToken));
    }

    /// <summary>Extends all deadlines if the machine was asleep, because nobody could play during that time.</summary>
    private async Task MakeUpForSleep()
    {
        double seconds = sleep.Passed;
        if (seconds > ShortAbsence)
        {
            await database.Change(connection => Postpone(connection, (long)seconds));
        }

        sleep.LookedOn += seconds;
    }

    private async Task Beat()
    {
        if (time.LastingLeap is { } leap)
        {
            log.LogWarning("The system clock was changed by {Leap}. The services now use the new time", leap);
            await database.Change(connection =>
            {
                // A change of the clock must neither extend nor shorten anyone's time.
                time.Follow();
                Postpone(connection, (long)leap.TotalSeconds);
                store.Beat(connection, Now);
            });
            _beatOn = Now;
        }
        else if (Now - _beatOn is var passed && Math.Abs(passed) >= SecondsBetweenBeats)
        {
            _beatOn = Now;
            await database.NoteTime(connection =>
            {
                if (passed < -ShortAbsence)
                {
                    keeper.BringBack(connection, _beatOn);
                }

                store.Beat(connection, _beatOn);
                if (time.MayEnd)
                {
                    store.NoteSureTime(connection, _beatOn);
                }
                else if (time.Doubted is { } doubted)
                {
                    store.NoteDoubt(connection, _beatOn, (long)doubted.TotalSeconds);
                }
            });
        }
    }

    /// <summary>Returns the last time that was trusted. Closing and reopening a game doesn't prove that its device's clock is right.</summary>
    private long FindLastTime(bool isInGame)
    {
        using var connection = database.Open();
        return (isInGame ? store.FindSureTime(connection) : null) ?? store.FindLastBeat(connection) ?? Now;
    }

    /// <summary>Returns how long the date was already in doubt when the game was last open, if that was close to the current date.</summary>
    private TimeSpan FindDoubt()
    {
        using var connection = database.Open();
        return store.FindDoubt(connection) is var (on, seconds) && Now - on is >= 0 and <= LongAbsence ? TimeSpan.FromSeconds(seconds) : default;
    }

    private void Postpone(SqliteConnection connection, long seconds)
    {
        if (Math.Abs(seconds) > ShortAbsence)
        {
            keeper.Postpone(connection, seconds);
            TimeOff.Note(connection, Now, seconds);
        }
    }

    private async Task Advance()
    {
        bool isMore;
        do
        {
            long now = Now;
            var due = FindDue(now);
            bool[] wentOn = await Task.WhenAll(due.Select(matchId => Advance(matchId, now)));
            isMore = due.Count == MatchesAtOnce && wentOn.Contains(true);
        }
        while (isMore);
    }

    /// <summary>Only reads, so it doesn't block any changes.</summary>
    private List<string> FindDue(long now)
    {
        using var connection = database.Open();
        return store.FindDue(connection, now, MatchesAtOnce);
    }

    /// <summary>Processes everything that is due in a match. If it fails, the other matches aren't affected.</summary>
    private async Task<bool> Advance(string matchId, long now)
    {
        try
        {
            var afterwards = new List<Action>();
            await database.Change(connection => keeper.Advance(connection, matchId, now, afterwards.Add));
            afterwards.ForEach(action => action());
            return true;
        }
        catch (Exception e)
        {
            log.LogError(e, "Could not process the due match {Match}", matchId);
            return false;
        }
    }
}
