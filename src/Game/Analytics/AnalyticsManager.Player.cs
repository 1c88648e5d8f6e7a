/*
 * Collects facts about the player, the account and the device and gives them to the analytics
 * providers as named properties. UpdateAllPlayerProperties runs the Describe methods for wallet,
 * adverts, progress and account, which pass each value to SetPlayerProperty. That method compares
 * it with _told and forwards it only if it differs. DescribeDevice uses the same path but isn't
 * part of that update, and DescribeSampling goes round _told because its values differ between
 * providers.
 */
using System.Globalization;

namespace Studio.Game;

// The player properties, which are updated before each event. Only changed values are sent to the providers.
public sealed partial class AnalyticsManager
{
    private const string FreecashFlag = "freecash_status";
    private const float FreecashDollars = 3;

    /// <summary>
    /// The last value recorded under each name. Enum keys are stored by name, so both overloads of
    /// SetPlayerProperty share the entries.
    /// </summary>
    private readonly Dictionary<string, object?> _told = [];

    public void SetPlayerProperty(StatsUserProp key, object? value) => SetPlayerProperty(Enum.GetName(key)!, value);

    public void SetPlayerProperty(string key, object? value)
    {
        // Equals also compares types, so an int 5 and the text "5" count as different. The first
        // value for a key is sent even if it is null, because there is no entry yet.
        if (_told.TryGetValue(key, out object? old) && Equals(old, value))
        {
            return;
        }

        _told[key] = value;
        TellAll(provider => provider.SetPlayerProperty(key, value));
    }

    /// <summary>Sets the number of consents that the player has given.</summary>
    public void SetCMPUserProperties(int totalConsentCount, int totalLegitimateInterestCount)
    {
        SetPlayerProperty(StatsUserProp.cmp_total_consent_count, totalConsentCount);
        SetPlayerProperty(StatsUserProp.cmp_total_legitimate_interest_count, totalLegitimateInterestCount);
    }

    public void UpdateAllPlayerProperties()
    {
        // Must come before anything is recorded: values stored in _told with no provider to
        // receive them would count as sent.
        if (_providers.Count == 0)
        {
            return;
        }

        // Does nothing until both the entity templates and the player are available. No value is
        // recorded before then, so a later call sends them all.
        if (ServiceLocator.GlobalEntityTemplateManager.Index is not null && GameState.Player is { } player)
        {
            var now = GetCurrentTimeRobust();
            DescribeWallet(player, now);
            DescribeAdverts(player, now);
            DescribeProgress(player);
            DescribeAccount();
        }
    }

    /// <summary>
    /// Uses game time only once it has been synchronized, and the app's UTC clock until then, so
    /// reports can be made early. LogInventory uses it too.
    /// </summary>
    private static DateTime GetCurrentTimeRobust() => ServiceLocator.Time.HasBeenSynchronized ? GameTime.Now : GameApp.Current.Clock.UtcNow;

    /// <summary>Tells each provider which percentage of players and events it receives.</summary>
    private void DescribeSampling()
    {
        // Each provider has its own sampler. SetPlayerProperty would send one provider's rate to
        // all of them, so the provider is called directly here.
        foreach (var (provider, sampler) in _providers)
        {
            Guard(() => provider.SetPlayerProperty(nameof(StatsUserProp.global_sample), sampler.GetGlobalSampleRate()));
            Guard(() => provider.SetPlayerProperty(nameof(StatsUserProp.is_globally_sampled), sampler.IsGloballySampled()));
        }
    }

    /// <summary>Sets the properties of the device. They don't change while the game runs.</summary>
    private void DescribeDevice()
    {
        var device = GameApp.Current.Device;
        SetPlayerProperty(StatsUserProp.qd_version, Environment.Current?.QuandrelVersion);
        SetPlayerProperty(StatsUserProp.engine_device_model, device.Model);
        SetPlayerProperty(StatsUserProp.system_memory_size, device.SystemMemoryMegabytes);
        SetPlayerProperty(StatsUserProp.graphics_memory_size, device.GraphicsMemoryMegabytes);
        SetPlayerProperty(StatsUserProp.processor_frequency, device.ProcessorMegahertz);
    }

