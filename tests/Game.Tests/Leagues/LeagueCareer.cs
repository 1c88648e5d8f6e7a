namespace Studio.Game.Tests;

/// <summary>Simulates one player in the services' leagues, where all others are bots. A season takes only a moment.</summary>
internal sealed class LeagueCareer(TimeSpan late) : ServiceCareer
{
    private static readonly DateTimeOffset _firstSeason = DateTimeOffset.FromUnixTimeSeconds(1_704_067_200);
    private static readonly TimeSpan _week = TimeSpan.FromDays(7);

    /// <summary>The player's current tier.</summary>
    public string Tier { get; private set; } = "Beginner1";

    /// <param name="seed">Each seed leads to different bots.</param>
    public static async Task<LeagueCareer> Begin(int seed)
    {
        var career = new LeagueCareer(TimeSpan.FromMinutes(60 + seed));
        await career.Start(career.GoToNextSeason);
        await career.Post("League/Register");
        return career;
    }

    /// <summary>Earns this many points in a season. Returns the place, counted from 0, and the prize in gems.</summary>
    public async Task<(int Place, int Gems)> Play(int points)
    {
        await Post("League/IncrementScore", ("Amount", points));
        GoToNextSeason();
        var me = (await Post("League/Refresh")).SafeGetDict("Player")!;
        var result = (Dictionary<string, object?>)me.SafeGetList("LeagueRewards")!.Single()!;
        Tier = me.SafeGetString("CurrentLeague");
        await Post("League/ClaimRewards", ("Season", result.SafeGetLong("Season")));
        return (result.SafeGetInt("Position"), CountGems(result.SafeGetDict("RewardTier")));
    }

    /// <summary>Moves the clock to some time after the start of the next season.</summary>
    private void GoToNextSeason()
    {
        var now = Time.GetUtcNow();
        Time.Ahead += _firstSeason + (_week * (Math.Floor((now - _firstSeason) / _week) + 1)) + late - now;
    }
}
