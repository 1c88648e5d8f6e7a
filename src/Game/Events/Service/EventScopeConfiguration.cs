namespace Studio.Game;

/// <summary>The type of an event.</summary>
public sealed class EventScopeConfiguration
{
    private static readonly Logger _log = Logger.For<EventScopeConfiguration>();

    public EventType Type { get; private init; }

    /// <summary>How the path is generated, for duel journeys.</summary>
    public DuelJourneyConfiguration? Journey { get; private init; }

    /// <summary>True if all players share one leaderboard.</summary>
    public bool IsGlobal { get; private init; }

    /// <summary>True if players don't compete, and everyone can win the same prizes.</summary>
    public bool IsSolo => Type == EventType.Solo;

    public bool IsTeamEvent => Type is EventType.TeamEventBest or EventType.TeamEventTotal;

    /// <summary>True if only a player's best result counts. In other events, all results are added up.</summary>
    public bool IsForBest =>
        Type is EventType.TeamEventBest or EventType.DailyHighScore or EventType.DailyBestTurn or EventType.HighScore or EventType.RankingChallengeDaily;

    /// <summary>Returns null and logs the reason if the type isn't supported.</summary>
    public static EventScopeConfiguration? Parse(Dictionary<string, object?> raw)
    {
        var type = raw.SafeGetDict("Solo") is null ? EventType.League : EventType.Solo;
        if (Enum.TryParse(raw.SafeGetDict("League")?.SafeGetString("Type"), out EventType named))
        {
            type = named;
        }

        var global = raw.SafeGetDict("Global");
        if (global is not null)
        {
            type = Enum.TryParse(global.SafeGetString("Type"), out EventType inside) ? inside : EventType.Global;
        }

        var journey = raw.SafeGetDict("Journey");
        type = raw.SafeGetDict("RewardPass") is not null ? EventType.RewardPass : journey is not null ? EventType.Journey : type;
        var way = journey is not null && Json.ReadObject(journey.SafeGetString("GenerationConfig")) is { } generation ? DuelJourneyConfiguration.Parse(generation) : null;
        if (type == EventType.None || (type == EventType.Journey && way is null))
        {
            _log.Error($"Unsupported or invalid event of type {type}");
            return null;
        }

        return new() { Type = type, IsGlobal = global is not null, Journey = way };
    }
}
