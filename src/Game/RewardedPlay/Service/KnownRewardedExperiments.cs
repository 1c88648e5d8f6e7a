namespace Studio.Game;

/// <summary>The experiments that the service of rewarded play decides itself.</summary>
public static class KnownRewardedExperiments
{
    /// <summary>Other than 0: what a player brings in decides what the service pays, and there are no offers.</summary>
    public const string LTVPayouts = "ltv_based_payouts";

    /// <summary>1: turns fill bars, which take the place of the offers.</summary>
    public const string ProgressiveLtv = "progressive_ltv";

    public static List<string> GetAllExperimentNames() => [LTVPayouts, ProgressiveLtv];
}
