/*
 * Turns the host's low-memory event into a log entry and a statistic with the same figures.
 * MainGame subscribes the handler in Start and removes it in OnDestroy.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Logs details when the device runs out of memory.</summary>
public sealed partial class MainGame
{
    private static void HandleHostEvent(HostEvent e)
    {
        if (e.Kind == HostEventKind.LowMemory)
        {
            HandleLowMemory();
        }
    }

    private static void HandleLowMemory()
    {
        var device = GameApp.Current.Device;
        // Describes the heap as of the last garbage collection, whereas the total below is
        // current.
        var heap = GC.GetGCMemoryInfo();
        long total = Megabytes(GC.GetTotalMemory(forceFullCollection: false));
        long used = Megabytes(heap.HeapSizeBytes);
        long reserved = Megabytes(heap.TotalCommittedBytes);
        // Less than one committed megabyte rounds down to 0, which must not become the divisor.
        // With 300 of 400 MB, the result is 0.75.
        double part = reserved < 1 ? 0 : (double)used / reserved;
        _log.Error(
            $"Low memory: system {device.SystemMemoryMegabytes} MB, graphics {device.GraphicsMemoryMegabytes} MB, collector {total} MB, heap {used} of {reserved} MB ({part})");
        Stats.Count(
            StatsAction.low_memory_alert,
            (StatsProp.system_memory, device.SystemMemoryMegabytes),
            (StatsProp.graphics_memory, device.GraphicsMemoryMegabytes),
            (StatsProp.heap_memory_current, used),
            (StatsProp.heap_memory_max, reserved),
            (StatsProp.heap_memory_percent_used, part),
            (StatsProp.gc_memory_max, total));
    }

    /// <summary>
    /// Whole megabytes, rounded down: 1,572,864 bytes give 1.
    /// </summary>
    private static long Megabytes(long bytes) => bytes / 1024 / 1024;
}
