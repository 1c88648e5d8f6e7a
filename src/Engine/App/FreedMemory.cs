using System.Runtime.InteropServices;

namespace Studio.Engine;

/// <summary>Memory that was freed, but that the process still holds. On Linux this can grow to hundreds of megabytes of old pictures.</summary>
public static partial class FreedMemory
{
    private static bool _canTrim = OperatingSystem.IsLinux();

    /// <summary>Returns the memory to the system on a background thread.</summary>
    public static void GiveBack()
    {
        if (_canTrim)
        {
            Task.Run(Trim);
        }
    }

    private static void Trim()
    {
        try
        {
            Trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Not every Linux has this function, or needs it.
            _canTrim = false;
        }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);
}
