namespace Studio.Game;

/// <summary>One item of the chat: what somebody said, or news of the services.</summary>
public sealed class ChatMessage
{
    private static readonly Logger _log = Logger.For<ChatMessage>();

    public ChatMessageType MessageType { get; private init; }

    public ChatMessageSubType MessageSubType { get; private init; }

    public long SentBy { get; private init; }

    /// <summary>When the message was sent, in Unix seconds.</summary>
    public long SentOn { get; private init; }

    /// <summary>Rooms keep one copy of each.</summary>
    public string UniqueId { get; private init; } = "";

    public string RoomId { get; private init; } = "";

    public string Text { get; private set; } = "";

    /// <summary>What the game is to know, for example which record has changed.</summary>
    public string GameMetaData { get; private init; } = "";

    /// <summary>What news are about: "Team", "TeamRequest" or "Match".</summary>
    public string Subject { get; private init; } = "";

    public string Language { get; private init; } = "";

    /// <summary>Set for what the game itself has said.</summary>
    public string Format { get; private init; } = "";

    public LocalizationBlob? LocBlob { get; private set; }

    private bool IsFromPlayer => MessageType is ChatMessageType.UserMessage or ChatMessageType.UserLocalizedTypedMessage;

    /// <summary>Gives null, and says why, for what can't be shown.</summary>
    public static ChatMessage? Parse(Dictionary<string, object?> raw)
    {
        if (!Enum.TryParse(raw.SafeGetString("MessageType"), out ChatMessageType type) || !Enum.IsDefined(type))
        {
            _log.Error($"Unknown chat message type {raw.SafeGetString("MessageType")}");
            return null;
        }

        string subType = raw.SafeGetString("MessageSubType");
        var kind = ChatMessageSubType.None;
        if (subType.Length > 0 && (!Enum.TryParse(subType, out kind) || !Enum.IsDefined(kind)))
        {
            _log.Error($"Unknown chat message sub type {subType}");
            return null;
        }

        var message = new ChatMessage
        {
            MessageType = type,
            MessageSubType = kind,
            SentBy = raw.SafeGetLong("SentBy"),
            SentOn = raw.SafeGetLong("SentOn"),
            UniqueId = raw.SafeGetString("UniqueId"),
            RoomId = raw.SafeGetString("RoomId"),
            Text = raw.SafeGetString("Text"),
            GameMetaData = raw.SafeGetString("GameMetaData"),
            Subject = raw.SafeGetString("Subject"),
            Language = raw.SafeGetString("Language"),
            Format = raw.SafeGetString("Format"),
        };
        string? problem = message.UniqueId.Length == 0 ? "Message had no unique id"
            : message.IsFromPlayer && message.SentBy <= 0 ? "Chat message was missing sent by"
            : message.IsFromPlayer && message.RoomId.Length == 0 ? "Received a user message, but the room id was not set"
            : type == ChatMessageType.UserMessage && message.Language.Length == 0 ? "Received a user message, but the language was not set"
            : message.SentOn <= 0 ? "Chat message was missing sent on"
            : null;
        if (problem is not null)
        {
            _log.Error(problem);
            return null;
        }

        message.ReadLocalizedText(raw.SafeGetString("LocBlob"));
        return message;
    }

    private void ReadLocalizedText(string json)
    {
        if (json.Length == 0)
        {
            return;
        }

        try
        {
            LocBlob = LocalizationBlob.Parser.ParseJson(json);
            Text = Loc.alize(LocBlob) is { Length: > 0 } text ? text : Text;
        }
        catch (Exception e)
        {
            // Anybody may have written it, and the others in the room want to go on talking: the plain text stays.
            _log.Error($"failed to parse locBlob in message, exception: {e.GetType().Name}: {e.Message}");
        }
    }
}
