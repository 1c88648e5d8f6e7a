namespace Studio.Game.Tests;

/// <summary>One player at boards full of bots, who plays score events one after the other.</summary>
internal sealed class ScoreEventCareer : ServiceCareer
{
    private static readonly TimeSpan _length = TimeSpan.FromDays(3);

    public static async Task<ScoreEventCareer> Begin()
    {
        var career = new ScoreEventCareer();
        await career.Start(() => { });
        return career;
    }

    /// <summary>Plays matches in the event that runs, and waits for its end; gives the place, counted from 1.</summary>
    public async Task<(string Type, int Place)> Play(IReadOnlyCollection<int> matches)
    {
        var running = (await Post("Init", ("Language", "en-US"), ("ClientMeta", "{}"))).SafeGetDict("EventInit")!.SafeGetDict("Catalog")!.SafeGetList("ActiveEvents")!
            .Cast<Dictionary<string, object?>>().First(timed => timed.SafeGetString("TemplateName") is "high_score" or "total_score"
                && timed.SafeGetLong("StartsOn") <= Time.GetUtcNow().ToUnixTimeSeconds() && timed.SafeGetLong("EndsOn") > Time.GetUtcNow().ToUnixTimeSeconds());
        long id = running.SafeGetLong("UniqueId");
        string type = running.SafeGetString("TemplateName");
        string score = running.SafeGetDict("Configuration")!.SafeGetDict("Scoring")!.SafeGetString("PrimaryScoreName");
        await Post("Event/EventRegister", ("EventId", id));
        foreach (int points in type == "high_score" ? [matches.Max()] : matches)
        {
            await Post("Event/IncrementScore", ("EventId", id), ("Amount", points), ("AdToken", LeagueManager.NewToken()), ("ScoreName", score));
        }

        Time.Ahead += _length + TimeSpan.FromMinutes(5);
        return (type, (await Post("Event/ClaimRewards", ("EventId", id))).SafeGetInt("Rank") + 1);
    }
}
