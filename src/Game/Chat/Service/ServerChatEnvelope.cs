namespace Studio.Game;

/// <summary>What the services say over the line.</summary>
/// <param name="MessageType">By which the rest is read.</param>
/// <param name="RequestId">The command that it answers; empty for news.</param>
public sealed record ServerChatEnvelope(string MessageType, string RequestId, Dictionary<string, object?> Payload)
{
    private static readonly Logger _log = Logger.For<ServerChatEnvelope>();

    /// <summary>Gives null for what can't be read.</summary>
    public static ServerChatEnvelope? Parse(string text)
    {
        if (Json.ReadObject(text) is { } frame && Json.ReadObject(frame.SafeGetString("Payload"), GameApp.Current.AnswerKeys) is { } payload)
        {
            return new(frame.SafeGetString("MessageType"), frame.SafeGetString("RequestId"), payload);
        }

        _log.Error("Non object returned for chat message?");
        return null;
    }
}
