namespace Studio.Game;

/// <summary>The client of the match service. Matches between people are still to come, so there are none.</summary>
public sealed class MatchManager
{
    /// <summary>The matches of the service by their ids.</summary>
    public Dictionary<string, Match> AllMatches { get; } = [];

    /// <summary>The rules of each format by its name.</summary>
    public Dictionary<string, FormatConfiguration> Formats { get; } = [];
}
