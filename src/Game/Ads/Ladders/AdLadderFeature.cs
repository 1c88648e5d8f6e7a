namespace Studio.Game;

/// <summary>Registers the video ladders as a feature of the game.</summary>
public sealed class AdLadderFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureW2ELadder];

    public override void ScheduleLocalNotifications() => ServiceLocator.AdLadders.ScheduleLocalNotifs(GameState.Player);
}
