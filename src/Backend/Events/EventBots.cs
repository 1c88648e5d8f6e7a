using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// The bots in events. Nothing of them is kept: what a bot has at a moment follows from the event and the clock alone. It gains whole
/// matches, one after another on each day, and stands still after the end.
/// </summary>
internal sealed class EventBots(Bots bots)
{
    private const int _secondsPerDay = 86_400;
    private const int _secondsPerHour = 3600;
    private const int _minPlayers = 4;
    private const int _maxPlayers = 8;
    private const int _maxMatchesPerDay = 9;
    private const int _worstMatch = 2800;
    private const int _bestMatch = 5900;

    private readonly string _ids = JsonSerializer.Serialize(bots.All.Keys);

    /// <summary>Gives what the bots have in each team that has some. Not all of them play for it each time.</summary>
    public Dictionary<long, List<EventPlace>> FindTeams(SqliteConnection connection, TimedEvent timed, long now) => connection.ReadAll(
        row => (Team: row.GetInt64(0), Bot: row.GetInt64(1)), "SELECT team_id, player_id FROM team_members WHERE player_id IN (SELECT value FROM json_each($bots))", ("$bots", _ids))
        .GroupBy(member => member.Team, member => member.Bot)
        .ToDictionary(team => team.Key, team => team
            .OrderBy(bot => Chance.Of(timed.Id, bot, 0))
            .Take(_minPlayers + (int)(Chance.Of(timed.Id, team.Key, 1) * (_maxPlayers - _minPlayers + 1)))
            .Select(bot => new EventPlace(bot, PointsOf(timed, bot, now)))
            .Where(place => place.Points > 0)
            .ToList());

    private static long PointsOf(TimedEvent timed, long bot, long now)
    {
        long total = 0;
        long best = 0;
        long end = Math.Min(now, timed.EndsOn);
        for (int day = 0; timed.StartsOn + (day * _secondsPerDay) < end; day++)
        {
            // Between the morning and the evening of its part of the world.
            long time = timed.StartsOn + (day * _secondsPerDay) + (long)(Chance.Of(timed.Id, bot, (day * 20) + 2) * 16 * _secondsPerHour);
            int matches = (int)(Chance.Of(timed.Id, bot, (day * 20) + 3) * (_maxMatchesPerDay + 1));
            for (int match = 0; match < matches; match++)
            {
                double chance = Chance.Of(timed.Id, bot, (day * 20) + 4 + match);
                time += 300 + (long)(chance * _secondsPerHour);
                if (time <= end)
                {
                    long points = _worstMatch + ((long)(chance * (_bestMatch - _worstMatch) / 50) * 50);
                    total += points;
                    best = Math.Max(best, points);
                }
            }
        }

        return timed.Series.IsForBest ? best : total;
    }
}
