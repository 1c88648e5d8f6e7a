/*
 * Supplies fixed or test-chosen device properties, with defaults that describe an Android phone.
 */
namespace Studio.Game.Tests;

/// <summary>A device whose properties are set by the test.</summary>
internal sealed class FakeDevice : IDevice
{
    public string UniqueIdentifier => "phone";

    public string Model => "Phone";

    public string OperatingSystem { get; init; } = "Android OS 12 / API-31";

    public int SystemMemoryMegabytes { get; init; } = 4096;

    public int ProcessorCount { get; init; } = 8;

    /// <summary>
    /// Stays 31 even if a test sets another OperatingSystem.
    /// </summary>
    public int AndroidSdkLevel => 31;

    public string Language { get; init; } = "en";

    public string? LocaleIdentifier { get; init; }

    public string Region { get; init; } = "US";

    /// <summary>Null if the player has disabled it.</summary>
    public string? AdvertisingId { get; init; } = "advertising";

    /// <summary>
    /// With a null AdvertisingId, the property returns null but this method throws, so callers can
    /// be tested against a failing lookup.
    /// </summary>
    public string GetAdvertisingId() => AdvertisingId ?? throw new InvalidOperationException("switched off");

    public Task<string> GetAppSetId() => Task.FromResult("set");
}
