namespace Studio.Game;

/// <summary>Maps a placement, such as rewarded videos, to an ad unit.</summary>
public sealed class AdPlacementSettings
{
    private static readonly Logger _log = Logger.For<AdPlacementSettings>();

    /// <summary>The id of the ad unit.</summary>
    public string PlacementName { get; set; } = "";

    /// <summary>The name of the placement.</summary>
    public string PlacementFriendlyName { get; set; } = "";

    public string PlacementSize { get; private set; } = "";

    public string PlacementPosition { get; set; } = "";

    public string PlacementColor { get; private set; } = "";

    /// <summary>The price tier of the ad unit: "Highest", "High", "Medium" or "Low". Empty if it has none.</summary>
    public string Tier { get; private set; } = "";

    /// <summary>The placement's name in analytics. It is "highcpm" for high-CPM adverts.</summary>
    public string PlacementStatsName { get; set; } = "";

    /// <summary>The experiment whose players may use this ad unit. Empty for all players.</summary>
    public string ExperimentToSetEnabled { get; private set; } = "";

    public bool Enabled { get; set; }

    public bool Parse(Dictionary<string, object?> raw, string friendlyName)
    {
        PlacementName = raw.SafeGetString("PlacementName")!;
        if (PlacementName.Length == 0)
        {
            _log.Error("Failed to parse placement settings, no name was provided");
            return false;
        }

        PlacementFriendlyName = friendlyName;
        PlacementSize = raw.SafeGetString("Size")!;
        PlacementPosition = raw.SafeGetString("Position")!;
        PlacementColor = raw.SafeGetString("Color")!;
        PlacementStatsName = raw.SafeGetString("PlacementStatsName")!;
        ExperimentToSetEnabled = raw.SafeGetString("ExperimentToSetEnabled")!;
        Tier = raw.SafeGetString("Tier")!;
        Enabled = raw.SafeGetBool("Enabled");
        SetEnabledFromExperiment();
        return true;
    }

    public void SetEnabledFromExperiment()
    {
        if (ExperimentToSetEnabled.Length > 0 && GameState.Player is { Experiments: not null } player)
        {
            Enabled = player.GetExperimentVariant(ExperimentToSetEnabled, 0) > 0;
        }
    }
}
