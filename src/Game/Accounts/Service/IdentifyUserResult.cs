namespace Studio.Game;

/// <summary>
/// The active account, or the reason why it couldn't be identified. If there is an error code, it takes precedence over the result code.
/// </summary>
public sealed class IdentifyUserResult
{
    public IdentifyUserResultCode ResultCode { get; init; }

    public int ErrorCode { get; init; }

    public UserAccount? ActiveAccount { get; init; }

    public GameAccount? ActiveGameAccount { get; init; }

    /// <summary>Settings that the services send for this player only, as a JSON object. Often empty.</summary>
    public string PlayerOverrides { get; init; } = "";
}
