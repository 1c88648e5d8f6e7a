namespace Studio.Game;

/// <summary>Tells during a match that an achievement has been reached. It has no picture yet, so there is never anything to show.</summary>
public static class AchievementsNotificationDialog
{
    public static bool ShouldDisplay() => false;

    public static void Display() => Logger.For(typeof(AchievementsNotificationDialog)).Info("Achievements can't be shown yet");
}
