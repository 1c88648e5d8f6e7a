namespace Studio.Game;

/// <summary>Home with the goals of the day and the journey of duels above the matches, for players with the switch main_lobby_redesign.</summary>
public sealed class HomeTabContentVariant : HomeTabContent
{
    private const float TopWithJourney = -590;
    private const float TopWithoutJourney = -396;

    /// <summary>"active" or "locked".</summary>
    public StateSwitch AchievementsStateSwitch = null!;
    public AchievementUIDailyContainer DailyContainer = null!;
    public TextLabel AchievementsLockedLabel = null!;

    /// <summary>"active" or "locked".</summary>
    public StateSwitch DuelJourneyStateSwitch = null!;
    public DuelJourneyCarouselView DuelJourneyEventItem = null!;
    public TextLabel DuelJourneyLockedLabel = null!;

    public override void Display()
    {
        bool hasJourney = !Feature.IsUnlocked(KnownETs.FeatureDuelJourney) || ServiceLocator.DuelJourney.Journey is not null;
        DuelJourneyStateSwitch.SafeSetActive(hasJourney);
        Middle.OffsetMax = Middle.OffsetMax with { Y = hasJourney ? TopWithJourney : TopWithoutJourney };
        base.Display();
        if (ShowOpen(AchievementsStateSwitch, AchievementsLockedLabel, KnownETs.FeatureAchievements))
        {
            ShowGoals();
        }

        if (ShowOpen(DuelJourneyStateSwitch, DuelJourneyLockedLabel, KnownETs.FeatureDuelJourney))
        {
            DuelJourneyEventItem.Setup(new CarouselScrollerItemData { Card = DuelJourneyFeature.Card });
        }
    }

    /// <summary>A panel whose feature is locked tells how many matches open it.</summary>
    private static bool ShowOpen(StateSwitch panel, TextLabel lockedLabel, int featureEtid)
    {
        bool isOpen = Feature.IsUnlocked(featureEtid);
        panel.State = isOpen ? "active" : "locked";
        int left = Math.Max(1, Feature.GetOpeningMatch(featureEtid) - (GameState.Player.PlayerStats?.GamesPlayed ?? 0));
        lockedLabel.Text = Loc.alize(left == 1 ? "play_to_unlock" : "play_to_unlock_plural", "amt", StringUtils.FormatNumber(left));
        return isOpen;
    }

    private void ShowGoals()
    {
        DailyContainer.SafeSetActive(Array.Exists(AchievementUIDailyContainer.GetGoals(), goal => goal is not null));
        DailyContainer.Setup(new(null, Claim, AchievementsUI.Follow));
    }

    private async Task Claim(AchievementUI goal)
    {
        await goal.BeginClaim(LevelWidget.Level.Transform);
        await LevelUpDialog.DisplayIfDue();
        if (!IsDestroyed)
        {
            ShowGoals();
        }
    }
}
