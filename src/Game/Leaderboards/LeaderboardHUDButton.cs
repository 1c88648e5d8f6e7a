namespace Studio.Game;

/// <summary>The way to the players who have come furthest.</summary>
public sealed class LeaderboardHUDButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureLeaderboard;

    /// <summary>The boards of the day take its place once they are open, and lead there.</summary>
    public override bool CanShow() => base.CanShow() && !DailyLeaderboardManager.IsFeatureUnlocked;

    public override Task OnClicked() => LeaderboardDialog.Display(GameLeaderboardManager.Leaderboard_ProgressionScore);
}
