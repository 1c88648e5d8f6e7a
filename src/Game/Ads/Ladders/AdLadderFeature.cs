namespace Studio.Game;

/// <summary>Where the ladders of videos join the game.</summary>
public sealed class AdLadderFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureW2ELadder];

    public override void ScheduleLocalNotifications() => ServiceLocator.AdLadders.ScheduleLocalNotifs(GameState.Player);
}
