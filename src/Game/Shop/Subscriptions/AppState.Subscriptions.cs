namespace Studio.Game;

public sealed partial class AppState
{
    public bool ForceSubscriberReward { get; set; }

    /// <summary>The player has paid for Premium in this run, and the store has not said so yet.</summary>
    public bool AwaitsSubscription { get; set; }

    public event Action? OnSubscriptionVerifyStatusChanged;

    public bool HasVerifiedSubscriptionStatus
    {
        get;
        set
        {
            AwaitsSubscription &= !value;
            if (field != value)
            {
                field = value;
                OnSubscriptionVerifyStatusChanged?.Invoke();
            }
        }
    }
}
