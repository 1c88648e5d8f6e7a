namespace Studio.Game;

/// <summary>The home tab with the daily goals and the duel journey above the matches, for players with the switch main_lobby_redesign.</summary>
public sealed class HomeTabContentVariant : HomeTabContent
{
    /// <summary>The top of the match list if there are no panels above it.</summary>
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

    /// <summary>Hides the panels of players who have no goals today or no boss to beat, and gives their space to the matches.</summary>
    private void MakeRoomForPanels()
    {
        bool hasGoals = !Feature.IsUnlocked(KnownETs.FeatureAchievements) || Array.Exists(AchievementUIDailyContainer.GetGoals(), goal => goal is not null);
        bool hasJourney = !Feature.IsUnlocked(KnownETs.FeatureDuelJourney) || ServiceLocator.DuelJourney.Journey is not null;
        AchievementsStateSwitch.SafeSetActive(hasGoals);
        DuelJourneyStateSwitch.SafeSetActive(hasJourney);
        float top = Top + (hasGoals ? AchievementsStateSwitch.Transform.Height + Gap : 0) + (hasJourney ? DuelJourneyStateSwitch.Transform.Height + Gap : 0);
        Middle.OffsetMax = Middle.OffsetMax with { Y = -top };
    }

    /// <summary>
    /// Shows whether a panel's feature is unlocked. If not, the panel says how many matches are left. Returns true if it is unlocked.
    /// </summary>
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
