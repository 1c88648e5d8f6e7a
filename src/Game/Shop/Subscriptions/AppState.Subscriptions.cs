namespace Studio.Game;

public sealed partial class AppState
{
    public bool ForceSubscriberReward { get; set; }

    public bool HasVerifiedSubscriptionStatus { get; set; }

    public bool IsSecondSubscriptionOfferEnabled { get; set; }
}
