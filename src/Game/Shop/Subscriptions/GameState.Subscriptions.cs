namespace Studio.Game;

public static partial class GameState
{
    /// <summary>The store has told in this run whether the player subscribes.</summary>
    public static bool HasVerifiedSubscriptionStatus { get => Values.HasVerifiedSubscriptionStatus; set => Values.HasVerifiedSubscriptionStatus = value; }
}
