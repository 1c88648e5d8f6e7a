namespace Studio.Backend;

/// <summary>
/// A note of how the services have left their records and the copy. As long as both are so, they need no check, and the copy is gone on with.
/// </summary>
/// <param name="IsSound">Nobody has touched the records since.</param>
/// <param name="IsCopied">Nor the copy, which has all that they have.</param>
internal sealed record OrderlyEnd(bool IsSound, bool IsCopied)
{
    private const string Ending = ".end";

    /// <summary>Reads the note, and removes it: it must not be there when the services are killed. Where that can't be, they look for themselves.</summary>
    public static OrderlyEnd Take(string records)
    {
        string note = records + Ending;
        try
        {
            string[] known = File.Exists(note) ? File.ReadAllLines(note) : [];
            File.Delete(note);
            bool isSound = known.ElementAtOrDefault(0) == Describe(records) && !IsInUse(records);
            return new(isSound, isSound && known.ElementAtOrDefault(1) == DescribeCopy(records));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return new(false, false);
        }
    }

    public static void Leave(string records, bool isCopied)
    {
        try
        {
            if (!IsInUse(records))
            {
                File.WriteAllLines(records + Ending, isCopied ? [Describe(records), DescribeCopy(records)] : [Describe(records)]);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next start takes a little longer.
        }
    }

    /// <summary>Another program has them open, or nobody has ended well.</summary>
    private static bool IsInUse(string records) => new FileInfo(records + "-wal") is { Exists: true, Length: > 0 };

    private static string DescribeCopy(string records) => $"{Describe(records + DatabaseBackup.Ending)} {Describe(records + DatabaseBackup.Ending + "-wal")}";

    private static string Describe(string file) => new FileInfo(file) is { Exists: true } info ? FormattableString.Invariant($"{info.Length} {info.LastWriteTimeUtc.Ticks}") : "none";
}
