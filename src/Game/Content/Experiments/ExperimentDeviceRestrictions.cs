/*
 * Maps experiment names to the device tier each one requires, and compares that tier with the
 * device on every query. LoadInstrumentationConfiguration fills the map in two passes, tiers
 * first, because Restrict resolves tier names against the finished set. Until it has run, no
 * experiment is disabled. IsExperimentDisabledByDeviceRestriction then finds the tier, lets
 * IsBelow compare it, and counts the restriction in analytics. Device values that are unknown
 * don't disable anything.
 */
using System.Text.RegularExpressions;

namespace Studio.Game;

/// <summary>Disables experiments on devices that are too weak or too old, as defined in the instrumentation configuration.</summary>
public sealed partial class ExperimentDeviceRestrictions
{
    private static readonly Logger _log = Logger.For<ExperimentDeviceRestrictions>();
    private readonly Dictionary<string, DeviceTier> _experimentDisabledRestrictions = [];
    /// <summary>
    /// Names already reported to analytics. Repeated queries for one experiment are therefore
    /// counted once during the lifetime of this instance.
    /// </summary>
    private readonly HashSet<string> _experimentRestrictionsLogged = [];
    private readonly IDevice _device = GameApp.Current.Device;
    private readonly string? _androidOSVersion;

    public ExperimentDeviceRestrictions()
    {
        NoteUnknown("System memory", _device.SystemMemoryMegabytes);
        NoteUnknown("Graphics memory", _device.GraphicsMemoryMegabytes);
        NoteUnknown("Processor count", _device.ProcessorCount);
        NoteUnknown("Processor frequency", _device.ProcessorMegahertz);

        // Null on desktops.
        _androidOSVersion = AndroidVersion().Match(_device.OperatingSystem) is { Success: true } match ? match.Groups[1].Value : null;
        _log.Info($"Initialized ExperimentDeviceRestrictions with values: SystemMemorySize: {_device.SystemMemoryMegabytes} GraphicsMemorySize: {_device.GraphicsMemoryMegabytes} ProcessorCount:{_device.ProcessorCount} ProcessorFrequency:{_device.ProcessorMegahertz} AndroidOSVersion: {_androidOSVersion}");
    }

    /// <summary>Reads the device tiers and the experiments that require them. Invalid entries are logged and skipped.</summary>
    public void LoadInstrumentationConfiguration(string? rawInstrumentationConfig)
    {
        if (Json.ReadObject(rawInstrumentationConfig) is not { } configuration)
        {
            _log.Error("Failed to parse instrumentation payload, was not a dictionary");
            return;
        }

        // A configuration without restrictions is accepted silently, and restrictions from an
        // earlier call stay in place.
        if (configuration.SafeGetDict("Experiments")?.SafeGetDict("ExperimentRestrictions") is not { } restrictions)
        {
            return;
        }

        // The tiers are only looked up by name during loading. Afterwards each restricted
        // experiment refers directly to its tier.
        var tiers = new Dictionary<string, DeviceTier>();
        foreach (var (name, raw) in restrictions.SafeGetDict("DeviceTiers") ?? [])
        {
            if (raw is Dictionary<string, object?> tier)
            {
                tiers[name] = DeviceTier.Parse(name, tier);
            }
            else
            {
                _log.Error($"Experiment Instrumentation Config Restrictions DeviceTier wasn't a dictionary for tier: {name}");
            }
        }

        foreach (var (experiment, raw) in restrictions.SafeGetDict("ExperimentDisabledConfigs") ?? [])
        {
            Restrict(experiment, raw, tiers);
        }
    }

