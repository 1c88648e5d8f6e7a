using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Studio.Benchmarks;

/// <summary>Measures how much processor time another process has used. The result is exact on Linux, instead of in steps of 10 ms.</summary>
internal static partial class ProcessorTime
{
    private const int Success = 0;

    public static double SecondsOf(Process process)
    {
        if (OperatingSystem.IsLinux() && FindClock(process.Id, out int clock) == Success && GetTime(clock, out var time) == Success)
        {
            return time.Seconds + (time.Nanoseconds / 1e9);
        }

        process.Refresh();
        return process.TotalProcessorTime.TotalSeconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_getcpuclockid")]
    private static partial int FindClock(int processId, out int clock);

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);

    private struct TimeSpec
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
