namespace Studio.Game;

/// <summary>Why a service did not do what it was asked. Codes above these come from the services themselves.</summary>
public static class ServiceErrorCodes
{
    public const int OK = 0;

    /// <summary>The answer names no code.</summary>
    public const int UnknownErrorCode = 1000;

    /// <summary>No answer came, or one without success.</summary>
    public const int RequestTimedOutErrorCode = 1001;

    /// <summary>The service can't do what it was asked, however often it is asked.</summary>
    public const int UnreadableRequest = 1002;

    /// <summary>The answer can't be read.</summary>
    public const int ResponseParseError = 1003;

    public const int InvalidUserSessionToken = 1004;
    public const int ExpiredUserSessionToken = 1005;

    /// <summary>More than can have been played since the account was made, as after a week without a line: the rest counts later.</summary>
    public const int EarnedTooFast = 1006;
}
