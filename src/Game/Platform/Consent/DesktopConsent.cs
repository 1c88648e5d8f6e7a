/*
 * Decides whether the player must be asked for consent to adverts, shows the form and stores the
 * answer in the device preferences. Update comes first, because it sets the test device flag that
 * the status depends on. ShowFormIfRequired then asks only while no answer is stored, whereas
 * ShowPrivacyOptions asks regardless. The status is worked out from the region, the flag and the
 * stored answer at each read, so a new answer counts at once.
 */
using System.Collections.Frozen;

namespace Studio.Game;

/// <summary>
/// Asks for consent with the game's own form. Required in the European Economic Area including its overseas territories, in Switzerland and the
/// United Kingdom, and if the country is unknown.
/// </summary>
public sealed class DesktopConsent : IConsentPlatform
{
    private const string AnswerKey = "ConsentAnswer";
    private const int Agreed = 1;
    private const int Refused = 2;
    private const int Purposes = 11;

    private static readonly FrozenSet<string> _countriesThatAsk = FrozenSet.Create(
        StringComparer.OrdinalIgnoreCase,
        "AT", "BE", "BG", "CY", "CZ", "DE", "DK", "EE", "ES", "FI", "FR", "GR", "HR", "HU", "IE", "IS", "IT", "LI", "LT", "LU", "LV", "MT", "NL", "NO", "PL",
        "PT", "RO", "SE", "SI", "SK", "AX", "GF", "GP", "IC", "MF", "MQ", "RE", "YT", "CH", "GB", "");

    /// <summary>
    /// Not saved, so it is false after each start until Update has run.
    /// </summary>
    private bool _isTestDevice;

    public bool CanRequestAds => Status == ConsentStatus.NotRequired || Answer == Agreed;

    public ConsentStatus Status => !IsAskedHere ? ConsentStatus.NotRequired : Answer == 0 ? ConsentStatus.Required : ConsentStatus.Obtained;

    public PrivacyOptionsRequirementStatus PrivacyOptions =>
        IsAskedHere ? PrivacyOptionsRequirementStatus.Required : PrivacyOptionsRequirementStatus.NotRequired;

    private static DevicePreferences Preferences => GameApp.Current.Preferences;

    /// <summary>
    /// 0 means that no answer is stored, which is also what Reset writes.
    /// </summary>
    private static int Answer => Preferences.GetInt(AnswerKey);

    private bool IsAskedHere => _isTestDevice || _countriesThatAsk.Contains(GameApp.Current.Device.Region);

    public Task Update(IReadOnlyList<string> testDevices)
    {
        _isTestDevice = testDevices.Contains(GameApp.Current.Device.UniqueIdentifier);
        IABUtils.SetIABInt(IABUtils.IAB_KEY_GDPR_APPLIES, IsAskedHere ? 1 : 0);
        return Task.CompletedTask;
    }

    public Task ShowFormIfRequired() => Status == ConsentStatus.Required ? Ask() : Task.CompletedTask;

    public Task ShowPrivacyOptions() => Ask();

    public void Reset() => Keep(0);

    /// <summary>Saves the answer. It applies to all purposes at once, since nobody wants to answer eleven questions before playing.</summary>
    private static void Keep(int answer)
    {
        // The number is what this class reads back, while the IAB values below are derived from
        // it. Agreed gives eleven ones for the purposes and "1" for the vendors. Refused and 0
        // both give zeros.
        Preferences.SetInt(AnswerKey, answer);
        string purposes = new(answer == Agreed ? '1' : '0', Purposes);
        IABUtils.SetIABInt(IABUtils.IAB_KEY_CMP_SDK_ID, IABUtils.GOOGLE_CMP_SDK_ID);
        IABUtils.SetIABString(IABUtils.IAB_KEY_PURPOSE_CONSENTS, purposes);
        IABUtils.SetIABString(IABUtils.IAB_KEY_VENDOR_CONSENTS, purposes[..1]);
        IABUtils.SetIABString(IABUtils.IAB_KEY_AC_STRING, answer == Agreed ? "2~1" : "2~~dv.1");
        Preferences.Save();
    }

    private static async Task Ask()
    {
        // Turns 0, 1 and 2 into null, true and false. A null result means that the player closed
        // the form without choosing, so nothing is written and the old answer stays.
        bool? answer = await ConsentForm.Display(Answer == 0 ? null : Answer == Agreed);
        if (answer is { } hasAgreed)
        {
            Keep(hasAgreed ? Agreed : Refused);
        }
    }
}
