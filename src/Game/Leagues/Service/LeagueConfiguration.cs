namespace Studio.Game;

/// <summary>The rules of the leagues, which the service defines.</summary>
public sealed class LeagueConfiguration
{
    private static readonly Logger _log = Logger.For<LeagueConfiguration>();

    public bool Enabled { get; private init; }

    /// <summary>The length of a season in seconds.</summary>
    public long RecurSeconds { get; private init; }

    /// <summary>When the first season began, in Unix seconds.</summary>
    public long RecurBaseTime { get; private init; }

    /// <summary>The tiers, from the lowest to the highest.</summary>
    public List<LeagueTier> Tiers { get; } = [];

    /// <summary>The actions that earn points.</summary>
    public List<LeagueScoringAction> ScoringActions { get; } = [];

    /// <summary>Returns null and logs the reason if any part is invalid, because the leagues don't work with a missing tier.</summary>
    public static LeagueConfiguration? Parse(Dictionary<string, object?> raw)
    {
        var configuration = new LeagueConfiguration
        {
            Enabled = raw.SafeGetBool("Enabled"),
            RecurSeconds = raw.SafeGetLong("RecurSeconds"),
            RecurBaseTime = raw.SafeGetLong("RecurBaseTime"),
        };
        string? fault = configuration.RecurSeconds < 1 ? "no recur seconds"
            : configuration.RecurBaseTime < 1 ? "no recur base"
            : ReadAll(raw, "Tiers", configuration.Tiers, LeagueTier.Parse) ?? ReadAll(raw, "Actions", configuration.ScoringActions, LeagueScoringAction.Parse);
        if (fault is null)
        {
            return configuration;
        }

        _log.Error($"Failed to parse league configuration, {fault}");
        return null;
    }

    /// <summary>Returns the season at a given time. The first season is 1.</summary>
    public int GetSeason(long unixSeconds) => (int)((unixSeconds - RecurBaseTime) / RecurSeconds) + 1;

    /// <summary>Returns the time when a season ends, in Unix seconds.</summary>
    public long GetEndOf(int season) => RecurBaseTime + (RecurSeconds * season);

    public Dictionary<string, object?> ToJsonDictionary() => new()
    {
        ["Enabled"] = Enabled,
        ["RecurSeconds"] = RecurSeconds,
        ["RecurBaseTime"] = RecurBaseTime,
        ["Tiers"] = Tiers.Select(tier => tier.ToJsonDictionary()).ToList<object?>(),
        ["Actions"] = ScoringActions.Select(action => new Dictionary<string, object?>
        {
            ["ScoringName"] = action.ScoringName,
            ["ScoringAmount"] = action.ScoringAmount,
            ["IconName"] = action.IconName,
            ["HideInActionList"] = action.HideInActionList,
        }).ToList<object?>(),
    };

    /// <summary>Parses a list. Returns a description of the error, or null if everything is valid.</summary>
    private static string? ReadAll<T>(Dictionary<string, object?> raw, string key, List<T> to, Func<Dictionary<string, object?>, T?> read) where T : class
    {
        if (raw.SafeGetList(key) is not { Count: > 0 } list)
        {
            return $"empty or no {key}";
        }

        foreach (object? item in list)
        {
            if (item is not Dictionary<string, object?> rawItem || read(rawItem) is not { } entry)
            {
                return $"one of the {key} couldn't be parsed";
            }

            to.Add(entry);
        }

        return null;
    }
}
