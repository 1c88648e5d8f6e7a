using System.Collections.Immutable;
using System.Globalization;
using System.Reflection;

namespace Studio.Game;

/// <summary>Determines the player's variant of each experiment.</summary>
public sealed class ExperimentManager
{
    private static readonly ImmutableArray<string> _allNames =
        [.. typeof(ExperimentNames).GetFields(BindingFlags.Public | BindingFlags.Static).Select(field => (string)field.GetRawConstantValue()!)];

    private readonly Dictionary<string, int> _variants = [];
    private readonly ExperimentDeviceRestrictions _deviceRestrictions = new();

    /// <summary>True if the merged remote configuration has been received.</summary>
    public bool RemoteConfigLoaded { get; private set; }

    /// <summary>True if the company's own configuration has been received. Until then, developer overrides are ignored.</summary>
    public bool PellomarConfigLoaded { get; private set; }

    public static List<string> GetAllExperimentNames() => [.. _allNames];

    public void LoadInstrumentationConfiguration(string? rawInstrumentationConfig) =>
        _deviceRestrictions.LoadInstrumentationConfiguration(rawInstrumentationConfig);

    public bool IsExperimentDisabledByDeviceRestriction(string experimentName) =>
        _deviceRestrictions.IsExperimentDisabledByDeviceRestriction(experimentName);

    /// <summary>
    /// Returns the player's variant. In order of precedence: the developer's override, 0 if the device is too weak, the final variant of a finished
    /// experiment, the variant in the configuration, and the default.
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

    /// <summary>Applies the merged configuration, records the player's variants, and notifies listeners.</summary>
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
