namespace Studio.Game;

/// <summary>Seasonal achievements, which are only available for some days. Only one is active at a time.</summary>
public sealed partial class SeasonalAchievementsManager : IUpdateable
{
    private const long NoEvent = -1;

    private static readonly string[] _chests = ["wood", "silver", "gold"];

    public float UpdateFrequencySeconds => 1;

    private static Player Player => GameState.Player;

    private static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureSeasonalAchievements);

    /// <summary>The season that the player is taking part in, or the last one.</summary>
    private static SeasonalAchievement? Last =>
        Player.SeasonalAchievementState?.ActiveState is { } active && ET.Get(active.Etid) is { Components.SeasonalAchievement: not null } template
            ? new(Player, template, active.StartDateYear)
            : null;

    /// <summary>The seasons of this year, the last year and the next one.</summary>
    private static IEnumerable<SeasonalAchievement> Seasons =>
        from template in Player.GetEntityTemplatesByTag(EntityTag.SeasonalAchievement, includeAbstract: false)
        let season = template.Components.SeasonalAchievement
        from year in season.RepeatYearly ? Enumerable.Range(GameTime.Now.Year - 1, 3) : [season.StartDate.Year]
        select new SeasonalAchievement(Player, template, year);

    public void Init()
    {
        UpdateManager.Instance.Register(this);
        Update();
    }

    public void Update() => CheckAndStartSeasonalAchievement().WrapErrors();

    /// <summary>Starts the current season for the player. Unclaimed rewards of the previous season are granted first.</summary>
    public async Task CheckAndStartSeasonalAchievement()
    {
        var now = GameTime.Now;
        if (!IsUnlocked || Last?.IsOn(now) == true)
        {
            return;
        }

        foreach (var next in Seasons.Where(season => season.CanBegin(now)))
        {
            if ((next.IsOnLeaderboard ? next.FindEvent()?.UniqueId : NoEvent) is { } eventId)
            {
                PlayerCommand[] reached = Last is { IsOnLeaderboard: false } last ? [.. AchievementsManager.FindReached(last.EntityTemplate)] : [];
                await AchievementsManager.PayAndChange(
                    reached, ActivateSeasonalAchievementCommand.Create(next.EntityTemplate.EntityTemplateId, eventId, next.Year));
                return;
            }
        }
    }

    /// <summary>Returns the player's current season, or null if there is none or all of its rewards are claimed.</summary>
    public SeasonalAchievement? GetActiveSeasonalAchievement() =>
        Last is { IsOnLeaderboard: false } last && last.IsOn(GameTime.Now) && !last.Progress.IsComplete && IsUnlocked ? last : null;

    /// <summary>Returns the player's last season if it has ended, or null.</summary>
    public SeasonalAchievement? GetEndedSeasonalAchievement() => Last is { IsOnLeaderboard: false } last && last.IsOver(GameTime.Now) && IsUnlocked ? last : null;

    /// <summary>Opens the next chest that the player has reached, even if the season has ended.</summary>
    /// <returns>False if there was none.</returns>
    public async Task<bool> Claim(SeasonalAchievement season)
    {
        int tier = season.Progress.TierIndex;
        if (await ServiceLocator.Achievements.ClaimAchievementTierRewards(season.EntityTemplate) is not { } given)
        {
            return false;
        }

        await (ShowsGems ? IAPCelebrationDialog.Display(given, isSystemDialog: false) : ChestOverlayDialog.Display(_chests[tier], given, systemDialog: false));
        await LevelUpDialog.DisplayIfDue();

        return true;
    }

    /// <summary>True if the player sees gems instead of chests.</summary>
    internal static bool ShowsGems => Player.GetExperimentVariant(ExperimentNames.SeasonalAchievements, 0) == 3;
}
