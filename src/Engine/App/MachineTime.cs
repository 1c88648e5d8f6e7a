using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Studio.Engine;

/// <summary>A clock that nobody can set and that keeps running while the computer sleeps. <see cref="Stopwatch"/> does so only on Windows.</summary>
internal static partial class MachineTime
{
    private const int LinuxBootTime = 7;
    private const int MacMonotonic = 6;

    /// <summary>Seconds since an arbitrary moment in the past.</summary>
    public static double Seconds
    {
        get
        {
            if (OperatingSystem.IsWindows() || GetTime(OperatingSystem.IsMacOS() ? MacMonotonic : LinuxBootTime, out var time) != 0)
            {
                return (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;
            }

            return time.Seconds + time.Nanoseconds / 1e9;
        }
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);

    private struct TimeSpec
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
