namespace Studio.Backend;

/// <summary>A note of how the services have left their records. As long as nobody has touched them since, they need no check.</summary>
internal static class OrderlyEnd
{
    private const string Ending = ".end";

    /// <summary>Reads the note, and removes it: it must not be there when the services are killed. Where that can't be, they look for themselves.</summary>
    public static bool Take(string records)
    {
        string note = records + Ending;
        try
        {
            string? known = File.Exists(note) ? File.ReadAllText(note) : null;
            File.Delete(note);
            return known == Describe(records) && !IsInUse(records);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public static void Leave(string records)
    {
        try
        {
            if (!IsInUse(records))
            {
                File.WriteAllText(records + Ending, Describe(records));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next start takes a little longer.
        }
    }

    /// <summary>Another program has them open, or nobody has ended well.</summary>
    private static bool IsInUse(string records) => new FileInfo(records + "-wal") is { Exists: true, Length: > 0 };

    private static string Describe(string file) => new FileInfo(file) is { Exists: true } info ? FormattableString.Invariant($"{info.Length} {info.LastWriteTimeUtc.Ticks}") : "none";
}
