namespace Studio.Game.Tests;

/// <summary>One player in the services' own leagues, alone with the bots, who plays a season in a moment.</summary>
internal sealed class LeagueCareer(TimeSpan late) : ServiceCareer
{
    private static readonly DateTimeOffset _firstSeason = DateTimeOffset.FromUnixTimeSeconds(1_704_067_200);
    private static readonly TimeSpan _week = TimeSpan.FromDays(7);

    /// <summary>The tier that the player is in.</summary>
    public string Tier { get; private set; } = "Beginner1";

    /// <param name="seed">Other ones meet other bots.</param>
    public static async Task<LeagueCareer> Begin(int seed)
    {
        var career = new LeagueCareer(TimeSpan.FromMinutes(60 + seed));
        await career.Start(career.GoToNextSeason);
        await career.Post("League/Register");
        return career;
    }

    /// <summary>Earns so many points in a season; gives the place, counted from 0, and the prize in gems.</summary>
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

    /// <summary>A while after it has begun.</summary>
    private void GoToNextSeason()
    {
        var now = Time.GetUtcNow();
        Time.Ahead += _firstSeason + (_week * (Math.Floor((now - _firstSeason) / _week) + 1)) + late - now;
    }
}