    private void DescribeWallet(Player player, DateTime now)
    {
        // Amounts that will expire are included, as in LogInventory.
        SetPlayerProperty(StatsUserProp.gems_balance, player.GetResourceValue(KnownETs.Gems, now, includeExpiring: true));
        SetPlayerProperty(StatsUserProp.collection_level, player.GetResourceValue(KnownETs.ResourceCollectionLevel, now, includeExpiring: true));
        SetPlayerProperty(StatsUserProp.iap_spent, player.GetTotalLifetimeIapSpendDollars());
        SetPlayerProperty(StatsUserProp.subs_spent, player.GetTotalLifetimeSubscriptionSpendDollars());
        SetPlayerProperty(StatsUserProp.ads_spent, player.GetTotalLifetimeAdsRevDollars());
        // Adds a flat 3 dollars once the flag is at least 1, however high it is: 12.50 becomes
        // 15.50.
        SetPlayerProperty(StatsUserProp.ltv, player.GetTotalLifetimeValueDollars() + (player.GetFlag(FreecashFlag, 0) >= 1 ? FreecashDollars : 0));
        SetPlayerProperty(StatsUserProp.iap_count, player.GetIAPPurchaseCount());
        // If a condition like this fails, its properties aren't cleared. The values sent earlier
        // remain in place, which also holds for the other optional groups below.
        if (GameState.RewardedUser is { } user && Feature.IsUnlocked(KnownETs.FeatureRewardedApp))
        {
            SetPlayerProperty(StatsUserProp.gp_cash, user.USDPenniesBalance);
            // Counts only gift cards that have been sent. The amounts are in pennies, unlike the
            // dollars above.
            SetPlayerProperty(StatsUserProp.gp_cash_claimed, user.GiftcardRecords.Where(card => card.IsSent).Sum(card => card.USDPenniesWithdrawn));
            SetPlayerProperty(StatsUserProp.gp_milestone_completed, user.ProgressionByApp.Values.Sum(app => app.CompletedOffers.Count));
        }
    }

    private void DescribeAdverts(Player player, DateTime now)
    {
        var free = player.AdFreeDate?.ToDateTime();
        // The first reason found wins: the game-wide setting, then the player's own reason, then a
        // free period that is still running. Without a date the comparison with null is false, so
        // no reason results.
        string? reason = !GameConstants.AreAdsEnabled ? "game_disabled" : player.AreAdsDisabledReason ?? (free > now ? "ad_free_time" : null);
        SetPlayerProperty(StatsUserProp.ad_free, reason is not null);
        SetPlayerProperty(StatsUserProp.ad_free_type, reason ?? "ads_enabled");
        // The cast cuts toward zero: 1.9 days left gives 1, and less than a day gives 0. A date
        // 3.5 days in the past gives -3.
        SetPlayerProperty(StatsUserProp.ad_free_days_left, free is null ? 0 : (int)(free.Value - now).TotalDays);
        SetPlayerProperty(StatsUserProp.TRVS, player.GetFlag("watched_rv", 0));
        SetPlayerProperty(StatsUserProp.high_itt_loaded, player.HighCpmIttLoadCount);
        SetPlayerProperty(StatsUserProp.high_rv_loaded, player.HighCpmRvLoadCount);
        if (player.AssignedHighCpmRvTier.Length > 0)
        {
            SetPlayerProperty(StatsUserProp.high_cpm_rv_tier, player.AssignedHighCpmRvTier);
        }

        if (player.PlayerHistory is { } history)
        {
            SetPlayerProperty(StatsUserProp.TIS, history.ForcedInterstitialsSeen);
        }

        // The pattern rejects a missing configuration as well as a disabled one.
        if (ServiceLocator.UniversalGameConfiguration is { Enabled: true } configuration)
        {
            SetPlayerProperty(StatsUserProp.ugc_itt_freq, configuration.ITTFrequencySeconds);
            SetPlayerProperty(StatsUserProp.ugc_itt_unlock, configuration.ITTUnlockSeconds);
            SetPlayerProperty(StatsUserProp.ugc_rv_unlock, configuration.RVUnlockSeconds);
            SetPlayerProperty(StatsUserProp.ugc_banner_unlock, configuration.BannerUnlockSeconds);
            SetPlayerProperty(StatsUserProp.ugc_hard_currency_sv, configuration.HardCurrencyStartingValue);
            SetPlayerProperty(StatsUserProp.ugc_powerup_cost_1, configuration.PowerupCost1);
            SetPlayerProperty(StatsUserProp.ugc_powerup_cost_2, configuration.PowerupCost2);
            SetPlayerProperty(StatsUserProp.ugc_powerup_cost_3, configuration.PowerupCost3);
            SetPlayerProperty(StatsUserProp.ugc_powerup_cost_4, configuration.PowerupCost4);
        }
    }

