using System.Runtime.InteropServices;

namespace Studio.Engine;

/// <summary>What was freed, but is still held for this program. On Linux that grows to hundreds of megabytes of old pictures.</summary>
public static partial class FreedMemory
{
    private static bool _canTrim = OperatingSystem.IsLinux();

    /// <summary>Gives it back to the system, beside the game.</summary>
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
            // Not every Linux has it, nor needs it.
            _canTrim = false;
        }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);
}
