namespace Studio.Game;

/// <summary>How much a player has played, by which adverts and invitations are paced.</summary>
public static class GameAdTuning
{
    public static bool Enabled => true;

    /// <summary>What the player has done altogether, as adverts count it.</summary>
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
