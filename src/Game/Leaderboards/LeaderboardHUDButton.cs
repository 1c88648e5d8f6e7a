namespace Studio.Game;

/// <summary>The button that opens the leaderboard.</summary>
public sealed class LeaderboardHUDButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureLeaderboard;

    /// <summary>The daily and weekly leaderboards replace this button once they are unlocked. Their dialog links to this leaderboard.</summary>
    public override bool CanShow() => base.CanShow() && !DailyLeaderboardManager.IsFeatureUnlocked;

    public override Task OnClicked() => LeaderboardDialog.Display(GameLeaderboardManager.Leaderboard_ProgressionScore);
}
