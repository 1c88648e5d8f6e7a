namespace Studio.Game;

/// <summary>A message that the services send over the web socket.</summary>
/// <param name="MessageType">Determines how the payload is read.</param>
/// <param name="RequestId">The command that this message answers. Empty if it is no answer.</param>
public sealed record ServerChatEnvelope(string MessageType, string RequestId, Dictionary<string, object?> Payload)
{
    private static readonly Logger _log = Logger.For<ServerChatEnvelope>();

    /// <summary>Returns null if the message can't be parsed.</summary>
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
