namespace Studio.Game;

/// <summary>The settings of partner offers.</summary>
/// <param name="Enabled">True if partner offers are requested at all.</param>
/// <param name="Placements">The placements by name.</param>
public sealed record MegaRewardsConfig(bool Enabled, IReadOnlyDictionary<string, MegaRewardsPlacement> Placements)
{
    private static readonly Logger _log = Logger.For<MegaRewardsConfig>();

    /// <summary>Parses the settings. Skips invalid placements, and returns null if there are no settings.</summary>
    public static MegaRewardsConfig? Parse(Dictionary<string, object?>? raw)
    {
        if (raw is null)
        {
            _log.Error("failed to parse mega rewards config raw object is null");
            return null;
        }

        var placements = new Dictionary<string, MegaRewardsPlacement>();
        foreach (var (name, value) in raw.SafeGetDict("Placements") ?? [])
        {
            if (value is not Dictionary<string, object?> placement)
            {
                _log.Error("Failed to parse mega placement - was not an object");
            }
            else if (placement.SafeGetString("PlacementID") is not { Length: > 0 } key)
            {
                _log.Error("Failed to parse mega placement - PlacementID was null");
            }
            else
            {
                placements[name] = new(name, key, placement.SafeGetBool("Enabled", true));
            }
        }

        return new(raw.SafeGetBool("Enabled", true), placements);
    }
}
