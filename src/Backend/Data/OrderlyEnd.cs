namespace Studio.Backend;

/// <summary>
/// A file that shows that the services were stopped properly. If the database hasn't changed since, the next start doesn't have to check it.
/// </summary>
internal static class OrderlyEnd
{
    private const string Ending = ".end";

    /// <summary>
    /// Returns true if the database needs no check. Deletes the file, so that it is missing if the services are killed. If it can't be deleted, the
    /// database is checked.
    /// </summary>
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
            // Without the file, the next start checks the database, which takes a little longer.
        }
    }

    /// <summary>Returns true if another program has the database open, or if the last one was killed.</summary>
    private static bool IsInUse(string records) => new FileInfo(records + "-wal") is { Exists: true, Length: > 0 };

    private static string Describe(string file) => new FileInfo(file) is { Exists: true } info ? FormattableString.Invariant($"{info.Length} {info.LastWriteTimeUtc.Ticks}") : "none";
}
