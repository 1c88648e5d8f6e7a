/*
 * Turns a requirement into the integer that it is compared with. GetCurrentRequirementsValue asks
 * RequirementManager first, then reads the player's state in a switch, and leaves the remaining
 * types to GetInstallRequirementsValue, which reads the device, locale, country and install
 * source. Feature and reward checks pass their own requirements to the requirement service, which
 * can lead back here, so _featuresInCheck records which features are being checked. Unknown types,
 * features and rewards log an error and count as 0.
 */
namespace Studio.Game;

public sealed partial class Player : IGetRequirementsValue
{
    /// <summary>
    /// Passed to GetAverageCPM together with the requirement's subject.
    /// </summary>
    private const int CpmRequirementSamples = 5;
    /// <summary>
    /// Stands in when the device reports less than 1 MB, so that unknown memory isn't compared as
    /// 0.
    /// </summary>
    private const int UnknownMemoryMegabytes = 2048;

    /// <summary>
    /// Ids of the features whose check is still running further up the call stack. Empty between
    /// top-level checks.
    /// </summary>
    private readonly HashSet<int> _featuresInCheck = [];

    /// <summary>Returns the value that a requirement is compared with. Conditions return 1 if true, otherwise 0. Missing values return 0.</summary>
    public int GetCurrentRequirementsValue(Requirement requirement, DateTime currentTime)
    {
        // Types that are answered here never reach the switch below, so a case for one of them
        // there would have no effect.
        if (RequirementManager.GenericGetCurrentRequirementsValue(requirement, currentTime, this, out int value))
        {
            return value;
        }

        string subject = requirement.CheckSubject;
        int id = requirement.CheckSubjectId;
        // Some cases differ from the plain 0 or 1. A flag that was never set gives -1, which tells
        // it apart from a flag set to 0. Days since install are full 24-hour periods, so 47 hours
        // give 1. An XP level id below 1 selects the player level, and 1 is added because level
        // indexes start at 0. Experiment variants are read from the field, so a check before the
        // setup gives 0 without logging an error. Casts to int drop the fraction, so an average
        // CPM of 3.9 counts as 3.
        return requirement.RequirementType switch
        {
            RequirementType.ResourceRequirement => GetResourceValue(id, currentTime, includeExpiring: true),
            RequirementType.CounterRequirement => GetCounterValue(subject),
            RequirementType.WordLevelCompletedRequirement => AsInt(IsLevelCompleted(id)),
            RequirementType.WordStageCompletedRequirement => AsInt(IsStageCompleted(id)),
            RequirementType.TotalLevelsCompletedRequirement => PlayerHistory?.TotalLevelsCompleted ?? 0,
            RequirementType.PremiumAccountRequirement => AsInt(GratisAccount || IsSubscriptionActive),
            RequirementType.FeatureUnlockedRequirement => AsInt(IsFeatureUnlocked(id, currentTime)),
            RequirementType.PlayerHistoryRequirement => GetHistoryValue(subject),
            RequirementType.DailyBonusUnlockedAndReadyRequirement => AsInt(DailyBonusManager.HasClaimableReward(id, currentTime)),
            RequirementType.UxScriptCompleteRequirement => AsInt(IsUXScriptComplete(id)),
            RequirementType.SingleTimeRewardAvailableRequirement => AsInt(IsSingleTimeRewardAvailable(id, currentTime)),
            RequirementType.FlagRequirement => GetFlag(subject, -1),
            RequirementType.ExperimentVariantRequirement => _experimentManager?.GetVariant(subject) ?? 0,
            RequirementType.UnixTimestampRequirement => (int)currentTime.ToUnixTime(),
            RequirementType.LifetimeSpendRequirement => GetTotalLifetimeSpendCents(),
            RequirementType.DaysSinceInstallRequirement => InstallDate is null ? 0 : (currentTime - InstallDate.ToDateTime()).Days,
            RequirementType.InstallDateRequirement => (int)(InstallDate?.Seconds ?? 0),
            RequirementType.LeagueTierRequirement =>
                AsInt(ServiceLocator.Social.Leagues is { IsEnabled: true } leagues && leagues.CurrentLeague == subject),
            RequirementType.XpLevelRequirement =>
                ServiceLocator.LevelManager.GetLevelIndex(this, currentTime, id < 1 ? LevelManager.PlayerLevelConfig : id) + 1,
            RequirementType.SessionSecondsRequirement => unchecked((int)SessionSeconds),
            RequirementType.AverageAdCpmRequirement => (int)GetAverageCPM(subject, CpmRequirementSamples),
            RequirementType.RewardedUserRequirement => AsInt(GameState.RewardedUser is not null),
            RequirementType.RewardedExperimentVariantRequirement => GameState.RewardedUser?.GetExperimentVariant(subject, 0) ?? 0,
            RequirementType.GamesCompletedRequirement => PlayerStats?.GamesPlayed ?? 0,
            RequirementType.SecondsPlayedRequirement => PlayerStats?.SecondsPlayed ?? 0,
            RequirementType.TotalTurnsRequirement => TurnsCompleted,
            RequirementType.OwnsTileRequirement => AsInt(CosmeticsState?.TileStates.ContainsKey(id) == true),
            RequirementType.GamesStartedRequirement => PlayerStats?.GamesStarted ?? 0,
            RequirementType.MaxTilesRequirement => AsInt(HasAllTilesAtTopLevel(currentTime)),
            RequirementType.AlbumEventActiveRequirement => AsInt(ServiceLocator.AlbumEventManager.ShouldShowAlbumFeature()),
            RequirementType.MegaRewardAvailableRequirement =>
                AsInt(ServiceLocator.MegaRewards.IsAvailable(subject, ignoreCooldown: false)),
            RequirementType.AverageDailyTurnsCompletedRequirement => GetAverageDailyTurns(),
            RequirementType.EngagementModValueRequirement => GetStoredEngagementModValue(id, subject),
            RequirementType.ForcedIttRejectStreakRequirement => GetForcedPresentation(id)?.RejectStreak ?? 0,
            RequirementType.SessionCountRequirement => PlayerHistory?.SessionCount ?? 0,
            RequirementType.IttSessionSecondsRequirement => GetForcedPresentation(id)?.SessionSeconds ?? 0,
            RequirementType.AppOpenSecondsRequirement => (int)GameApp.Current.Clock.RealTime,
            RequirementType.WorldsToBuildRequirement => Tuning.DecorationWorldSequence.Count(world => !CompletedDecorationWorlds.Contains(world.TaskWorldEtid)),
            _ => GetInstallRequirementsValue(requirement),
        };
    }

