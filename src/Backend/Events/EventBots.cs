using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// The bots in events. Nothing of them is kept: what a bot has at a moment follows from the event and the clock alone. It gains whole
/// matches, one after another on each day, and stands still after the end.
/// </summary>
internal sealed class EventBots(Teams teams, Bots bots)
{
    private const int SecondsPerDay = 86_400;
    private const int SecondsPerHour = 3600;
    private const int MinPlayers = 4;
    private const int MaxPlayers = 8;

    /// <summary>Gives what the bots have in each team that has some. Not all of them play for it each time.</summary>
    public Dictionary<long, List<EventPlace>> FindTeams(SqliteConnection connection, TimedEvent timed, long now) => teams.FindBots(connection)
        .ToDictionary(team => team.Key, team => team
            .Select(member => member.PlayerId)
            .OrderBy(bot => Chance.Of(timed.Id, bot, 0))
            .Take(MinPlayers + (int)(Chance.Of(timed.Id, team.Key, 1) * (MaxPlayers - MinPlayers + 1)))
            .Select(bot => new EventPlace(bot, PointsOf(timed, bot, now)))
            .Where(place => place.Points > 0)
            .ToList());

    /// <summary>Gives the bots that take the free seats of a board. Each player who comes takes the seat of the last of them.</summary>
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
            // Between the morning and the evening of its part of the world.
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
