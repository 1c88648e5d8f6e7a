namespace Studio.Game;

/// <summary>A member's help for another member's request.</summary>
public sealed class RequestClicker
{
    public long PlayerId { get; private init; }

    /// <summary>When the member helped, in Unix seconds.</summary>
    public long ClickedOn { get; private init; }

    public string MetaData { get; private init; } = "";

    /// <summary>Whether the member who asked for help has claimed the gift for it.</summary>
    public bool Claimed { get; set; }

    /// <summary>Returns null if the data is invalid.</summary>
    public static RequestClicker? Parse(Dictionary<string, object?> raw) => new RequestClicker
    {
        PlayerId = raw.SafeGetLong("PlayerId"),
        ClickedOn = raw.SafeGetLong("ClickedOn"),
        MetaData = raw.SafeGetString("MetaData"),
        Claimed = raw.SafeGetBool("Claimed"),
    } is { PlayerId: >= 0, ClickedOn: >= 0 } clicker ? clicker : null;
}
