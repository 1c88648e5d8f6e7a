namespace Studio.Game;

public static partial class GameState
{
    public static event Action OnSubscriptionVerifyStatusChanged
    {
        add => Values.OnSubscriptionVerifyStatusChanged += value;
        remove => Values.OnSubscriptionVerifyStatusChanged -= value;
    }

    /// <summary>The store has told in this run whether the player subscribes.</summary>
    public static bool HasVerifiedSubscriptionStatus { get => Values.HasVerifiedSubscriptionStatus; set => Values.HasVerifiedSubscriptionStatus = value; }
}
