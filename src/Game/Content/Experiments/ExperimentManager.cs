using System.Collections.Immutable;
using System.Globalization;
using System.Reflection;

namespace Studio.Game;

/// <summary>Tells which variant of each experiment a player has.</summary>
public sealed class ExperimentManager
{
    private static readonly ImmutableArray<string> _allNames =
        [.. typeof(ExperimentNames).GetFields(BindingFlags.Public | BindingFlags.Static).Select(field => (string)field.GetRawConstantValue()!)];

    private readonly Dictionary<string, int> _variants = [];
    private readonly ExperimentDeviceRestrictions _deviceRestrictions = new();

    /// <summary>The merged remote configuration has come.</summary>
    public bool RemoteConfigLoaded { get; private set; }

    /// <summary>The maker's own configuration has come; until then developers' overrides don't count.</summary>
    public bool PellomarConfigLoaded { get; private set; }

    public static List<string> GetAllExperimentNames() => [.. _allNames];

    public void LoadInstrumentationConfiguration(string? rawInstrumentationConfig) =>
        _deviceRestrictions.LoadInstrumentationConfiguration(rawInstrumentationConfig);

    public bool IsExperimentDisabledByDeviceRestriction(string experimentName) =>
        _deviceRestrictions.IsExperimentDisabledByDeviceRestriction(experimentName);

    /// <summary>
    /// The player's variant: a developer's override, else 0 on a device too weak for it, else the decided one, else what the
    /// configurations say, else the default.
    /// </summary>
    public int GetVariant(string experimentName, int defaultVal = 0, bool allowOverrides = true)
    {
        if (allowOverrides && PellomarConfigLoaded && GameState.Player?.ExperimentOverrides.TryGetValue(experimentName, out int forced) == true)
        {
            return forced;
        }

        if (IsExperimentDisabledByDeviceRestriction(experimentName))
        {
            return 0;
        }

        return StableExperiments.HasExperiment(experimentName)
            ? StableExperiments.GetExperimentVariant(experimentName)
            : _variants.GetValueOrDefault(experimentName, defaultVal);
    }

    public void ReceivePellomarConfig(IReadOnlyDictionary<string, string> loadedConfiguration)
    {
        SetVariants(loadedConfiguration);
        PellomarConfigLoaded = true;
    }

    /// <summary>Takes the merged configuration, records the player's variants and tells whoever waits for them.</summary>
    public void ReceiveRemoteConfig(IReadOnlyDictionary<string, string> loadedConfiguration)
    {
        SetVariants(loadedConfiguration);
        LogExperimentStateCommand.Create(_allNames.ToDictionary(name => name, name => GetVariant(name))).Enqueue();
        RemoteConfigLoaded = true;
        RemoteConfigUpdatedViewEvent.Raise();
    }

    private void SetVariants(IReadOnlyDictionary<string, string> variants)
    {
        foreach (var (name, text) in variants)
        {
            if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int variant))
            {
                _variants[name] = variant;
            }
        }
    }
}
