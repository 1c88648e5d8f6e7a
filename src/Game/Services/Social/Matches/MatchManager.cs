namespace Studio.Game;

/// <summary>The client of the match service. Matches between people are still to come, so it only knows the formats and the bots.</summary>
public sealed class MatchManager(SocialManager social)
{
    /// <summary>The matches of the service by their ids.</summary>
    public Dictionary<string, Match> AllMatches { get; } = [];

    /// <summary>The rules of each format by its name.</summary>
    public Dictionary<string, FormatConfiguration> Formats { get; } = [];

    public void Init(InitSocialResult result)
    {
        var state = result.RawResponse.SafeGetDict("MatchState") ?? [];
        foreach (var raw in (state.SafeGetDict("Formats") ?? []).Values.OfType<Dictionary<string, object?>>())
        {
            var format = FormatConfiguration.Parse(raw);
            Formats[format.FormatName] = format;
        }

        social.Profiles.AddAll(ProfileManager.ReadProfiles(state.SafeGetDict("PlayerProfiles")));
    }
}
