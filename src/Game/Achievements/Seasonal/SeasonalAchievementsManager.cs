namespace Studio.Game;

/// <summary>The seasons: each is an achievement that the player has some days for. One comes after the other.</summary>
public sealed partial class SeasonalAchievementsManager : IUpdateable
{
    private const long NoEvent = -1;

    private static readonly string[] _chests = ["wood", "silver", "gold"];

    public float UpdateFrequencySeconds => 1;

    private static Player Player => GameState.Player;

    private static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureSeasonalAchievements);

    /// <summary>The season that the player takes part in, or did last.</summary>
    private static SeasonalAchievement? Last =>
        Player.SeasonalAchievementState?.ActiveState is { } active && ET.Get(active.Etid) is { Components.SeasonalAchievement: not null } template
            ? new(Player, template, active.StartDateYear)
            : null;

    /// <summary>All seasons around this day, also those that began last year.</summary>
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

    /// <summary>Lets the player take part in the season that is on. What was reached in the one before is paid first.</summary>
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

    /// <summary>The season that is on for the player; null in the time between two, and once all of it is reached and paid.</summary>
    public SeasonalAchievement? GetActiveSeasonalAchievement() =>
        Last is { IsOnLeaderboard: false } last && last.IsOn(GameTime.Now) && !last.Progress.IsComplete && IsUnlocked ? last : null;

    /// <summary>The player's last season, when it is over.</summary>
    public SeasonalAchievement? GetEndedSeasonalAchievement() => Last is { IsOnLeaderboard: false } last && last.IsOver(GameTime.Now) && IsUnlocked ? last : null;

    /// <summary>Opens the chest that the player has reached, also when the season has ended since.</summary>
    /// <returns>False when there was none.</returns>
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

    /// <summary>Whether the player is shown gems in place of chests.</summary>
    internal static bool ShowsGems => Player.GetExperimentVariant(ExperimentNames.SeasonalAchievements, 0) == 3;
}
