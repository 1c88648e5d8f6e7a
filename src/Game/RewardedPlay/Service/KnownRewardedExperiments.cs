namespace Studio.Game;

/// <summary>The experiments that are controlled by the service of rewarded play.</summary>
public static class KnownRewardedExperiments
{
    /// <summary>If not 0, players are paid by the revenue they generate, and there are no offers.</summary>
    public const string LTVPayouts = "ltv_based_payouts";

    /// <summary>If 1, turns fill progress bars, which replace the offers.</summary>
    public const string ProgressiveLtv = "progressive_ltv";

    public static List<string> GetAllExperimentNames() => [LTVPayouts, ProgressiveLtv];
}
