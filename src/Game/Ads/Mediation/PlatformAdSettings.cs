namespace Studio.Game;

/// <summary>The ad settings of one platform.</summary>
public sealed class PlatformAdSettings
{
    private static readonly Logger _log = Logger.For<PlatformAdSettings>();

    public string PlatformName { get; private set; } = "";

    /// <summary>The game's key at the ad mediation service.</summary>
    public string MediationKey { get; private set; } = "";

    /// <summary>The game's id at the buyer that bids before the auction. Empty if there is none.</summary>
    public string AmazonAPSAppId { get; private set; } = "";

    /// <summary>The game's key at the service that monitors ad quality. Empty if there is none.</summary>
    public string IronSrcAppKey { get; private set; } = "";

    /// <summary>The unparsed settings of the offer wall.</summary>
    public Dictionary<string, object?>? MegaRewardsRaw { get; private set; }

    public bool Enabled { get; private set; }

    /// <summary>The ad units of each placement, in order of preference.</summary>
    public Dictionary<string, List<AdPlacementSettings>> Placements { get; } = [];

    /// <summary>The slots of the buyer that bids before the auction.</summary>
    public Dictionary<string, List<AdPlacementSettings>> AmazonAPSPlacements { get; } = [];

    public Dictionary<string, AdProviderSettings> Providers { get; } = [];

    public bool Parse(Dictionary<string, object?> raw, string platformName)
    {
        Enabled = raw.SafeGetBool("Enabled");
        MediationKey = raw.SafeGetString("MediationKey")!;
        AmazonAPSAppId = raw.SafeGetString("AmazonAPSAppId")!;
        IronSrcAppKey = raw.SafeGetString("IronSrcAppKey")!;
        MegaRewardsRaw = raw.SafeGetDict("MegaRewards");
        if (MediationKey.Length == 0)
        {
            _log.Error($"Failed to parse platform ad settings {platformName} - no mediation key");
            return false;
        }

        PlatformName = platformName;
        if (!Enabled)
        {
            return true;
        }

        ParsePlacements(raw, "Placements", platformName, Placements);
        ParsePlacements(raw, "AmazonAPSPlacements", platformName, AmazonAPSPlacements);
        foreach (var (name, value) in raw.SafeGetDict("Configuration") ?? [])
        {
            if (value is Dictionary<string, object?> provider)
            {
                Providers[name] = new(provider.SafeGetString("ApiKey")!, provider.SafeGetString("AppId")!);
            }
            else
            {
                _log.Error($"Failed to parse provider config for {name} for platform {platformName} was not a dictionary");
            }
        }

        return true;
    }

    /// <summary>Enables the ad units that are restricted to an experiment, if the player is in it.</summary>
    public void OnPlayerExperimentsLoaded()
    {
        foreach (var placement in Placements.Values.SelectMany(placements => placements))
        {
            placement.SetEnabledFromExperiment();
        }
    }

    /// <exception cref="FormatException">A placement contains something other than ad units.</exception>
    private static void ParsePlacements(
        Dictionary<string, object?> raw, string key, string platformName, Dictionary<string, List<AdPlacementSettings>> target)
    {
        foreach (var (name, value) in raw.SafeGetDict(key) ?? [])
        {
            if (ParseRawPlacement(value, name, platformName, target))
            {
                continue;
            }

            foreach (object? item in value as List<object?> ?? throw new FormatException($"{name} is not a placement"))
            {
                if (!ParseRawPlacement(item, name, platformName, target))
                {
                    _log.Error(
                        $"Failed to parse placement configuration {name} for platform {platformName} was not parseable as a single placement dictionary or an array of placement dictionaries");
                }
            }
        }
    }

    private static bool ParseRawPlacement(object? value, string name, string platformName, Dictionary<string, List<AdPlacementSettings>> target)
    {
        if (value is not Dictionary<string, object?> raw)
        {
            return false;
        }

        var placement = new AdPlacementSettings();
        if (!placement.Parse(raw, name))
        {
            _log.Error($"Failed to parse {name} for platform {platformName}");
            return false;
        }

        if (!target.TryGetValue(name, out var placements))
        {
            target[name] = placements = [];
        }

        placements.Add(placement);
        return true;
    }
}
