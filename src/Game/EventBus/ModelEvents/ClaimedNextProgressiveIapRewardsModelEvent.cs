using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when a step of the progressive offer was claimed.</summary>
public sealed partial class ClaimedNextProgressiveIapRewardsModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.ClaimedNextProgressiveIapRewards;

    public static void Raise(Player player) =>
        player.RaiseEvent(new ModelEvent { ClaimedNextProgressiveIapRewards = new() });
}
