using System.Globalization;
using System.Runtime.CompilerServices;

namespace Studio.Game.Tests;

/// <summary>Makes tests run with the same time zone (UTC) and the invariant culture on every computer. Tests that need others set them.</summary>
internal static class PlainPlace
{
    [ModuleInitializer]
    internal static void Set()
    {
        System.Environment.SetEnvironmentVariable("TZ", "UTC");
        TimeZoneInfo.ClearCachedData();
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
    }
}