    /// <summary>Returns values that depend on the device or the installation instead of the player's progress.</summary>
    private int GetInstallRequirementsValue(Requirement requirement)
    {
        string subject = requirement.CheckSubject;
        var adjust = ServiceLocator.Adjust;
        var device = GameApp.Current.Device;
        // Last stop for types that neither RequirementManager nor the player switch handles, so a
        // new type that has no case anywhere ends in the default branch and counts as 0.
        switch (requirement.RequirementType)
        {
            case RequirementType.PlatformRequirement:
                return AsInt(CurrentEnvironment?.Platform == subject);
            case RequirementType.LocaleRequirement:
                // The subject may list several locales, since it only has to contain the current
                // one: "de-DE,en-US" matches "en-US". Case matters here.
                return AsInt(subject.Contains(ServiceLocator.Preferences.Locale));
            case RequirementType.EnglishRequirement:
                return AsInt(ServiceLocator.Preferences.Locale == "en-US");
            case RequirementType.InstallNetworkRequirement:
                // Compares the whole name and ignores case. An unknown network doesn't match,
                // whatever the subject is.
                return AsInt(adjust.InstallNetwork is { Length: > 0 } network && Upper(network) == Upper(subject));
            case RequirementType.InstallCampaignRequirement:
                // The subject is only a prefix, so "summer" matches a campaign named "Summer_A".
                return AsInt(adjust.InstallCampaign is { Length: > 0 } campaign && StartsWith(campaign, subject));
            case RequirementType.IncentivizedNetworkRequirement:
                return AsInt(adjust.IsIncentivized);
            case RequirementType.GreatplayNetworkRequirement:
                return AsInt(adjust.IsGreatPlayIncentivized);
            case RequirementType.Cpirequirement:
                // Returns an amount, not a condition, so it isn't limited to 0 and 1.
                return adjust.GetCPIPennies();
            case RequirementType.CountryCodeRequirement:
                // The length check is needed because each string contains the empty string, so an
                // empty country code would match any subject.
                return AsInt(GameState.GeoIp is { CountryIso: { Length: > 0 } country } && subject.Contains(country));
            case RequirementType.DeviceModelRequirement:
                // The model must match one of the subjects in full, apart from case.
                return AsInt(Subjects(requirement).Any(s => Upper(s) == Upper(device.Model)));
            case RequirementType.OsnameRequirement:
                // A prefix is enough here, so a subject can name a system without its version:
                // "ios" matches "iOS 17".
                return AsInt(Subjects(requirement).Any(s => StartsWith(device.OperatingSystem, s)));
            case RequirementType.RamRequirement:
                return device.SystemMemoryMegabytes < 1 ? UnknownMemoryMegabytes : device.SystemMemoryMegabytes;
            default:
                _log.Error($"Unknown requirement type {requirement.RequirementType}");
                return 0;
        }
    }

