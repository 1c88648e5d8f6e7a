namespace Studio.Game;

/// <summary>A command that the game sends to the services over the web socket.</summary>
/// <param name="Scope">What the command applies to: "Self", "Region" or "Room".</param>
/// <param name="Target">The room's id, if the scope is a room.</param>
public sealed record ChatCommand(string CommandType, string Scope, string Target = "")
{
    /// <summary>Repeated in the answer.</summary>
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
