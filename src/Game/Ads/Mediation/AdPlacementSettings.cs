namespace Studio.Game;

/// <summary>Binds a purpose, such as a rewarded video, to a unit of the networks.</summary>
public sealed class AdPlacementSettings
{
    private static readonly Logger _log = Logger.For<AdPlacementSettings>();

    /// <summary>The id of the unit.</summary>
    public string PlacementName { get; set; } = "";

    /// <summary>The purpose.</summary>
    public string PlacementFriendlyName { get; set; } = "";

    public string PlacementSize { get; private set; } = "";

    public string PlacementPosition { get; set; } = "";

    public string PlacementColor { get; private set; } = "";

    /// <summary>"Highest", "High", "Medium" or "Low" for a unit that sells only at such a price.</summary>
    public string Tier { get; private set; } = "";

    /// <summary>The place's name in analytics; "highcpm" for adverts that pay well.</summary>
    public string PlacementStatsName { get; set; } = "";

    /// <summary>Only players of this experiment see its adverts.</summary>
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
