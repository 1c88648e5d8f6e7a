/*
 * Decides whether an unsolicited advert is due, using settings that LoadRuntimeConfiguration reads
 * from JSON. GetPlayerAdTuning picks the player's tuning from the set of their country or the
 * default set, and IsDue compares it with the steps and time since the last forced advert.
 * High-CPM adverts share IsDue but have a fixed tuning and their own step count and timestamp.
 */
namespace Studio.Game;

// The pacing of unsolicited adverts, as configured by the backend.
public sealed partial class AdMediationManager
{
    private const int BucketCount = 6;

    private readonly Dictionary<string, AdTuningSet> _countryTuning = [];
    private bool _hasRuntimeFrequency;
    private AdTuningSet? _defaultSet;
    private List<int> _engagementThresholds = [];
    private List<int> _progressionThresholds = [];
    private int _minDailyInterstitialViews;

    /// <summary>True if the backend controls the pacing. Otherwise it is defined by the template.</summary>
    public bool RunTimeFrequencyEnabled => _hasRuntimeFrequency && GameAdTuning.Enabled && _defaultSet is not null;

    public static AdTuning GetPlayerHighCPMAdTuning() => new("HighCPM", 3, 120);

    /// <summary>
    /// With thresholds 10 and 20, index 1 gives 20 and index 2 gives the default. The index must
    /// not be negative.
    /// </summary>
    public int GetEngagementThreshold(int index, int defaultValue) => index < _engagementThresholds.Count ? _engagementThresholds[index] : defaultValue;

    public int GetProgressionThreshold(int index, int defaultValue) => index < _progressionThresholds.Count ? _progressionThresholds[index] : defaultValue;

    public void LoadRuntimeConfiguration(string raw)
    {
        try
        {
            // JSON without an AdFrequency object leaves the current settings as they are.
            if (Json.ReadObject(raw)?.SafeGetDict("AdFrequency") is { } frequency)
            {
                LoadRuntimeAdFrequency(frequency);
            }
        }
        catch (Exception e) when (e is FormatException or InvalidCastException)
        {
            _log.Error("Failed to parse runtime ads config " + e);
        }
    }

    /// <summary>Returns the pacing for the player: the slower one of those for today's play and for total progress.</summary>
    public AdTuning? GetPlayerAdTuning()
    {
        var country = _countryTuning.GetValueOrDefault(GameState.GeoIp?.CountryIso ?? "");
        // Each kind falls back on its own: a country set that yields only an engagement tuning
        // still gets its progression tuning from the default set.
        var engagement = country?.GetEngagementTuning(Player) ?? _defaultSet?.GetEngagementTuning(Player);
        var progression = country?.GetProgressionTuning(Player) ?? _defaultSet?.GetProgressionTuning(Player);
        if (engagement is null && progression is null)
        {
            _log.Error("Failed to map player to a bucket tuning properly");
        }

        // More steps between adverts means slower, so 6 progression steps beat 4 engagement steps.
        // Engagement wins a tie or a missing progression tuning, and Interval isn't compared.
        return engagement is null || progression?.Steps > engagement.Steps ? progression : engagement;
    }

    public bool ShouldShowRuntimeAd()
    {
        if (GetPlayerAdTuning() is not { } tuning)
        {
            _log.Error("Failed to map player ad tuning - no runtime ads can be shown");
            return false;
        }

        // Takes precedence over the pacing. With a minimum of 3, a player at 2 gets an advert at
        // once, and at 3 IsDue decides. The default of -1 turns this off.
        if (_minDailyInterstitialViews > 0 && Player.AdsDailyInterstitialCount < _minDailyInterstitialViews)
        {
            _log.Info("Player is beneath min interstitial count, force an ad");
            return true;
        }

        return IsDue(tuning, Player.AdsLastForcedStepCount, Player.AdsLastForcedTimestamp?.ToDateTime());
    }

    public bool ShouldShowHighCPMRuntimeAd() =>
        IsDue(GetPlayerHighCPMAdTuning(), Player.HighcpmAdsLastForcedStepCount, Player.HighcpmAdsLastForcedTimestamp?.ToDateTime());

    /// <summary>
    /// Either limit is enough: with Steps 5 and Interval 120, a player is due after 130 seconds
    /// even with only 2 steps.
    /// </summary>
    private static bool IsDue(AdTuning tuning, int lastSteps, DateTime? last) =>
        last is null || GameAdTuning.GetSteps(Player) - lastSteps >= tuning.Steps || (GameTime.Now - last.Value).TotalSeconds >= tuning.Interval;

    private void LoadRuntimeAdFrequency(Dictionary<string, object?> raw)
    {
        _hasRuntimeFrequency = true;
        _minDailyInterstitialViews = raw.SafeGetInt("MinDailyInterstitialViews", -1);
        // If missing, -1 keeps a watched_rv count of 0 or more from being below it, so only
        // high-CPM interstitials can stand in for rewarded videos.
        FauxInterstitialCount = raw.SafeGetInt("FauxRewardedVideoCount", -1);
        foreach (var (country, value) in raw.SafeGetDict("Buckets") ?? [])
        {
            if (value is not Dictionary<string, object?> buckets)
            {
                _log.Error("Failed to parse runtime ad tuning for " + country);
            }
            else if (country == "Default")
            {
                _defaultSet = AdTuningSet.Parse(country, buckets);
            }
            else
            {
                _countryTuning[country] = AdTuningSet.Parse(country, buckets);
            }
        }

        _engagementThresholds = raw.SafeGetIntList("EngagementThresholds") ?? [];
        _progressionThresholds = raw.SafeGetIntList("ProgressionThresholds") ?? [];
        // Only the default set must be complete, as the others fall back on it. If it is null,
        // RunTimeFrequencyEnabled is already false.
        if (_defaultSet is { TuningCount: < BucketCount })
        {
            _log.Error("Disabling runtime ads as we did not correctly map all progression and engagement buckets");
            _hasRuntimeFrequency = false;
        }
    }
}
