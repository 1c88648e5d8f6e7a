namespace Studio.Game;

public static class ExceptionUtils
{
    private const int WindowsDiskFull = unchecked((int)0x80070070);
    private const int UnixNoSpace = 28;

    /// <summary>Returns true if the write failed because the disk is full.</summary>
    public static bool IsHDFull(IOException error) =>
        error.HResult is WindowsDiskFull or UnixNoSpace || error.Message.Contains("Disk full", StringComparison.OrdinalIgnoreCase);
}
