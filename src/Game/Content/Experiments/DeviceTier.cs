/*
 * Holds one named set of minimum hardware values. ExperimentDeviceRestrictions builds it with
 * Parse from a configuration object, then compares it with the real device.
 */
namespace Studio.Game;

/// <summary>The minimum device specifications for some experiments. Values below 1 mean no minimum.</summary>
internal sealed record DeviceTier(string TierName)
{
    public string? AndroidMinOSVersion { get; init; }

    public int MinSystemMemorySize { get; init; }

    public int MinGraphicsMemorySize { get; init; }

    public int MinProcessorCount { get; init; }

    public int MinProcessorFrequency { get; init; }

    /// <summary>
    /// A missing number becomes -1. No positive device value is below that, so the tier doesn't
    /// restrict on that property.
    /// </summary>
    public static DeviceTier Parse(string name, Dictionary<string, object?> raw) => new(name)
    {
        AndroidMinOSVersion = raw.SafeGetString("AndroidMinOSVersion", null),
        MinSystemMemorySize = raw.SafeGetInt("MinSystemMemorySize", -1),
        MinGraphicsMemorySize = raw.SafeGetInt("MinGraphicsMemorySize", -1),
        MinProcessorCount = raw.SafeGetInt("MinProcessorCount", -1),
        MinProcessorFrequency = raw.SafeGetInt("MinProcessorFrequency", -1),
    };
}
