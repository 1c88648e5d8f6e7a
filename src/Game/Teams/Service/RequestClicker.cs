namespace Studio.Game;

/// <summary>Somebody has answered a member's request for help.</summary>
public sealed class RequestClicker
{
    public long PlayerId { get; private init; }

    /// <summary>When the member helped, in Unix seconds.</summary>
    public long ClickedOn { get; private init; }

    public string MetaData { get; private init; } = "";

    /// <summary>The member who asked for help has taken the gift of this answer.</summary>
    public bool Claimed { get; set; }

    /// <summary>Gives null for what is no answer.</summary>
    public static RequestClicker? Parse(Dictionary<string, object?> raw) => new RequestClicker
    {
        PlayerId = raw.SafeGetLong("PlayerId"),
        ClickedOn = raw.SafeGetLong("ClickedOn"),
        MetaData = raw.SafeGetString("MetaData"),
        Claimed = raw.SafeGetBool("Claimed"),
    } is { PlayerId: >= 0, ClickedOn: >= 0 } clicker ? clicker : null;
}
