namespace Studio.Game;

/// <summary>The card of today's challenge on the home screen, with the player's streak.</summary>
public sealed class DailyChallengeCarouselView : CarouselScrollerItem
{
    /// <summary>"none", "streak", or "broken" if a day was missed.</summary>
    public StateSwitch MainStateSwitch = null!;

    public List<TextLabel> StreakLabels = [];

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        int streak = GameState.Player.DailyChallengeState?.Streak ?? 0;
        StreakLabels.SafeSetText(StringUtils.FormatDays(streak));
        MainStateSwitch.State = DailyChallengeManager.IsStreakBroken ? "broken" : streak > 0 ? "streak" : "none";
    }

    private async Task OnPlayClicked()
    {
        await ServiceLocator.DailyChallengeManager.PlayDailyChallenge("lobby");
        OnRefreshNeeded?.Invoke();
    }
}
