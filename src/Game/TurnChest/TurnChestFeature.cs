namespace Studio.Game;

/// <summary>The chests that fill with each turn.</summary>
public sealed class TurnChestFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureTurnsProgressChest];

    public override void ScheduleLocalNotifications() => TurnProgressChestManager.ScheduleLocalNotifications(GameState.Player, GameTime.NowLocal);
}
