namespace Studio.Game;

/// <summary>Registers regenerating resources as a feature of the game.</summary>
public sealed class RegenerationFeature : GameFeature
{
    public override void ScheduleLocalNotifications() => ServiceLocator.RegeneratingResourceManager.ScheduleLocalNotifications();
}
