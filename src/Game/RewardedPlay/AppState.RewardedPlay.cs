/*
 * Adds the rewarded-play user to the app's state; null means none.
 */
namespace Studio.Game;

public sealed partial class AppState
{
    public RewardedUser? RewardedUser { get; set; }
}
