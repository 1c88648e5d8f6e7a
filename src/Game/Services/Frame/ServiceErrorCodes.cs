namespace Studio.Game;

/// <summary>The reasons why a request failed. Higher codes are specific to each service.</summary>
public static class ServiceErrorCodes
{
    public const int OK = 0;

    /// <summary>The reply contains no error code.</summary>
    public const int UnknownErrorCode = 1000;

    /// <summary>There was no answer, or an HTTP error.</summary>
    public const int RequestTimedOutErrorCode = 1001;

    /// <summary>The service can't process the request. Retrying won't help.</summary>
    public const int UnreadableRequest = 1002;

    /// <summary>The reply can't be parsed.</summary>
    public const int ResponseParseError = 1003;

    public const int InvalidUserSessionToken = 1004;
    public const int ExpiredUserSessionToken = 1005;

    /// <summary>
    /// The points are more than the player can have earned since the account was created, for example after a week offline. The rest can be sent
    /// later.
    /// </summary>
    public const int EarnedTooFast = 1006;
}
