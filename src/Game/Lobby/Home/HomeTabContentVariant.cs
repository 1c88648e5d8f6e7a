namespace Studio.Game;

/// <summary>Home with the goals of the day and the journey of duels above the matches, for players with the switch main_lobby_redesign.</summary>
public sealed class HomeTabContentVariant : HomeTabContent
{
    /// <summary>Where the matches begin without any panel above them.</summary>
    private const float Top = 206;

    private const float Gap = 18;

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
        MakeRoomForPanels();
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

    /// <summary>Who has no goals today, or no boss to beat, has the room for something else.</summary>
    private void MakeRoomForPanels()
    {
        bool hasGoals = !Feature.IsUnlocked(KnownETs.FeatureAchievements) || Array.Exists(AchievementUIDailyContainer.GetGoals(), goal => goal is not null);
        bool hasJourney = !Feature.IsUnlocked(KnownETs.FeatureDuelJourney) || ServiceLocator.DuelJourney.Journey is not null;
        AchievementsStateSwitch.SafeSetActive(hasGoals);
        DuelJourneyStateSwitch.SafeSetActive(hasJourney);
        float top = Top + (hasGoals ? AchievementsStateSwitch.Transform.Height + Gap : 0) + (hasJourney ? DuelJourneyStateSwitch.Transform.Height + Gap : 0);
        Middle.OffsetMax = Middle.OffsetMax with { Y = -top };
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

    private void ShowGoals() => DailyContainer.Setup(new(null, Claim, AchievementsUI.Follow));

    private async Task Claim(AchievementUI goal)
    {
        await goal.BeginClaim(LevelWidget.Level.Transform);
        await LevelUpDialog.DisplayIfDue();
        if (!IsDestroyed)
        {
            MakeRoomForPanels();
            ShowGoals();
        }
    }
}
