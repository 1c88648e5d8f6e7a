namespace Studio.Game;

public static partial class GameState
{
    /// <summary>Null for a player who is no user of the rewarded-offer service.</summary>
    public static RewardedUser? RewardedUser { get => Values.RewardedUser; set => Values.RewardedUser = value; }
}
