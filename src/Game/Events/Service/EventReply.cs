namespace Studio.Game;

/// <summary>What the events answered.</summary>
public sealed class EventReply : ServiceReply
{
    /// <summary>The player's points in the event as they are now; -1 when the answer doesn't tell.</summary>
    public int Score { get; set; } = -1;

    /// <summary>The place at the end of an event, counted from 0; -1 for none.</summary>
    public int Rank { get; set; } = -1;

    /// <summary>The event that was claimed, as the service knows it now.</summary>
    public EventInstance? EventInfo { get; set; }

    /// <summary>What that place wins.</summary>
    public EventRewardTier? RewardTier { get; set; }
}
