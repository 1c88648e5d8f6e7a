namespace Studio.Game;

/// <summary>Registers the turn chests as a feature of the game.</summary>
public sealed class TurnChestFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureTurnsProgressChest];

    public override void ScheduleLocalNotifications() => TurnProgressChestManager.ScheduleLocalNotifications(GameState.Player, GameTime.NowLocal);
}
