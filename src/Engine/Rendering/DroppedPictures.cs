namespace Studio.Engine;

/// <summary>
/// Pictures that nobody keeps any more, but that another thread may still be drawing: the collector frees them. It sees only the small
/// objects that hold them and would take its time, so it is called when there are many.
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
