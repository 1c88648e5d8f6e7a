namespace Studio.Game;

/// <summary>A short link that players share. It expires after some time.</summary>
public sealed class StructuredLink
{
    public int AppId { get; private init; }

    public long CreatedByPlayer { get; private init; }

    public DateTime CreatedOn { get; private init; }

    public DateTime ExpiresOn { get; private init; }

    /// <summary>The target of the link.</summary>
    public string URL { get; private init; } = "";

    /// <summary>True if the link opens the game instead of a web page.</summary>
    public bool IsAppLink { get; private init; }

    public string UniqueID { get; private init; } = "";

    /// <summary>Throws if the link is incomplete.</summary>
    public static StructuredLink Parse(Dictionary<string, object?> raw)
    {
        long createdOn = raw.SafeGetLong("CreatedOn", -1);
        long expiresOn = raw.SafeGetLong("ExpiresOn", -1);
        string? missing = raw.SafeGetLong("AppId") < 1 ? "AppId"
            : raw.SafeGetLong("CreatedByPlayer") < 1 ? "CreatedByPlayer"
            : createdOn < 0 ? "CreatedOn"
            : expiresOn < 0 ? "ExpiresOn"
            : raw.SafeGetString("URL").Length == 0 ? "URL"
            : raw.SafeGetString("UniqueID").Length == 0 ? "UniqueID"
            : null;
        return missing is not null ? throw new FormatException(missing) : new()
        {
            AppId = raw.SafeGetInt("AppId"),
            CreatedByPlayer = raw.SafeGetLong("CreatedByPlayer"),
            CreatedOn = DateTimeExtensions.FromUnixTime(createdOn),
            ExpiresOn = DateTimeExtensions.FromUnixTime(expiresOn),
            URL = raw.SafeGetString("URL"),
            IsAppLink = raw.SafeGetBool("IsAppLink"),
            UniqueID = raw.SafeGetString("UniqueID"),
        };
    }
}
