namespace Studio.Game;

/// <summary>A response that contains the player's state in rewarded play, unless the request was refused.</summary>
public class RewardedReply : ServiceReply
{
    public RewardedUser? Me { get; set; }

    /// <summary>True if the service refused the request, so that repeating it doesn't help.</summary>
    public bool IsRefused => ErrorCode == ServiceErrorCodes.UnreadableRequest;
}
