namespace Studio.Game;

/// <summary>A challenge by a bot that the match service has scheduled.</summary>
public sealed class ScheduledBotMatch
{
    public string UniqueId { get; set; } = "";

    /// <summary>When the match begins, in Unix seconds.</summary>
    public long FiresOn { get; set; }

    public long OpponentId { get; set; }

    /// <summary>Returns null if the data is invalid.</summary>
    public static ScheduledBotMatch? Parse(Dictionary<string, object?> raw) => new ScheduledBotMatch
    {
        UniqueId = raw.SafeGetString("UniqueId"),
        FiresOn = raw.SafeGetLong("FiresOn", -1),
        OpponentId = raw.SafeGetLong("Opponent", -1),
    } is { UniqueId.Length: > 0, FiresOn: >= 0, OpponentId: >= 0 } match ? match : null;
}
