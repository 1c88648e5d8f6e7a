namespace Studio.Game;

/// <summary>Tells of a balance that became an order of a gift card.</summary>
public sealed class WithdrawResponse : RewardedReply
{
    /// <summary>The card is not on its way: the order waits for somebody who looks at it.</summary>
    public bool RequiresApproval { get; set; }

    public string OrderId { get; set; } = "unknown";
}
