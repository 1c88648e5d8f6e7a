namespace Studio.Game;

/// <summary>A bot that the match service will let challenge the player.</summary>
public sealed class ScheduledBotMatch
{
    public string UniqueId { get; set; } = "";

    /// <summary>In Unix seconds.</summary>
    public long FiresOn { get; set; }

    public long OpponentId { get; set; }
}
