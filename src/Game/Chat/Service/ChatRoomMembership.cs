namespace Studio.Game;

/// <summary>The permission to join a chat room. It is issued by the services and must be sent back unchanged.</summary>
public sealed class ChatRoomMembership
{
    private static readonly Logger _log = Logger.For<ChatRoomMembership>();

    public string RoomId { get; private init; } = "";

    /// <summary>The maximum number of older messages to load.</summary>
    public int MaxHistory { get; private init; }

    public string Signature { get; private init; } = "";

    public bool Censored { get; private init; }

    public ChatRoomType RoomType { get; private init; }

    public string Language { get; private init; } = "";

    public string RoomName { get; private init; } = "";

    public string GameMetaData { get; private init; } = "";

    public string RoomSubject { get; private init; } = "";

    /// <summary>When the player joined the room, in Unix seconds.</summary>
    public long CreatedOn { get; private init; }

    /// <summary>Returns null and logs the reason if the membership is invalid.</summary>
    public static ChatRoomMembership? Parse(Dictionary<string, object?>? raw)
    {
        if (raw is null)
        {
            return null;
        }

        bool hasType = Enum.TryParse(raw.SafeGetString("RoomType"), out ChatRoomType type) && Enum.IsDefined(type);
        var room = new ChatRoomMembership
        {
            RoomId = raw.SafeGetString("RoomId"),
            MaxHistory = raw.SafeGetInt("MaxHistory", -1),
            Signature = raw.SafeGetString("Signature"),
            Censored = raw.SafeGetBool("Censored"),
            RoomType = type,
            Language = raw.SafeGetString("Language"),
            RoomName = raw.SafeGetString("RoomName"),
            GameMetaData = raw.SafeGetString("GameMetaData"),
            RoomSubject = raw.SafeGetString("RoomSubject"),
            CreatedOn = raw.SafeGetLong("CreatedOn"),
        };
        string? problem = room.RoomId.Length == 0 ? "no room id was present"
            : room.MaxHistory < 0 ? "max history was missing"
            : room.Signature.Length == 0 ? "signature was missing"
            : !hasType ? "room type was missing or unknown"
            : room.Language.Length == 0 ? "language was missing"
            : null;
        if (problem is null)
        {
            return room;
        }

        _log.Error($"Failed to parse chat room membership, {problem}");
        return null;
    }
}
