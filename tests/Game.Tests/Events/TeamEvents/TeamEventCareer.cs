namespace Studio.Game.Tests;

/// <summary>Simulates one player in a team of bots, who plays one team event after the other.</summary>
internal sealed class TeamEventCareer : ServiceCareer
{
    private static readonly TimeSpan _week = TimeSpan.FromDays(7);

    /// <param name="team">The index of the team among those that the services recommend.</param>
    public static async Task<TeamEventCareer> Begin(int team)
    {
        var career = new TeamEventCareer();
        await career.Start(() => { });
        List<object?> teams = [];
        while (teams.Count == 0)
        {
            // The services create the bots' teams within a second after their start.
            await Task.Delay(100);
            teams = (await career.Post("Team/Recommend", ("Level", 1), ("Count", 10))).SafeGetList("Results")!;
        }

        var chosen = (Dictionary<string, object?>)teams[team % teams.Count]!;
        await career.Post("Team/Join", ("TeamId", chosen.SafeGetLong("TeamId")), ("Level", 1));
        return career;
    }

    /// <summary>Plays matches in the running event. Returns the team's place, counted from 0, and the prize in gems.</summary>
    public async Task<(string Type, int Place, int Gems)> Play(IEnumerable<int> matches)
    {
        var running = await FindRunning("team_event_total", "team_event_best");
        long id = running.SafeGetLong("UniqueId");
        string type = running.SafeGetString("TemplateName");
        string score = running.SafeGetDict("Configuration")!.SafeGetDict("Scoring")!.SafeGetString("PrimaryScoreName");
        await Post("Event/EventRegister", ("EventId", id));
        foreach (int points in type.EndsWith("best", StringComparison.Ordinal) ? [matches.Max()] : matches)
        {
            await Post("Event/IncrementScore", ("EventId", id), ("Amount", points), ("AdToken", LeagueManager.NewToken()), ("ScoreName", score));
        }

        Time.Ahead += _week + TimeSpan.FromMinutes(5);
        var prize = await Post("Event/ClaimRewards", ("EventId", id));
        return (type, prize.SafeGetInt("Rank"), CountGems(prize.SafeGetDict("PrizeTier")));
    }
}
