namespace Studio.Game;

/// <summary>The button for the daily and weekly leaderboards, with the player's place of today. A click hands out pending prizes first.</summary>
public sealed class DailyLeaderboardHudView : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureDailyLeaderboards;

    protected override int BadgeCount => ServiceLocator.DailyLeaderboardManager.Prizes.Count;

    public override void Render()
    {
        base.Render();
        GetComponent<FeatureButton>()!.ShowPlace(FindPlace());
    }

    public override async Task OnClicked()
    {
        await ServiceLocator.DailyLeaderboardManager.Prizes.HandOut(static () => LobbyScreenView.HasAttention);
        await DailyLeaderboardDialog.Display("hud_pill");
    }

    /// <summary>Returns the player's place, from 1, or 0 if they haven't played today.</summary>
    private static int FindPlace() => DailyLeaderboardManager.GetActive(isWeekly: false) is { } board ? ServiceLocator.DailyLeaderboardManager.FindRank(board) + 1 : 0;
}
