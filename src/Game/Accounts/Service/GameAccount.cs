namespace Studio.Game;

/// <summary>The player's account in one app.</summary>
public sealed class GameAccount
{
    /// <summary>The id by which everything else identifies the player.</summary>
    public long GameAccountId { get; init; }

    public string SessionToken { get; init; } = "";

    public long AppId { get; init; }

    public static GameAccount Parse(Dictionary<string, object?> json) => new()
    {
        GameAccountId = json.SafeGetLong("GameAccountId"),
        SessionToken = json.SafeGetString("sessionToken"),
        AppId = json.SafeGetLong("AppId"),
    };

    public Dictionary<string, object?> Serialize() => new()
    {
        ["GameAccountId"] = GameAccountId,
        ["sessionToken"] = SessionToken,
        ["AppId"] = AppId,
    };
}
