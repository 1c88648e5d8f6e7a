namespace Studio.Game;

/// <summary>To whom, and for what, the player has agreed. Numbers begin with 1.</summary>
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
    public int ConsentCount => VendorConsentIDs.Count + PurposeConsentIDs.Count + PublisherConsentIDs.Count + PublisherCustomPurposesConsentIDs.Count;

    public int LegitimateInterestCount => VendorLegitimateInterestIDs.Count + PurposeLegitimateInterestIDs.Count
        + PublisherLegitimateInterestIDs.Count + PublisherCustomPurposesLegitimateInterestIDs.Count;
}
