namespace Studio.Game;

public static partial class GameState
{
    public static event Action OnSubscriptionVerifyStatusChanged
    {
        add => Values.OnSubscriptionVerifyStatusChanged += value;
        remove => Values.OnSubscriptionVerifyStatusChanged -= value;
    }

    /// <summary>True if the store has reported since the start of the game whether the player has a subscription.</summary>
    public static bool HasVerifiedSubscriptionStatus { get => Values.HasVerifiedSubscriptionStatus; set => Values.HasVerifiedSubscriptionStatus = value; }
}
