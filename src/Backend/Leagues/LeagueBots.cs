namespace Studio.Backend;

/// <summary>
/// The bots in the leagues' tables. Nobody plays for them, and nothing is kept: what a bot has at a moment follows from its table and
/// the clock alone. It plays once on each day since the table opened, as long and as well as chance wills.
/// </summary>
internal sealed class LeagueBots(Bots bots, LeagueSettings settings)
{
    private const int SecondsPerDay = 86_400;
    private const int PointsPerMatch = 40;
    private readonly long[] _ids = [.. bots.All.Keys.Order()];

    /// <summary>Gives the bots that take the free places of a table. Each player who comes takes the place of the last of them.</summary>
    public IEnumerable<LeaguePlace> Fill(LeagueGroup group, int count, long now)
    {
        int pace = settings.Find(group.TierId).Pace;
        return _ids.OrderBy(id => Roll(group, id, 0)).Take(group.HasBots ? count : 0).Select(id => new LeaguePlace(id, PointsOf(group, id, pace, now)));
    }

    private static int PointsOf(LeagueGroup group, long bot, int pace, long now)
    {
        // The best ones earn some eight times as much as the weakest.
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
