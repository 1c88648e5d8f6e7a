namespace Studio.Game;

/// <summary>Tells of the player in rewarded play. Each answer but a refusal does.</summary>
public class RewardedReply : ServiceReply
{
    public RewardedUser? Me { get; set; }

    /// <summary>The services were asked, and won't do it, however often they are asked.</summary>
    public bool IsRefused => ErrorCode == ServiceErrorCodes.UnreadableRequest;
}
