namespace Studio.Game;

/// <summary>The rules of an event: how players enter it, how they score, and what they can win.</summary>
public sealed class EventConfiguration
{
    private static readonly Logger _log = Logger.For<EventConfiguration>();

    private EventConfiguration(
        EventRuleset registration, EventScopeConfiguration scope, EventRuleset scoring, string scoreName, EventPresentationConfiguration presentation, EventRewardStructure rewards)
    {
        Registration = registration;
        Scope = scope;
        Scoring = scoring;
        PrimaryScoreName = scoreName;
        Presentation = presentation;
        Rewards = rewards;
    }

    /// <summary>The actions that enter the player.</summary>
    public EventRuleset Registration { get; }

    public EventScopeConfiguration Scope { get; }

    /// <summary>The actions that score.</summary>
    public EventRuleset Scoring { get; }

    /// <summary>The name under which the service stores the score.</summary>
    public string PrimaryScoreName { get; }

    public EventPresentationConfiguration Presentation { get; }

    public EventRewardStructure Rewards { get; }

    /// <summary>True if teams play the event together.</summary>
    public bool IsForTeams { get; private init; }

    /// <summary>True if there is also a leaderboard of all teams.</summary>
    public bool HasInterTeamLeaderboard { get; private init; }

    /// <summary>Returns null and logs the reason if the configuration isn't supported.</summary>
    /// <param name="raw">The configuration from the service.</param>
    /// <param name="name">The event's name for the log.</param>
    public static EventConfiguration? Parse(Dictionary<string, object?> raw, string name)
    {
        var registration = EventRuleset.Parse(raw.SafeGetDict("Registration")?.SafeGetString("Ruleset") ?? "");
        var scope = raw.SafeGetDict("Scope") is { } rawScope ? EventScopeConfiguration.Parse(rawScope) : null;
        var rawScoring = raw.SafeGetDict("Scoring");
        var scoring = EventRuleset.Parse(rawScoring?.SafeGetString("Ruleset") ?? "");
        string scoreName = rawScoring?.SafeGetString("PrimaryScoreName") ?? "";
        var presentation = raw.SafeGetDict("Presentation");
        var rewards = raw.SafeGetDict("RewardStructure") is { } rawRewards ? EventRewardStructure.Parse(rawRewards) : null;
        string? fault = registration is null ? "registration configuration"
            : scope is null ? "scope configuration"
            : scoring is null || scoreName.Length == 0 ? "scoring configuration"
            : presentation is null ? "presentation configuration"
            : rewards is null ? "rewards"
            : null;
        if (fault is not null)
        {
            _log.Error($"The {fault} of event {name} is missing or invalid");
            return null;
        }

        var team = raw.SafeGetDict("TeamConfig");
        return new(registration!, scope!, scoring!, scoreName, new(presentation!), rewards!)
        {
            IsForTeams = team is not null,
            HasInterTeamLeaderboard = team?.SafeGetBool("HasInterTeamLeaderboard") == true,
        };
    }
}
