using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when the rewards of a tier of the race were granted.</summary>
public sealed partial class RaceModeRewardsClaimedModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.RaceModeRewardsClaimed;

    public static void Raise(Player player) =>
        player.RaiseEvent(new ModelEvent { RaceModeRewardsClaimed = new() });
}
