/*
 * Holds the ids read by IABUtils.GetTransparencyAndConsentData and adds up their number,
 * separately for consents and legitimate interests.
 */
namespace Studio.Game;

/// <summary>The vendors and purposes that the player has agreed to. Ids start at 1.</summary>
public sealed record TransparencyAndConsentData(
    List<int> VendorConsentIDs,
    List<int> VendorLegitimateInterestIDs,
    List<int> PurposeConsentIDs,
    List<int> PurposeLegitimateInterestIDs,
    List<int> PublisherConsentIDs,
    List<int> PublisherLegitimateInterestIDs,
    List<int> PublisherCustomPurposesConsentIDs,
    List<int> PublisherCustomPurposesLegitimateInterestIDs)
{
    /// <summary>
    /// Counts entries, not distinct ids: vendor 2 and purpose 2 are two consents. 3 vendors, 2
    /// purposes and 1 custom purpose give 6.
    /// </summary>
    public int ConsentCount => VendorConsentIDs.Count + PurposeConsentIDs.Count + PublisherConsentIDs.Count + PublisherCustomPurposesConsentIDs.Count;

    public int LegitimateInterestCount => VendorLegitimateInterestIDs.Count + PurposeLegitimateInterestIDs.Count
        + PublisherLegitimateInterestIDs.Count + PublisherCustomPurposesLegitimateInterestIDs.Count;
}
