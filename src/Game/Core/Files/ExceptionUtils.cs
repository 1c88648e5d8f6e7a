namespace Studio.Game;

/// <summary>Tells what went wrong from an exception.</summary>
public static class ExceptionUtils
{
    private const int WindowsDiskFull = unchecked((int)0x80070070);
    private const int UnixNoSpace = 28;

    /// <summary>The write failed because no space is left.</summary>
    public static bool IsHDFull(IOException error) =>
        error.HResult is WindowsDiskFull or UnixNoSpace || error.Message.Contains("Disk full", StringComparison.OrdinalIgnoreCase);
}
