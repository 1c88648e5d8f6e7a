namespace Studio.Game;

/// <summary>Resources that grow back.</summary>
public sealed class RegenerationFeature : GameFeature
{
    public override void ScheduleLocalNotifications() => ServiceLocator.RegeneratingResourceManager.ScheduleLocalNotifications();
}
