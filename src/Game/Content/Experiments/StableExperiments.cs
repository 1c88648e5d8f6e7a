/*
 * Holds a fixed table of finished experiments, each with its final variant and the earliest
 * install date it applies to. ExperimentManager.GetVariant asks HasExperiment first, and calls
 * GetExperimentVariant only if the answer is true; otherwise it uses the configured variant. Both
 * methods get the date from InstallDate, so they depend on GameState.Player being set.
 */
using System.Collections.Frozen;

namespace Studio.Game;

/// <summary>Finished experiments. Their final variant applies to all players who installed the game on or after a certain date.</summary>
public static class StableExperiments
{
    private static readonly Logger _log = Logger.For(typeof(StableExperiments));

    /// <summary>
    /// A default live date is the smallest possible DateTime, so the variant applies to every
    /// player with an install date. With a real date the limit is inclusive: a player who installed
    /// at exactly that moment gets the variant, and one who installed a second earlier doesn't.
    /// </summary>
    private static readonly FrozenDictionary<string, (int Variant, DateTime LiveDate)> _knownExperiments =
        new (string Name, int Variant, DateTime LiveDate)[]
        {
            (ExperimentNames.TestExperiment, 1, new DateTime(2020, 11, 15, 0, 0, 0, DateTimeKind.Utc)),
            (ExperimentNames.ConsentManagementPlatform, 1, default),
            (ExperimentNames.OptimizeVideoAdsCPM, 1, default),
            (ExperimentNames.ApsRequestBanner, 1, default),
            (ExperimentNames.AdUnlock, 2, default),
            (ExperimentNames.KeepStreak, 1, default),
            (ExperimentNames.KeepStreakRv, 1, default),
            (ExperimentNames.FeatureCosmetics, 1, default),
            (ExperimentNames.WaitingRv, 1, default),
            (ExperimentNames.FeatureAchievements, 1, default),
            (ExperimentNames.FeatureSuggestedMatches, 1, default),
            (ExperimentNames.FeatureDailyGoals, 1, default),
            (ExperimentNames.RollButton, 2, default),
            (ExperimentNames.Carousel, 1, default),
            (ExperimentNames.CreateAccountInSettings, 1, default),
            (ExperimentNames.HighCpmRewardedVideos, 1, default),
            (ExperimentNames.HighCPMRouletteRV, 1, default),
            (ExperimentNames.RouletteMatchPrompt, 2, default),
            (ExperimentNames.RouletteDefaultRv, 1, default),
            (ExperimentNames.CosmeticMetaV2, 1, default),
            (ExperimentNames.IdfaBackgroundPrompt, 1, default),
            (ExperimentNames.FeatureDuelJourney, 1, default),
            (ExperimentNames.HighCpmDeluxe, 1, default),
            (ExperimentNames.DuelJourneyAdoption, 1, default),
            (ExperimentNames.CosmeticsCounterFix, 1, default),
        }.ToFrozenDictionary(e => e.Name, e => (e.Variant, e.LiveDate));

    /// <summary>Returns whether the final variant of an experiment applies to the current player.</summary>
    public static bool HasExperiment(string experimentName) =>
        _knownExperiments.TryGetValue(experimentName, out var experiment)
        && InstallDate("Asked for a stable experiment") is { } installed
        && experiment.LiveDate <= installed;

    /// <summary>
    /// Returns 0 if the experiment is unknown, the install date is missing, or the player installed
    /// too early. Since 0 could also be read as a variant, call HasExperiment first to tell whether
    /// the result applies.
    /// </summary>
    public static int GetExperimentVariant(string experimentName)
    {
        if (!_knownExperiments.TryGetValue(experimentName, out var experiment))
        {
            _log.Error("Asked for an stable experiment variant, but wasn't set");
            return 0;
        }

        return InstallDate("Asked for a stable experiment variant") is { } installed && experiment.LiveDate <= installed ? experiment.Variant : 0;
    }

    /// <summary>
    /// Without a player or an install date this logs an error and returns null, which both callers
    /// treat as not applicable. The stored date must be complete, because ToDateTime throws if its
    /// year, month or day is 0.
    /// </summary>
    private static DateTime? InstallDate(string asked)
    {
        if (GameState.Player is not { } player)
        {
            _log.Error(asked + " before player was set");
            return null;
        }

        if (player.InstallDate is not { } installed)
        {
            _log.Error(asked + " but player had no install date");
            return null;
        }

        return installed.ToDateTime();
    }
}
