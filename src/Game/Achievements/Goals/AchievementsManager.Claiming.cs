namespace Studio.Game;

// Claiming the rewards of achievements.
public sealed partial class AchievementsManager
{
    private readonly HashSet<int> _claiming = [];

    public bool IsAchievementTierClaimable(EntityTemplate achievementEt) => IsEnabled && Of(achievementEt).IsClaimable;

    public bool IsAchievementComplete(EntityTemplate achievementEt) => IsEnabled && Of(achievementEt).IsComplete;

    public int GetNumClaimableAchievements() => GetAllActiveAchievements().Count(IsAchievementTierClaimable);

    /// <summary>Claims the next tier that the player has reached. A second tap is ignored while the first is still being handled.</summary>
    /// <returns>The rewards, or null if there was nothing to claim.</returns>
    public async Task<List<Grant>?> ClaimAchievementTierRewards(EntityTemplate achievementEt)
    {
        int etid = achievementEt.EntityTemplateId;
        if (!IsAchievementTierClaimable(achievementEt) || !_claiming.Add(etid))
        {
            return null;
        }

        try
        {
            int tier = Of(achievementEt).TierIndex;
            var result = await ClaimAchievementTierRewardsCommand.Create(etid).Enqueue();
            if (!result.Successful || result.Given.Count == 0)
            {
                return null;
            }

            LogClaimStats(achievementEt, tier, result.Given, isAutomatic: false);
            return [.. result.Given];
        }
        finally
        {
            _claiming.Remove(etid);
        }
    }

    /// <summary>Returns the achievements with a reached tier that the player hasn't been notified of.</summary>
    public List<EntityTemplate> GetAchievementNotifications() => GetAllActiveAchievements().FindAll(template =>
        Of(template) is { IsClaimable: true } progress && (progress.State?.NotifTierIndex ?? -1) < progress.MaxClaimableTierIndex);

    public async Task AchievementNotificationSeen(EntityTemplate achievementEt)
    {
        await AchievementNotificationSeenCommand.Create(achievementEt.EntityTemplateId).Enqueue();
        Stats.Count(
            StatsAction.achievements_communication,
            (StatsProp.entity_template_name, ET.GetName(achievementEt)),
            (StatsProp.achievement_milestone, Of(achievementEt).MaxClaimableTierIndex));
    }

    /// <summary>Returns true if the content marks the achievement as new, and it became available less than the given number of days ago.</summary>
    public static bool IsAchievementNew(EntityTemplate achievementEt, int days) =>
        achievementEt.Components.Achievement.IsNew
        && (Of(achievementEt).State?.CreatedAt is not { } created || (GameTime.Now - created.ToDateTime()).Days < days);

    public static bool HasAchievementBeenSeen(EntityTemplate achievementEt) => Player.GetFlag(SeenFlag(achievementEt), 0) > 0;

    public static void SetAchievementSeen(EntityTemplate achievementEt)
    {
        if (!HasAchievementBeenSeen(achievementEt))
        {
            SetFlagCommand.Create(SeenFlag(achievementEt), 1).Enqueue().WrapErrors();
        }
    }

    public static void LogViewScreenStats(string source) => Stats.Count(StatsAction.achievements_view_screen, (StatsProp.source, source));

    private static void LogClaimStats(EntityTemplate achievementEt, int tier, IEnumerable<Grant> given, bool isAutomatic) => Stats.Count(
        StatsAction.achievements_claim,
        (StatsProp.source, isAutomatic ? "automatic" : "tap"),
        (StatsProp.entity_template_name, ET.GetName(achievementEt)),
        (StatsProp.achievement_milestone, tier),
        (StatsProp.xp_granted, given.Where(grant => grant.GrantSubjectId == KnownETs.Xp).Sum(grant => grant.GrantAmount)));
}
