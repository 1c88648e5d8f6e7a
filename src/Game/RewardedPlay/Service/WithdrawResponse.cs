namespace Studio.Game;

/// <summary>The response to the order of a gift card.</summary>
public sealed class WithdrawResponse : RewardedReply
{
    /// <summary>True if the order must be approved before the card is sent.</summary>
    public bool RequiresApproval { get; set; }

    public string OrderId { get; set; } = "unknown";
}
