/*
 * Turns the stored consent into analytics properties and into a text for the debug menu. Both
 * outputs read the device preferences afresh through IABUtils, so they show what is stored at the
 * time of the call. GetStatProps runs after Ask has returned, in GetCMPConsent and
 * OnPrivacySettingsClicked, and its result goes to Stats.Count. TestDevices feeds the platform
 * update that GetCMPConsent makes before it shows the form.
 */
namespace Studio.Game;

// Analytics and debug tools for the player's consent.
public sealed partial class ComplianceManager
{
    /// <summary>
    /// Empty unless the environment switches test devices on, so otherwise the ids from the
    /// settings don't reach the platform's update.
    /// </summary>
    private static IReadOnlyList<string> TestDevices =>
        Environment.Current.ComplianceDebugGeographyTestDevicesEnabled ? GameApp.Current.Settings.ConsentTestDevices : [];

    /// <summary>Resets the consent, so that the player is asked again at the next start.</summary>
    public static void DebugResetCMP() => Platform.Reset();

    public static void DebugOverrideGDPRApplies(bool doesGdprApply)
    {
        // The flag is stored as 1 or 0. A key that isn't set reads as -1, so false here differs
        // from unknown.
        IABUtils.SetIABInt(IABUtils.IAB_KEY_GDPR_APPLIES, doesGdprApply ? 1 : 0);
        IABUtils.SetIABInt(IABUtils.IAB_KEY_CMP_SDK_ID, IABUtils.GOOGLE_CMP_SDK_ID);
    }

    public Task<bool> DebugShowCmpForExistingUser()
    {
        // The reset comes first because GetCMPConsent asks through ShowFormIfRequired, and a
        // stored answer could leave nothing to ask.
        DebugResetCMP();
        return GetCMPConsent();
    }

    /// <summary>Returns everything known about the player's consent, for the debug menu.</summary>
    public string DebugGetComplianceDialogString()
    {
        // The lists are parsed once for all the counts below. The numbers that go through Read
        // show -1 for a key that isn't set, while a missing country code leaves its place blank.
        var consent = IABUtils.GetTransparencyAndConsentData();
        string text = $"""
            CMP Enabled: {IsEnabled}
            CMP SDK ID:{Read(IABUtils.IAB_KEY_CMP_SDK_ID)} Ver: {Read(IABUtils.IAB_KEY_CMP_SDK_VERSION)} Policy Ver: {Read(IABUtils.IAB_KEY_POLICY_VERSION)}
            Consent Status: {GetConsentStatus()}
            Privacy Options Requirement Status: {GetPrivacyOptionsRequirementStatus()}
            Can Request Ads?: {CanRequestAdsImmediateString()}
            Meta Consent Status: {AdMediationManager.GetMetaAdditionalConsentStatus()}
            GDPR_APPLIES: {Read(IABUtils.IAB_KEY_GDPR_APPLIES)}
            PUBLISHER_COUNTRY_CODE: {IABUtils.GetIABString(IABUtils.IAB_KEY_PUBLISHER_COUNTRY_CODE)}
            PURPOSE_ONE_TREATMENT: {Read(IABUtils.IAB_KEY_PURPOSE_ONE_TREATMENT)}
            USE_NON_STANDARD_TEXTS: {Read(IABUtils.IAB_KEY_USE_NON_STANDARD_TEXTS)}
            vendor consents: {consent.VendorConsentIDs.Count} legit-ints: {consent.VendorLegitimateInterestIDs.Count}
            purpose consents: {consent.PurposeConsentIDs.Count} legit-ints: {consent.PurposeLegitimateInterestIDs.Count}
            publisher consents: {consent.PublisherConsentIDs.Count} legit-ints: {consent.PublisherLegitimateInterestIDs.Count}
            publisher custom consents: {consent.PublisherCustomPurposesConsentIDs.Count} legit-ints: {consent.PublisherCustomPurposesLegitimateInterestIDs.Count}

            """;
        // Adds the second block only if the additional consent string exists and can be parsed.
        // The blank line that ends the first text makes this block start on a line of its own.
        return IABUtils.GetAdditionalConsentData() is not { } more ? text : text + $"""
            ac version: {more.Version}
            ac user consented ids count: {more.UserConsentedIds.Length}
            ac disclosed ids count: {more.DisclosedIds.Length}

            """;

        static int Read(string key) => IABUtils.GetIABInt(key);
    }

    /// <summary>
    /// Besides building the properties of the event, this sends the two totals to analytics as user
    /// properties, so a call has an effect even if the result is dropped.
    /// </summary>
    private static Dictionary<StatsProp, object?> GetStatProps(ConsentResult result)
    {
        var consent = IABUtils.GetTransparencyAndConsentData();
        var more = IABUtils.GetAdditionalConsentData();
        // Adds the advertisers outside the framework: 12 consents in the lists and 3 additional
        // ids give 15. Disclosed ids aren't counted, because disclosure isn't agreement.
        int agreed = consent.ConsentCount + (more?.UserConsentedIds.Length ?? 0);
        ServiceLocator.Analytics.SetCMPUserProperties(agreed, consent.LegitimateInterestCount);
        var properties = new Dictionary<StatsProp, object?>
        {
            [StatsProp.can_show_ads] = result.CanShowAds,
            [StatsProp.details] = result.DetailString,
            [StatsProp.vendor_consent_count] = consent.VendorConsentIDs.Count,
            [StatsProp.vendor_legitimate_interest_count] = consent.VendorLegitimateInterestIDs.Count,
            [StatsProp.purpose_consent_count] = consent.PurposeConsentIDs.Count,
            [StatsProp.purpose_legitimate_interest_count] = consent.PurposeLegitimateInterestIDs.Count,
            [StatsProp.publisher_consent_count] = consent.PublisherConsentIDs.Count,
            [StatsProp.publisher_legitimate_interest_count] = consent.PublisherLegitimateInterestIDs.Count,
            [StatsProp.publisher_custom_purposes_consent_count] = consent.PublisherCustomPurposesConsentIDs.Count,
            [StatsProp.publisher_custom_purposes_legitimate_interest_count] = consent.PublisherCustomPurposesLegitimateInterestIDs.Count,
        };
        // Without a parsed string both keys are left out instead of being set to 0, so that
        // missing data differs from an empty list.
        if (more is not null)
        {
            properties[StatsProp.user_consented_ids_count] = more.UserConsentedIds.Length;
            properties[StatsProp.disclosed_ids_count] = more.DisclosedIds.Length;
        }

        // The same two totals as in the user properties above, so event and user figures agree.
        properties[StatsProp.total_consent_count] = agreed;
        properties[StatsProp.total_legitimate_interest_count] = consent.LegitimateInterestCount;
        return properties;
    }
}