    /// <summary>Returns whether the device doesn't meet the requirements of an experiment. Reports this to analytics the first time.</summary>
    public bool IsExperimentDisabledByDeviceRestriction(string experimentName)
    {
        // An experiment without a configured tier counts as allowed, so a misspelled name in the
        // configuration restricts nothing.
        if (!_experimentDisabledRestrictions.TryGetValue(experimentName, out var tier) || !IsBelow(tier))
        {
            return false;
        }

        // Add returns false if the name is already in the set, which skips the report but not the
        // restriction.
        if (_experimentRestrictionsLogged.Add(experimentName))
        {
            Stats.Count(
                StatsAction.experiment_device_restricted,
                (StatsProp.experiment_name, experimentName),
                (StatsProp.tier_name, tier.TierName),
                (StatsProp.system_memory, _device.SystemMemoryMegabytes),
                (StatsProp.graphics_memory, _device.GraphicsMemoryMegabytes),
                (StatsProp.processor_count, _device.ProcessorCount),
                (StatsProp.processor_frequency, _device.ProcessorMegahertz),
                (StatsProp.os_version, _device.OperatingSystem),
                (StatsProp.android_version, _androidOSVersion),
                (StatsProp.ios_version, null),
                (StatsProp.device_model, _device.Model));
        }

        return true;
    }

    /// <summary>
    /// Captures only the digits directly after "Android OS ", so "Android OS 13.1" gives "13". If
    /// no digit follows, the group is empty and ConstructVersion turns it into null.
    /// </summary>
    [GeneratedRegex(@"Android OS (\d*)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex AndroidVersion();

    /// <summary>
    /// The first failed check logs an error and leaves the experiment as it was. TryAdd keeps the
    /// tier that was stored first, so loading another configuration can add restrictions but can't
    /// change existing ones.
    /// </summary>
    private void Restrict(string experiment, object? raw, Dictionary<string, DeviceTier> tiers)
    {
        const string Start = "Experiment Instrumentation Config ";
        if (raw is not Dictionary<string, object?> config)
        {
            _log.Error($"{Start}Restrictions disabled config wasn't a dictionary for experiment: {experiment}");
        }
        else if (config.SafeGetString("device_tier", null) is not { } tierName)
        {
            _log.Error($"{Start}Restrictions disabled config didn't have a device_tier for experiment: {experiment}");
        }
        else if (!tiers.TryGetValue(tierName, out var tier))
        {
            _log.Error($"{Start}references a missing device tier, for experiment: {experiment} and device tier: {tierName}");
        }
        else if (!_experimentDisabledRestrictions.TryAdd(experiment, tier))
        {
            _log.Error($"{Start}Restrictions had duplicate configs for experiment: {experiment} dropping later configs");
        }
    }

    /// <summary>
    /// One value below its minimum is enough to disable the experiment. The versions are compared
    /// only if both can be parsed, so a device that isn't running Android, or a tier without a
    /// version, is judged by the other values alone.
    /// </summary>
    private bool IsBelow(DeviceTier tier) =>
        IsLess(_device.GraphicsMemoryMegabytes, tier.MinGraphicsMemorySize)
        || IsLess(_device.SystemMemoryMegabytes, tier.MinSystemMemorySize)
        || IsLess(_device.ProcessorCount, tier.MinProcessorCount)
        || IsLess(_device.ProcessorMegahertz, tier.MinProcessorFrequency)
        || (ConstructVersion(_androidOSVersion) is { } version && ConstructVersion(tier.AndroidMinOSVersion) is { } least && version < least);

    private static void NoteUnknown(string property, int value)
    {
        if (value <= 0)
        {
            _log.Info($"{property} reported as <= 0, we will treat this as unknown and not restrict based on it: {value}");
        }
    }

    /// <summary>
    /// A device value of 0 or less is unknown and passes. For example, (2, 4) is true, while (0,
    /// 4), (4, 4) and (2, -1) are false.
    /// </summary>
    private static bool IsLess(int value, int least) => value > 0 && value < least;

    /// <summary>Parses a version with two to four numbers. If there is no dot, ".0" is appended.</summary>
    private static Version? ConstructVersion(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            return null;
        }

        // Version.TryParse requires at least two numbers, so "9" has to become "9.0" first. If
        // parsing still fails, the result is null and IsBelow skips the version check.
        text = text.Contains('.') ? text : text + ".0";
        if (!Version.TryParse(text, out var version))
        {
            _log.Error($"Failed to parse version: {text}");
        }

        return version;
    }
}
