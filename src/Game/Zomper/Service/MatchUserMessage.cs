namespace Studio.Game;

/// <summary>A chat message that a player has sent in a match.</summary>
/// <param name="SentOn">In Unix seconds.</param>
public sealed record MatchUserMessage(string Body, long SentOn, long SentBy)
{
    public static MatchUserMessage Parse(Dictionary<string, object?> raw) =>
        new(raw.SafeGetString("Body"), raw.SafeGetLong("SentOn"), raw.SafeGetLong("SentBy"));
}
