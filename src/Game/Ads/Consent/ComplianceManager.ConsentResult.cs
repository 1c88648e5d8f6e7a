namespace Studio.Game;

public sealed partial class ComplianceManager
{
    /// <summary>What has come of asking the player.</summary>
    public sealed record ConsentResult(bool CanShowAds, string DetailString);

    public enum CanRequestAdsState
    {
        False = 0,
        True = 1,

        /// <summary>Nobody has been asked yet.</summary>
        Uninitialized = 2,
    }
}