    private static int AsInt(bool holds) => holds ? 1 : 0;

    private static string Upper(string text) => text.ToUpperInvariant();

    /// <summary>
    /// Both texts are converted with invariant rules and compared ordinally, so the result ignores
    /// case and doesn't depend on the device's language.
    /// </summary>
    private static bool StartsWith(string text, string start) => Upper(text).StartsWith(Upper(start), StringComparison.Ordinal);

    /// <summary>
    /// The list takes precedence. The single subject is only used if the list is empty.
    /// </summary>
    private static IEnumerable<string> Subjects(Requirement requirement) =>
        requirement.CheckSubjects.Count > 0 ? requirement.CheckSubjects : [requirement.CheckSubject];

    private bool IsFeatureUnlocked(int etid, DateTime currentTime)
    {
        if (GetEntityTemplateById(etid)?.Components?.Feature is not { } feature)
        {
            _log.Error($"Couldn't find feature by id {etid}");
            return false;
        }

        // Add returns false if the id is already in the set, which means that this check has led
        // back to itself. If feature 7 requires 8 and 8 requires 7, the second check of 7 ends
        // here as locked instead of recursing forever. This stays outside the try block, so the
        // inner call doesn't remove the entry of the outer one.
        if (!_featuresInCheck.Add(etid))
        {
            _log.Error($"Feature {etid} requires itself to be unlocked");
            return false;
        }

        try
        {
            return ServiceLocator.Requirements.CheckVisibleAndUnlocked(feature, this, currentTime);
        }
        finally
        {
            // Also runs if the check throws. A leftover id would make the feature look locked in
            // later checks.
            _featuresInCheck.Remove(etid);
        }
    }

    /// <summary>
    /// Uses the template's id for the claim counter too, so the result turns false once
    /// MarkSingleRewardClaimed has run for the same id.
    /// </summary>
    private bool IsSingleTimeRewardAvailable(int etid, DateTime currentTime)
    {
        if (GetEntityTemplateById(etid) is not { } et)
        {
            _log.Error($"Couldn't find entity template by to grant for single time reward {etid}");
            return false;
        }

        if (et.Components?.SingleTimeGrant is not { } reward)
        {
            _log.Error($"Entity template didn't have a single time grant component {etid}");
            return false;
        }

        // The claim is checked first, so requirements aren't evaluated for a reward that the
        // player already has.
        return !HasClaimedSingleTimeReward(etid)
            && ServiceLocator.Requirements.CheckVisibleAndUnlocked(reward.ClaimRequirements, this, currentTime);
    }

    /// <summary>Returns true if all owned tiles have the highest level. Ignores exclusive and currently hidden tiles.</summary>
    private bool HasAllTilesAtTopLevel(DateTime currentTime) =>
        CosmeticsState is not null
        && GetEntityTemplatesByTag(EntityTag.TileStyle, includeAbstract: false).TrueForAll(et =>
            et.Components.TileStyle is not { IsExclusiveTile: false } tile
            || !ServiceLocator.Requirements.CheckRequirements(tile.VisibleRequirements, this, currentTime)
            || !CosmeticsState.TileStates.TryGetValue(et.EntityTemplateId, out var state)
            || state.Level >= tile.UpgradeLevels.Count + 1);

    /// <summary>
    /// Only reads factors that are already stored. Unlike TryGetEngagementModValue, it neither
    /// calculates one nor enqueues a command, so checking a requirement doesn't change the record.
    /// With an id below 1 the name is the key, otherwise the template's name is. Rounding goes to
    /// the nearest integer and halves go to the even one: 0.4 gives 0, 1.5 and 2.5 both give 2.
    /// </summary>
    private int GetStoredEngagementModValue(int etid, string name) =>
        EngagementModValues.TryGetValue(etid < 1 ? name : EntityTemplateManager.GetEntityTemplateName(etid), out float value)
            ? (int)MathF.Round(value)
            : 0;

    /// <summary>
    /// Null means that nothing is recorded for this id, which the requirement cases turn into 0.
    /// </summary>
    private ForcedPresentationState? GetForcedPresentation(int etid) =>
        ForcedPresentations.TryGetValue(etid, out var state) ? state : null;
}
