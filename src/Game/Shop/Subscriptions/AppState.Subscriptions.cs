/*
 * Holds subscription flags and raises an event when the verified status changes, but not when the
 * same value is set again.
 */
namespace Studio.Game;

public sealed partial class AppState
{
    public bool ForceSubscriberReward { get; set; }

    public event Action? OnSubscriptionVerifyStatusChanged;

    public bool HasVerifiedSubscriptionStatus
    {
        get;
        set
        {
            if (field != value)
            {
                // Stored before the event, so that handlers already read the new value.
                field = value;
                OnSubscriptionVerifyStatusChanged?.Invoke();
            }
        }
    }
}
