namespace Studio.Game.Tests;

/// <summary>Simulates one player who plays one score event after the other, against leaderboards full of bots.</summary>
internal sealed class ScoreEventCareer : ServiceCareer
{
    private static readonly TimeSpan _length = TimeSpan.FromDays(3);
    private static readonly DateTimeOffset _friday = DateTimeOffset.FromUnixTimeSeconds(1_704_434_400);

    public static async Task<ScoreEventCareer> Begin()
    {
        var career = new ScoreEventCareer();
        await career.Start(() => { });
        return career;
    }

    /// <summary>Plays matches in the running event, and waits for its end. Returns the place, counted from 1.</summary>
    public Task<(string Type, int Place)> Play(IReadOnlyCollection<int> matches) => Play(matches, "high_score", "total_score");

    /// <summary>Waits for the next weekend, and plays matches in its event.</summary>
    public Task<(string Type, int Place)> PlayWeekend(IReadOnlyCollection<int> matches)
    {
        var week = TimeSpan.FromDays(7);
        Time.Ahead += (Math.Ceiling((Time.GetUtcNow() - _friday) / week) * week) - (Time.GetUtcNow() - _friday) + TimeSpan.FromMinutes(1);
        return Play(matches, "weekend_points");
    }

    private async Task<(string Type, int Place)> Play(IReadOnlyCollection<int> matches, params string[] types)
    {
        var running = await FindRunning(types);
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
