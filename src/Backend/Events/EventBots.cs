using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// The bots in events. Nothing about them is stored: a bot's points at any time are calculated from the event and the clock. On each day, a bot
/// finishes several matches one after another, and it earns nothing after the event's end.
/// </summary>
internal sealed class EventBots(Teams teams, Bots bots)
{
    private const int SecondsPerDay = 86_400;
    private const int SecondsPerHour = 3600;
    private const int MinPlayers = 4;
    private const int MaxPlayers = 8;

    /// <summary>Returns the points of each bot, by team, for all teams that have bots. Only some of a team's bots play in each event.</summary>
    public Dictionary<long, List<EventPlace>> FindTeams(SqliteConnection connection, TimedEvent timed, long now) => teams.FindBots(connection)
        .ToDictionary(team => team.Key, team => team
            .Select(member => member.PlayerId)
            .OrderBy(bot => Chance.Of(timed.Id, bot, 0))
            .Take(MinPlayers + (int)(Chance.Of(timed.Id, team.Key, 1) * (MaxPlayers - MinPlayers + 1)))
            .Select(bot => new EventPlace(bot, PointsOf(timed, bot, now)))
            .Where(place => place.Points > 0)
            .ToList());

    /// <summary>Returns the bots that fill the free places of a leaderboard. Each player who joins replaces the last of them.</summary>
    public IEnumerable<EventPlace> FindAtBoard(TimedEvent timed, long board, int seats, long now) => timed.Series.Rivals is null ? []
        : bots.All.Keys.OrderBy(bot => Chance.Of(timed.Id + (board << 40), bot, 0)).Take(seats)
            .Select(bot => new EventPlace(bot, PointsOf(timed, bot, now)))
            .Where(place => place.Points > 0);

    private static long PointsOf(TimedEvent timed, long bot, long now)
    {
        var rivals = timed.Series.Rivals ?? EventRivals.InTeams;
        long total = 0;
        long best = 0;
        long end = Math.Min(now, timed.EndsOn);
        for (int day = 0; timed.StartsOn + (day * SecondsPerDay) < end; day++)
        {
            // The bot starts playing between the morning and the evening of its time zone.
            long time = timed.StartsOn + (day * SecondsPerDay) + (long)(Chance.Of(timed.Id, bot, (day * 20) + 2) * 16 * SecondsPerHour);
            int matches = (int)(Chance.Of(timed.Id, bot, (day * 20) + 3) * (rivals.MatchesPerDay + 1));
            for (int match = 0; match < matches; match++)
            {
                double chance = Chance.Of(timed.Id, bot, (day * 20) + 4 + match);
                time += 300 + (long)(chance * SecondsPerHour);
                if (time <= end)
                {
                    long points = rivals.Worst + ((long)(Math.Pow(chance, rivals.Rarity) * (rivals.Best - rivals.Worst) / rivals.Step) * rivals.Step);
                    total += points;
                    best = Math.Max(best, points);
                }
            }
        }

        return timed.Series.IsForBest ? best : total;
    }
}
