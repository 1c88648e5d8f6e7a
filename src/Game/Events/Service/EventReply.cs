namespace Studio.Game;

/// <summary>An answer of the event service.</summary>
public sealed class EventReply : ServiceReply
{
    /// <summary>The player's new score in the event, or -1 if the answer doesn't contain it.</summary>
    public int Score { get; set; } = -1;

    /// <summary>The player's final place, from 0, or -1 if there is none.</summary>
    public int Rank { get; set; } = -1;

    /// <summary>The event whose prize was requested, with its current data.</summary>
    public EventInstance? EventInfo { get; set; }

    /// <summary>The prize for the player's place.</summary>
    public EventRewardTier? RewardTier { get; set; }
}
