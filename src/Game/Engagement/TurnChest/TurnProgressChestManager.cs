namespace Studio.Game;

/// <summary>The chest that fills with each turn. The turn chest does not fill yet.</summary>
public sealed class TurnProgressChestManager
{
    private static readonly Logger _log = Logger.For<TurnProgressChestManager>();

    public TurnProgressChestManager() => _log.Info("The turn chest does not fill yet");

    /// <summary>Counts the days of the player's own calendar.</summary>
    public static int GetCurrentDailyIndex(DateTime localTime) => (localTime - new DateTime(2023, 4, 16)).Days;
}
