namespace Studio.Game;

/// <summary>The way to the boards of the day and the week, with the player's place of today. Prizes that wait come first.</summary>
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

    /// <summary>Counted from 1; 0 for who has not played today.</summary>
    private static int FindPlace() => DailyLeaderboardManager.GetActive(isWeekly: false) is { } board ? ServiceLocator.DailyLeaderboardManager.FindRank(board) + 1 : 0;
}
