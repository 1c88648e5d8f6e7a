namespace Studio.Engine;

/// <summary>
/// Counts pictures that were dropped from a cache, but that another thread may still be drawing, so that only the garbage collector can free them. It
/// sees only their small managed objects and would run too late, so it is called once there are many.
/// </summary>
internal static class DroppedPictures
{
    private const int MostBytes = 24 << 20;

    private static int _bytes;

    public static void Add(int bytes)
    {
        if (Interlocked.Add(ref _bytes, bytes) > MostBytes)
        {
            Interlocked.Exchange(ref _bytes, 0);
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        }
    }
}
