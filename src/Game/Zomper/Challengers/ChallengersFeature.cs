namespace Studio.Game;

/// <summary>Bots that challenge the player or answer the player's turns.</summary>
public sealed class ChallengersFeature : GameFeature
{
    public override void ScheduleLocalNotifications() => ServiceLocator.Matches.ScheduleBotMatchNotifications(GameApp.Current.Clock.UtcNow);
}
