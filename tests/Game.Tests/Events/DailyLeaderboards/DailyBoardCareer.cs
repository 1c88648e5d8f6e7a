namespace Studio.Game.Tests;

/// <summary>Simulates one player on the daily and weekly leaderboards, where all others are bots.</summary>
internal sealed class DailyBoardCareer : ServiceCareer
{
    private const int MatchesPerDay = 8;

    public static async Task<DailyBoardCareer> Begin()
    {
        // Starts on a Monday, just after the leaderboards have changed.
        var career = new DailyBoardCareer();
        await career.Start(() => career.Time.GoTo(DayOfWeek.Monday, hour: 6.1));
        return career;
    }

    /// <summary>Plays each day of a week. Returns the final places on all leaderboards, counted from 0, or -1 for none.</summary>
    /// <param name="play">Returns the points of a match, and whether it was won.</param>
    public async Task<List<(EventType Type, int Place)>> PlayWeek(Func<(int Points, bool IsWon)> play)
    {
        var places = new List<(EventType, int)>();
        long week = 0;
        for (int day = 0; day < 7; day++)
        {
            var running = (await Post("Init", ("Language", "en-US"), ("ClientMeta", "{}"))).SafeGetDict("EventInit")!.SafeGetDict("Catalog")!.SafeGetList("ActiveEvents")!
                .Cast<Dictionary<string, object?>>()
                .Where(timed => timed.SafeGetLong("StartsOn") <= Time.GetUtcNow().ToUnixTimeSeconds() && timed.SafeGetLong("EndsOn") > Time.GetUtcNow().ToUnixTimeSeconds())
                .ToDictionary(timed => timed.SafeGetString("TemplateName"), timed => timed.SafeGetLong("UniqueId"));
            var matches = Enumerable.Range(0, MatchesPerDay).Select(_ => play()).ToList();
            week = running["weekly_wins"];
            await Score(running["daily_total_score"], "DailyTotalScore", matches.Select(match => match.Points));
            await Score(running["daily_high_score"], "DailyHighScore", [matches.Max(match => match.Points)]);
            await Score(week, "DailyWins", matches.Where(match => match.IsWon).Select(_ => 1));
            Time.Ahead += TimeSpan.FromDays(1);
            places.Add((EventType.DailyTotalScore, await FindPlace(running["daily_total_score"])));
            places.Add((EventType.DailyHighScore, await FindPlace(running["daily_high_score"])));
        }

        places.Add((EventType.DailyWins, await FindPlace(week)));
        return places;
    }

    private async Task Score(long id, string name, IEnumerable<int> amounts)
    {
        await Post("Event/EventRegister", ("EventId", id));
        foreach (int amount in amounts)
        {
            await Post("Event/IncrementScore", ("EventId", id), ("Amount", amount), ("AdToken", LeagueManager.NewToken()), ("ScoreName", name));
        }
    }

    private async Task<int> FindPlace(long id) => (await Post("Event/ClaimRewards", ("EventId", id))).SafeGetInt("Rank");
}
