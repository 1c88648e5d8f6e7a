namespace Studio.Game;

/// <summary>What the game says over its line to the services.</summary>
/// <param name="Scope">Whom it concerns: "Self", "Region" or "Room".</param>
/// <param name="Target">The room, if one.</param>
public sealed record ChatCommand(string CommandType, string Scope, string Target = "")
{
    /// <summary>The answer repeats it.</summary>
    public string RequestId { get; } = Guid.NewGuid().ToString();

    public Dictionary<string, object?> Payload { get; init; } = [];

    public string Serialize() => Json.Write(new Dictionary<string, object?>
    {
        ["RequestId"] = RequestId,
        ["Scope"] = Scope,
        ["Target"] = Target,
        ["CommandType"] = CommandType,
        ["Payload"] = Json.Write(Payload),
        ["SentOn"] = new DateTimeOffset(GameApp.Current.Clock.UtcNow).ToUnixTimeSeconds(),
    });
}
