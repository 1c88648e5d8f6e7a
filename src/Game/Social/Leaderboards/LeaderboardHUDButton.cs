namespace Studio.Game;

/// <summary>The way to the players who have come furthest.</summary>
public sealed class LeaderboardHUDButton : FeatureBarButton
{
    protected override int FeatureEtid => KnownETs.FeatureLeaderboard;

    public override Task OnClicked() => LeaderboardDialog.Display(GameLeaderboardManager.Leaderboard_ProgressionScore);
}
