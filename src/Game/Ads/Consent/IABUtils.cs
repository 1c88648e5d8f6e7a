/*
 * Gives typed access to the consent values in the device preferences and parses their two text
 * formats. Strings of "0" and "1" become lists of ids, which GetTransparencyAndConsentData gathers
 * into one record. The additional consent string is split at "~" and "." by
 * ParseAdditionalConsentString, with ReadDisclosed handling its last part. Nothing is cached, so
 * each call sees the current preferences. Missing values don't throw: they give null, -1 or an
 * empty list, depending on the method.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>Reads the player's consent from the device preferences, where all ad networks expect it.</summary>
public static class IABUtils
{
    /// <summary>
    /// These keys are shared with the consent platform and the ad networks. A misspelt key raises
    /// no error: it reads as a value that isn't set.
    /// </summary>
    public const string IAB_KEY_CMP_SDK_ID = "IABTCF_CmpSdkID";
    public const string IAB_KEY_CMP_SDK_VERSION = "IABTCF_CmpSdkVersion";
    public const string IAB_KEY_POLICY_VERSION = "IABTCF_PolicyVersion";
    public const string IAB_KEY_GDPR_APPLIES = "IABTCF_gdprApplies";
    public const string IAB_KEY_PUBLISHER_COUNTRY_CODE = "IABTCF_PublisherCC";
    public const string IAB_KEY_PURPOSE_ONE_TREATMENT = "IABTCF_PurposeOneTreatment";
    public const string IAB_KEY_USE_NON_STANDARD_TEXTS = "IABTCF_UseNonStandardTexts";
    public const string IAB_KEY_TC_STRING = "IABTCF_TCString";
    public const string IAB_KEY_VENDOR_CONSENTS = "IABTCF_VendorConsents";
    public const string IAB_KEY_VENDOR_LEGITIMATE_INTERESTS = "IABTCF_VendorLegitimateInterests";
    public const string IAB_KEY_PURPOSE_CONSENTS = "IABTCF_PurposeConsents";
    public const string IAB_KEY_PURPOSE_LEGITIMATE_INTERESTS = "IABTCF_PurposeLegitimateInterests";
    public const string IAB_KEY_PUBLISHER_CONSENT = "IABTCF_PublisherConsent";
    public const string IAB_KEY_PUBLISHER_LEGITIMATE_INTERESTS = "IABTCF_PublisherLegitimateInterests";
    public const string IAB_KEY_PUBLISHER_CUSTOM_PURPOSES_CONSENTS = "IABTCF_PublisherCustomPurposesConsents";
    public const string IAB_KEY_PUBLISHER_CUSTOM_PURPOSES_LEGITIMATE_INTERESTS = "IABTCF_PublisherCustomPurposesLegitimateInterests";
    public const string IAB_KEY_AC_STRING = "IABTCF_AddtlConsent";

    /// <summary>The id of the consent management platform.</summary>
    public const int GOOGLE_CMP_SDK_ID = 300;

    /// <summary>
    /// The first piece of the disclosed part, before its ids, as in "dv.9.21".
    /// </summary>
    private const string DisclosedMark = "dv";

    /// <summary>
    /// Passes the type as an argument because a static class can't be a type argument.
    /// </summary>
    private static readonly Logger _log = Logger.For(typeof(IABUtils));

    private static DevicePreferences Preferences => GameApp.Current.Preferences;

    /// <summary>
    /// The HasKey check keeps a value that isn't set (null) apart from one that is stored but
    /// empty.
    /// </summary>
    public static string? GetIABString(string key) => Preferences.HasKey(key) ? Preferences.GetString(key) : null;

    /// <summary>Returns the value, or -1 if it isn't set.</summary>
    public static int GetIABInt(string key) => Preferences.GetInt(key, -1);

    public static void SetIABString(string key, string value) => Preferences.SetString(key, value);

    public static void SetIABInt(string key, int value) => Preferences.SetInt(key, value);

    public static string? GetTCString() => GetIABString(IAB_KEY_TC_STRING);

    public static string? GetACString() => GetIABString(IAB_KEY_AC_STRING);

    /// <summary>Returns the 1-based position of each "1".</summary>
    public static List<int> GetTCStringIDs(string? bits) => [.. (bits ?? "").Index().Where(bit => bit.Item == '1').Select(bit => bit.Index + 1)];

    public static TransparencyAndConsentData GetTransparencyAndConsentData()
    {
        // The order must match the record's parameters. They all have the same type, so the
        // compiler wouldn't notice two swapped lines.
        return new(
            Read(IAB_KEY_VENDOR_CONSENTS),
            Read(IAB_KEY_VENDOR_LEGITIMATE_INTERESTS),
            Read(IAB_KEY_PURPOSE_CONSENTS),
            Read(IAB_KEY_PURPOSE_LEGITIMATE_INTERESTS),
            Read(IAB_KEY_PUBLISHER_CONSENT),
            Read(IAB_KEY_PUBLISHER_LEGITIMATE_INTERESTS),
            Read(IAB_KEY_PUBLISHER_CUSTOM_PURPOSES_CONSENTS),
            Read(IAB_KEY_PUBLISHER_CUSTOM_PURPOSES_LEGITIMATE_INTERESTS));

        // "0101" gives 2 and 4. A key that isn't set gives an empty list, just like a string of
        // zeros, so the counts can't tell the two apart.
        static List<int> Read(string key) => GetTCStringIDs(GetIABString(key));
    }

    public static AdditionalConsentData? GetAdditionalConsentData() => ParseAdditionalConsentString(GetACString());

    /// <summary>Parses a string such as "2~1.35.41~dv.9.21". Returns null if it is invalid.</summary>
    public static AdditionalConsentData? ParseAdditionalConsentString(string? text)
    {
        // Having no string is treated as normal, so nothing is logged here, unlike for a malformed
        // one.
        if (string.IsNullOrEmpty(text))
        {
            return null;
        }

        try
        {
            // "2~1.35.41~dv.9.21" splits into "2", "1.35.41" and "dv.9.21", which gives version 2,
            // agreed ids 1, 35 and 41, and disclosed ids 9 and 21. "2~" gives version 2 and two
            // empty lists.
            string[] parts = text.Split('~');
            int version = ReadNumber(parts[0]);
            return parts.ElementAtOrDefault(1) is { Length: > 0 } agreed
                ? new(version, [.. agreed.Split('.').Select(ReadNumber)], ReadDisclosed(parts.ElementAtOrDefault(2) ?? "", text))
                : new(version, [], []);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            // int.Parse throws these two types for text that isn't a number or doesn't fit an int.
            // One bad number, as in "2~1.x", discards the whole result, including the version.
            _log.Error($"caught exception parsing ac string: {text} - {e}");
            return null;
        }
    }

    private static int[] ReadDisclosed(string part, string text)
    {
        // The caller passes an empty text when there is no third part, as in "1~1.35", so this is
        // no error.
        if (part.Length == 0)
        {
            return [];
        }

        // Must come before the split: "dv." would leave an empty piece, ReadNumber would throw,
        // and the agreed ids would be lost too.
        if (part == DisclosedMark + ".")
        {
            _log.Warn("AC string Disclosed IDs has 'dv.' but no ids after: " + text);
            return [];
        }

        string[] pieces = part.Split('.');
        if (pieces[0] == DisclosedMark)
        {
            return [.. pieces.Skip(1).Select(ReadNumber)];
        }

        // An unknown mark costs only the disclosed ids. The version and the agreed ids are still
        // returned.
        _log.Error("AC string Disclosed IDs format is incorrect: " + text);
        return [];
    }

    /// <summary>
    /// The invariant culture keeps the device's language settings from affecting how numbers are
    /// read.
    /// </summary>
    private static int ReadNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
