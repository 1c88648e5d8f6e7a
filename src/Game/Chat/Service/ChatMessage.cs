namespace Studio.Game;

/// <summary>A message from the chat: a player's text, or an update from the services.</summary>
public sealed class ChatMessage
{
    private static readonly Logger _log = Logger.For<ChatMessage>();

    public ChatMessageType MessageType { get; private init; }

    public ChatMessageSubType MessageSubType { get; private init; }

    public long SentBy { get; private init; }

    /// <summary>When the message was sent, in Unix seconds.</summary>
    public long SentOn { get; private init; }

    /// <summary>Used to ignore duplicates.</summary>
    public string UniqueId { get; private init; } = "";

    public string RoomId { get; private init; } = "";

    public string Text { get; private set; } = "";

    /// <summary>Data for the game, for example which match has changed.</summary>
    public string GameMetaData { get; private init; } = "";

    /// <summary>What an update is about: "Team", "TeamRequest", "Match" or "Session".</summary>
    public string Subject { get; private init; } = "";

    public string Language { get; private init; } = "";

    /// <summary>Set for messages sent by the game itself.</summary>
    public string Format { get; private init; } = "";

    public LocalizationBlob? LocBlob { get; private set; }

    private bool IsFromPlayer => MessageType is ChatMessageType.UserMessage or ChatMessageType.UserLocalizedTypedMessage;

    /// <summary>Returns null and logs the reason if the message is invalid.</summary>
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
            // Any player may have sent it, and a malformed text mustn't break the chat for the others. The plain text is kept.
            _log.Error($"failed to parse locBlob in message, exception: {e.GetType().Name}: {e.Message}");
        }
    }
}
