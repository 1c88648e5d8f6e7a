namespace Studio.Backend;

/// <summary>A chat room as games are told of it and tell it back when they join.</summary>
internal sealed record ChatRoomInfo(string RoomId, string RoomType)
{
    public int MaxHistory { get; init; } = 100;

    /// <summary>Every text in it is filtered.</summary>
    public bool IsCensored { get; init; } = true;

    public string Language { get; init; } = "en-US";

    public string RoomName { get; init; } = "";

    public string GameMeta { get; init; } = "";

    public string Subject { get; init; } = "";

    public long CreatedOn { get; init; }
}
