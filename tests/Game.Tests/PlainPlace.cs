using System.Globalization;
using System.Runtime.CompilerServices;

namespace Studio.Game.Tests;

/// <summary>Tests play in the same place on every computer: in universal time, and without a country's way to write numbers. Those that need another set it.</summary>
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
