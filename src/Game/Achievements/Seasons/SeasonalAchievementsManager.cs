namespace Studio.Game;

/// <summary>The goals of a season. Seasonal achievements are not counted yet.</summary>
public sealed class SeasonalAchievementsManager
{
    private static readonly Logger _log = Logger.For<SeasonalAchievementsManager>();

    public void Init() => _log.Info("Seasonal achievements are not counted yet");
}
