namespace Studio.Backend;

/// <summary>Describes a chat room. Games receive this description, and send it back when they join.</summary>
internal sealed record ChatRoomInfo(string RoomId, string RoomType)
{
    public const string TeamType = "Team";

    public int MaxHistory { get; init; } = 100;

    /// <summary>True if all texts in the room are filtered.</summary>
    public bool IsCensored { get; init; } = true;

    public string Language { get; init; } = "en-US";

    public string RoomName { get; init; } = "";

    public string GameMeta { get; init; } = "";

    public string Subject { get; init; } = "";

    public long CreatedOn { get; init; }

    /// <summary>Reads the description of the room that a game wants to join.</summary>
    public static ChatRoomInfo Read(ServiceCall body) => new(body.Text("RoomId"), body.Text("RoomType"))
    {
        MaxHistory = body.Int("MaxHistory"),
        IsCensored = body.Flag("Censored"),
        Language = body.Text("Language"),
        RoomName = body.Text("RoomName"),
        GameMeta = body.Text("GameMeta"),
        Subject = body.Text("RoomSubject"),
        CreatedOn = body.Number("CreatedOn"),
    };
}
