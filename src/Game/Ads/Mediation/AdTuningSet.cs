/*
 * Holds the ad pacing of one country in two tables, one by how much a player has played today and
 * one by overall progress. Parse fills them from named buckets through Add, which picks the table
 * from the end of the name. The two getters ask GameAdTuning for the player's level and look it
 * up, returning null if that level has no tuning.
 */
namespace Studio.Game;

/// <summary>The pacing of unsolicited adverts in a country, depending on how much players have played today and in total.</summary>
public sealed class AdTuningSet(string country)
{
    private static readonly Logger _log = Logger.For<AdTuningSet>();

    public string Country { get; } = country;

    public Dictionary<AdTuningEngagement, AdTuning> Engagement { get; } = [];

    public Dictionary<AdTuningProgression, AdTuning> Progression { get; } = [];

    public int TuningCount { get; private set; }

    public static AdTuningSet Parse(string country, Dictionary<string, object?> buckets)
    {
        var set = new AdTuningSet(country);
        foreach (var (name, value) in buckets)
        {
            if (value is Dictionary<string, object?> raw)
            {
                // The label joins country and bucket, such as "US_LowEngagement".
                set.Add(name, AdTuning.Parse($"{country}_{name}", raw));
            }
            else
            {
                // A bad bucket is only logged, so the others still load.
                _log.Error("Failed to parse bucket settings for " + name);
            }
        }

        return set;
    }

    public AdTuning? GetEngagementTuning(Player player) => Engagement.GetValueOrDefault(GameAdTuning.GetEngagementLevel(player));

    public AdTuning? GetProgressionTuning(Player player) => Progression.GetValueOrDefault(GameAdTuning.GetProgressionLevel(player));

    private void Add(string name, AdTuning tuning)
    {
        // Both numbers must be above 0. A bucket with 5 steps and an interval of 0 is dropped and
        // not counted.
        if (!tuning.Valid)
        {
            _log.Error($"Failed to parse tuning set for {name} tuning was invalid");
        }
        else if (name.EndsWith("Progression", StringComparison.Ordinal) && Enum.TryParse(name[..^"Progression".Length], out AdTuningProgression progression))
        {
            Progression[progression] = tuning;
            TuningCount++;
        }
        else if (name.EndsWith("Engagement", StringComparison.Ordinal) && Enum.TryParse(name[..^"Engagement".Length], out AdTuningEngagement engagement))
        {
            // "LowEngagement" loses its ending and is stored under Low. The match is
            // case-sensitive, so "lowEngagement" ends up as an unknown bucket.
            Engagement[engagement] = tuning;
            TuningCount++;
        }
        else
        {
            _log.Error("Unknown bucket type " + name);
        }
    }
}
