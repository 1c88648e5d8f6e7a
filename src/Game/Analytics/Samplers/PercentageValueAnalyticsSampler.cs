/*
 * Decides for each action whether an event is sent, by comparing a number from the subclass with a
 * rate. Init loads the default rates, LoadInstrumentConfiguration puts the settings on top, and
 * ShouldFireCount looks up the action's rate, scales it for the player's country and compares.
 * Init must come first, because it clears the rates, including those from the settings. The
 * subclass determines what is sampled: a number drawn for each call samples events, and one fixed
 * for each player samples players.
 */
using System.Collections.Frozen;

namespace Studio.Game;

/// <summary>Sends a percentage of each kind of event. The services can change the rates, also by country.</summary>
public abstract class PercentageValueAnalyticsSampler : IAnalyticsSampler
{
    private const string Wildcard = "*";
    private const float All = 100;

    /// <summary>Low rates for events that are frequent or less important.</summary>
    private static readonly FrozenDictionary<string, float> _defaults = new (float Rate, StatsAction[] Actions)[]
    {
        (10, [StatsAction.banner_clicked, StatsAction.leagues_view_divisions, StatsAction.interstitial_planner_prompt]),
        (5, [StatsAction.load_complete, StatsAction.interstitial_attempt_to_show, StatsAction.rewarded_attempt_to_show]),
        (1,
        [
            StatsAction.load_step_complete, StatsAction.load_step_failed, StatsAction.interstitial_impression, StatsAction.interstitial_clicked,
            StatsAction.interstitial_load_started, StatsAction.interstitial_load_succeeded, StatsAction.interstitial_load_failed,
            StatsAction.interstitial_load_failed_highcpm, StatsAction.rewarded_impression, StatsAction.rewarded_clicked, StatsAction.rewarded_load_started,
            StatsAction.rewarded_load_succeeded, StatsAction.rewarded_load_failed, StatsAction.rewarded_load_failed_highcpm, StatsAction.banner_impression,
            StatsAction.banner_impression_ecpm, StatsAction.ad_rev_milestone, StatsAction.leagues_add_points, StatsAction.chat_send_message,
            StatsAction.chat_receive_message, StatsAction.chat_send_canned_message, StatsAction.chat_receive_canned_message, StatsAction.fps,
            StatsAction.low_memory_alert,
        ]),
        (0,
        [
            StatsAction.interstitial_load_started_highcpm, StatsAction.interstitial_load_succeeded_highcpm, StatsAction.rewarded_load_started_highcpm,
            StatsAction.rewarded_load_succeeded_highcpm, StatsAction.leagues_start_tutorial, StatsAction.forced_restart, StatsAction.dau,
            StatsAction.econ_wallet, StatsAction.iap_catalog_loaded, StatsAction.att_prompt, StatsAction.att_prompt_soft_accept,
            StatsAction.att_prompt_soft_cancel, StatsAction.motd_view, StatsAction.motd_click, StatsAction.xpromo_viewed, StatsAction.xpromo_dismissed,
            StatsAction.xpromo_clicked, StatsAction.profile_updated, StatsAction.application_start, StatsAction.application_suspend,
            StatsAction.application_resume, StatsAction.popup_opened, StatsAction.popup_closed, StatsAction.shop_change_tab,
            StatsAction.shop_begin_currency_purchase, StatsAction.shop_begin_iap_purchase, StatsAction.daily_bonus_eligible, StatsAction.daily_bonus_claim,
            StatsAction.pn_prompt,
        ]),
    }.SelectMany(group => group.Actions, (group, action) => (Name: action.ToString(), group.Rate)).ToFrozenDictionary(entry => entry.Name, entry => entry.Rate);

    private readonly Dictionary<string, float> _rates = [];
    /// <summary>
    /// These are factors, not percentages: 0.5 halves a rate, and a country without an entry counts
    /// as 1.
    /// </summary>
    private readonly Dictionary<string, float> _countries = [];
    private readonly HashSet<string> _sameEverywhere = [];
    private bool _isEnabled = true;

    /// <summary>Whether there is a value to compare with the rates. If not, everything is sent.</summary>
    protected virtual bool IsSampleRateSet => true;

    public void Init(AnalyticsManager manager)
    {
        _rates.Clear();
        _rates[Wildcard] = All;
        foreach (var (action, rate) in _defaults)
        {
            _rates[action] = rate;
        }
    }

    public virtual void SetUserId(long id) { }

    public bool ShouldFireCount(string action, out float rate)
    {
        // This result stands when nothing is compared: 0 if disabled, or 100 if there is no
        // comparison value yet. Otherwise ShouldFire overwrites it with the action's rate.
        rate = _isEnabled ? All : 0;
        return _isEnabled && (!IsSampleRateSet || ShouldFire(GetSampleRate(action), out rate));
    }

    public float GetGlobalSampleRate() => GetSampleRate(Wildcard);

    /// <summary>
    /// Asks for a new comparison value, so two calls can differ if the subclass draws random
    /// numbers.
    /// </summary>
    public bool IsGloballySampled() => !ShouldFire(GetGlobalSampleRate(), out _);

    public void LoadInstrumentConfiguration(Dictionary<string, object?> settings)
    {
        // Without the key, the current state stays as it is.
        _isEnabled = settings.ContainsKey("Enabled") ? settings.SafeGetBool("Enabled") : _isEnabled;
        // Changes only the wildcard: with a base rate of 50, an action with a default of 1 stays
        // at 1. The -1 marks a missing value, which SetRate ignores.
        SetRate(Wildcard, settings.SafeGetFloat("BaseSampleRate", -1));
        var countries = settings.SafeGetDict("CountryModifiers") ?? [];
        foreach (string country in countries.Keys)
        {
            _countries[country] = countries.SafeGetFloat(country, 1);
        }

        // Adds to the set, so a later load can't remove an action from it.
        _sameEverywhere.UnionWith((settings.SafeGetList("CountrySamplingExclusionActions") ?? []).OfType<string>());
        foreach (var sampler in (settings.SafeGetList("Samplers") ?? []).OfType<Dictionary<string, object?>>())
        {
            // An entry without an action changes the wildcard, and so overrides BaseSampleRate. A
            // rate of 0 is valid and stops the action.
            SetRate(sampler.SafeGetString("Action", Wildcard)!, sampler.SafeGetFloat("Rate", -1));
        }
    }

    /// <summary>Returns a number from 0 to 100. The event is sent if the number is below its rate.</summary>
    protected abstract float GetSampleCompareValue();

    private void SetRate(string action, float rate)
    {
        if (rate >= 0)
        {
            _rates[action] = rate;
        }
    }

    /// <summary>
    /// With a country factor of 0.5, an action at 5 gets 2.5, but stays at 5 if it is in the
    /// exclusion set. The result isn't capped: 100 with a factor of 1.5 gives 150, which lets every
    /// event through.
    /// </summary>
    private float GetSampleRate(string action) =>
        (_rates.TryGetValue(action, out float rate) ? rate : _rates.GetValueOrDefault(Wildcard, All))
            * (_sameEverywhere.Contains(action) ? 1 : _countries.GetValueOrDefault(GameState.GeoIp?.CountryIso ?? "UNKNOWN", 1));

    private bool ShouldFire(float wanted, out float rate)
    {
        rate = wanted;
        // A rate of 0 sends nothing, without asking for a comparison value.
        return wanted > 0 && GetSampleCompareValue() < wanted;
    }
}
