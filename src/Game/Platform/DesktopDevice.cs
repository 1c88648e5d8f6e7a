/*
 * Describes the computer through the runtime and the current culture. The three ids share one
 * helper but have separate preference keys, so they differ from each other and last as long as the
 * preferences do.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Studio.Game;

/// <summary>The device information of a desktop computer. Its ids are generated once and stored in the preferences.</summary>
public sealed class DesktopDevice(DevicePreferences preferences) : IDevice
{
    private const int BytesPerMegabyte = 1 << 20;

    public string UniqueIdentifier => GetId("DeviceId");

    public string Model => $"Desktop ({RuntimeInformation.OSDescription})";

    public string OperatingSystem => RuntimeInformation.OSDescription;

    public int SystemMemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / BytesPerMegabyte);

    public int ProcessorCount => System.Environment.ProcessorCount;

    public int AndroidSdkLevel => 34;

    public string Language => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    public string? LocaleIdentifier => CultureInfo.CurrentUICulture.Name;

    /// <summary>
    /// Accepts only two-letter regions, so a numeric one such as "001" becomes empty, as does "IV",
    /// the invariant culture's region. Read once at construction unless the creator sets it.
    /// </summary>
    public string Region { get; init; } = RegionInfo.CurrentRegion.TwoLetterISORegionName is { Length: 2 } name and not "IV" ? name : "";

    public string GetAdvertisingId() => GetId("DeviceAdvertisingId");

    public Task<string> GetAppSetId() => Task.FromResult(GetId("DeviceAppSetId"));

    private string GetId(string key)
    {
        if (!preferences.HasKey(key))
        {
            preferences.SetString(key, Guid.NewGuid().ToString("N"));
            // Saved at once, so that the next start finds the same id instead of generating
            // another.
            preferences.Save();
        }

        return preferences.GetString(key);
    }
}