    private void DescribeProgress(Player player)
    {
        // Level and turns are sent as text, and the invariant culture makes that text independent
        // of the device's settings.
        SetPlayerProperty(StatsUserProp.xp_level, player.PlayerLevel.ToString(CultureInfo.InvariantCulture));
        // A day has 86400 seconds, so 172800 seconds give 2.
        SetPlayerProperty(StatsUserProp.days_since_install, player.SecondsSinceInstall / 86400);
        SetPlayerProperty(StatsUserProp.total_turns, player.TurnsCompleted.ToString(CultureInfo.InvariantCulture));
        var albums = ServiceLocator.AlbumEventManager;
        if (albums.GetOpenAlbum() is { } album)
        {
            SetPlayerProperty(StatsUserProp.album_stars_balance, albums.GetAlbumEventState(album.EventEtid).StarsForExchangeAmount);
            SetPlayerProperty(StatsUserProp.album_subthemes_completed, albums.GetNumOfCompletedSubcategories(album));
            SetPlayerProperty(StatsUserProp.album_topic_completed, albums.IsAlbumCompleted(album));
        }

        if (player.ZomperSeasonsState is { } state)
        {
            SetPlayerProperty(StatsUserProp.zomper_seasons_division, ZomperSeasonsManager.GetDivision(state));
        }
    }

    /// <summary>
    /// Null is a value like any other to SetPlayerProperty, so when the advertising id is no longer
    /// allowed, the change from id to null is sent once.
    /// </summary>
    private void DescribeAccount()
    {
        // Removes the advertising id if the player has withdrawn consent.
        SetPlayerProperty(StatsUserProp.android_ad_id, ServiceLocator.Compliance.AllowsAdvertisingId ? Environment.Current.AdvertisingId : null);

        SetPlayerProperty(StatsUserProp.locale, ServiceLocator.Preferences.Locale);
        var social = ServiceLocator.Social;
        // Without a team this passes null, which differs from the false of a team that isn't for
        // newbies.
        SetPlayerProperty(StatsUserProp.team_type, Stats.GetTeamType(ServiceLocator.Teams.MyTeam?.IsNewbieGuild));
        SetPlayerProperty(StatsUserProp.is_release_build, GameConstants.IsReleaseBuild);
        SetPlayerProperty(StatsUserProp.push_notifs_on, social.PushNotifications.HasGrantedPerms);
        SetPlayerProperty(StatsUserProp.friends_quantity, social.Friends.GetAllFriends().Count);
        if (ServiceLocator.Leagues.CurrentTier is { } tier)
        {
            SetPlayerProperty(StatsUserProp.actual_league, tier.Id);
        }

        if (ServiceLocator.UserAccountManager.ActiveAccount is { } account)
        {
            SetPlayerProperty(StatsUserProp.login, account.GetAccountCredentialsTypeForStats());
        }

        var compliance = ServiceLocator.Compliance;
        // Holds the answer back until the compliance manager has one, so the uninitialized state
        // isn't reported as the player's status.
        if (compliance.CanRequestAdsImmediate() != ComplianceManager.CanRequestAdsState.Uninitialized)
        {
            SetPlayerProperty(StatsUserProp.cmp_can_request_ads, compliance.CanRequestAdsImmediateString());
        }

        SetPlayerProperty(StatsUserProp.cmp_consent_status, ComplianceManager.GetConsentStatus().ToString());
        SetPlayerProperty(StatsUserProp.cmp_privacy_options_requirement_status, ComplianceManager.GetPrivacyOptionsRequirementStatus().ToString());
    }
}
