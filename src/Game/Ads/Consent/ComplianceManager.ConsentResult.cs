namespace Studio.Game;

public sealed partial class ComplianceManager
{
    /// <summary>The result of asking the player for consent.</summary>
    public sealed record ConsentResult(bool CanShowAds, string DetailString);

    public enum CanRequestAdsState
    {
        False = 0,
        True = 1,

        /// <summary>The player hasn't been asked yet.</summary>
        Uninitialized = 2,
    }
}
