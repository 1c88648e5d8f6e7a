namespace Studio.Backend;

/// <summary>
/// The bots on the leaderboards of the leagues. Nothing about them is stored: a bot's points at any time are calculated from its leaderboard and the
/// clock. It plays once a day since the leaderboard was opened, for a random time and with random results.
/// </summary>
internal sealed class LeagueBots(Bots bots, LeagueSettings settings)
{
    private const int SecondsPerDay = 86_400;
    private const int PointsPerMatch = 40;
    private readonly long[] _ids = [.. bots.All.Keys.Order()];

    /// <summary>Returns the bots that fill the free places of a leaderboard. Each player who joins replaces the last of them.</summary>
    public IEnumerable<LeaguePlace> Fill(LeagueGroup group, int count, long now)
    {
        int pace = settings.Find(group.TierId).Pace;
        return _ids.OrderBy(id => Roll(group, id, 0)).Take(group.HasBots ? count : 0).Select(id => new LeaguePlace(id, PointsOf(group, id, pace, now)));
    }

    private static int PointsOf(LeagueGroup group, long bot, int pace, long now)
    {
        // The best bots earn about eight times as much as the weakest.
        double perDay = pace * Math.Pow(2, (Roll(group, bot, 1) * 3) - 1.5);
        int points = 0;
        for (int day = 0; group.OpenedOn + (day * SecondsPerDay) < now; day++)
        {
            double begin = Roll(group, bot, (day * 4) + 2) * 20 / 24;
            double length = (1 + (Roll(group, bot, (day * 4) + 3) * 3)) / 24;
            double played = Math.Clamp((((now - group.OpenedOn) / (double)SecondsPerDay) - day - begin) / length, 0, 1);
            double wanted = perDay * (0.4 + (1.2 * Roll(group, bot, (day * 4) + 4)));
            int matches = Math.Max(1, (int)(wanted / PointsPerMatch));
            points += (int)(wanted * Math.Floor(played * matches) / matches / 10) * 10;
        }

        return points;
    }

    private static double Roll(LeagueGroup group, long bot, int question) => Chance.Of(group.GroupId + group.OpenedOn, bot, question);
}
