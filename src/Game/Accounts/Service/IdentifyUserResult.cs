namespace Studio.Game;

/// <summary>The account that plays, or why it is not known. The error counts before the code.</summary>
public sealed class IdentifyUserResult
{
    public IdentifyUserResultCode ResultCode { get; init; }

    public int ErrorCode { get; init; }

    public UserAccount? ActiveAccount { get; init; }

    public GameAccount? ActiveGameAccount { get; init; }

    /// <summary>Switches that the services set for this player, as a JSON object; often empty.</summary>
    public string PlayerOverrides { get; init; } = "";
}
