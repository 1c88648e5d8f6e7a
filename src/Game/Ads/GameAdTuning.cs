namespace Studio.Game;

/// <summary>Measures how much a player has played, for the pacing of adverts and prompts.</summary>
public static class GameAdTuning
{
    public static bool Enabled => true;

    /// <summary>Returns the total number of levels completed.</summary>
    public static int GetSteps(Player player) => player.PlayerHistory?.TotalLevelsCompleted ?? 0;

    public static AdTuningEngagement GetEngagementLevel(Player player) =>
        player.DailyLevelsCompleted > ServiceLocator.Ads.GetEngagementThreshold(2, 10) ? AdTuningEngagement.High
        : player.DailyLevelsCompleted > ServiceLocator.Ads.GetEngagementThreshold(1, 3) ? AdTuningEngagement.Medium
        : AdTuningEngagement.Low;

    public static AdTuningProgression GetProgressionLevel(Player player) =>
        GetSteps(player) > ServiceLocator.Ads.GetProgressionThreshold(2, 10) ? AdTuningProgression.High
        : GetSteps(player) > ServiceLocator.Ads.GetProgressionThreshold(1, 5) ? AdTuningProgression.Medium
        : AdTuningProgression.Low;
}
