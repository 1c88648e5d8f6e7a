/*
 * Builds a plain-text report of labelled lines from the current environment, the service locator
 * and the player. Write adds them in a fixed order through its local function Add and waits once,
 * for the Firebase token, before it returns the text.
 */
using System.Text;

namespace Studio.Game;

/// <summary>Creates a report about the device, the build and the player.</summary>
internal static class DeveloperReport
{
    public static async Task<string> Write()
    {
        var environment = Environment.Current;
        var ads = ServiceLocator.Ads;
        var report = new StringBuilder();
        Add($"Player: {GameState.Player?.Id}");
        Add($"System Language: {SystemLocale.GetSystemLocale()}");
        Add($"Environment: {GameConstants.EnvName}");
        // A null environment leaves the label with nothing after it, as in the other lines that
        // read environment.
        Add($"Platform: {environment?.Platform}");
        Add($"Adjust ID {GameApp.Current.Attribution.DeviceId}");
        Add($"Application Version: {environment?.AppVersion.ToVersionString()}");
        Add($"Manifest Version: {ServiceLocator.Manifest.LoadedVersionString}");
        Add($"QD Version: {environment?.QuandrelVersion}");
        Add($"Carrier: {CarrierInfo.GetCarrierName()}");
        Add($"Incentivized: {ServiceLocator.Adjust.IsIncentivized}");
        // Three outcomes: tuning switched off, tuning found, or tuning switched on but null, which
        // prints MAPPING FAILURE.
        if (!ads.RunTimeFrequencyEnabled)
        {
            Add("Ad Frequency: Not Configured");
        }
        else if (ads.GetPlayerAdTuning() is { } tuning)
        {
            Add($"Ad Frequency: {tuning.Describe()}");
            Add($"Player Behaviour: E:{GameAdTuning.GetEngagementLevel(GameState.Player!)},P:{GameAdTuning.GetProgressionLevel(GameState.Player!)}");
        }
        else
        {
            Add("Ad Frequency: MAPPING FAILURE");
        }

        Add($"Android Version: {environment?.AndroidVersion}");
        // The keywords are read only if there is a player.
        Add($"Max SDK Keywords: {(GameState.Player is null ? "" : string.Join(',', ads.MaxTargettingKeywords))}");
        Add($"Ad ID: {environment?.AdvertisingId}");
        Add($"Firebase Token: {await ServiceLocator.Social.PushNotifications.GetFirebaseTokenAsync()}");
        Add($"Built On: {environment?.BuiltOnString}");
        return report.ToString();

        void Add(string line) => report.Append(line).Append('\n');
    }
}
