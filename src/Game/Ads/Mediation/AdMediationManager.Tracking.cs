using System.Globalization;

namespace Studio.Game;

// Reports player events to the ad networks, and shuts the manager down.
public sealed partial class AdMediationManager
{
    /// <summary>The id of a large ad network in the list of consented providers.</summary>
    private const int MetaProviderId = 89;

    private bool _isTornDown;

    public static bool? GetMetaAdditionalConsentStatus() => Network.GetAdditionalConsent(MetaProviderId);

    public void TrackLevelStart() => TrackMatches("level_start");

    public void TrackLevelComplete() => TrackMatches("level_complete");

    /// <summary>Reports resources that the player earns or spends. The ad service uses this to select adverts.</summary>
    public void TrackVirtualResourceTransaction(int amount, string resourceType)
    {
        var data = new Dictionary<string, string> { ["value"] = amount.ToString(CultureInfo.InvariantCulture) };
        if (!string.IsNullOrEmpty(resourceType))
        {
            data["resource_type"] = resourceType;
        }

        TrackAxonEvent("virtual_resource_transaction", data);
    }

    /// <summary>Reports that the player has finished a tutorial.</summary>
    public void TrackTutorialComplete() => TrackAxonEvent("tutorial_complete");

    public void TrackGameShopEnter() => TrackAxonEvent("game_shop_enter");

    /// <summary>Reports that the player has signed in, with the method "email", "apple" or "facebook".</summary>
    public void TrackLogin(string method) => TrackAxonEvent("login", new() { ["method"] = method });

    /// <summary>Reports that a sign-in method was added to the account.</summary>
    public void TrackSignUp(string method) => TrackAxonEvent("sign_up", new() { ["method"] = method });

    public void ShowMediationDebugger() => OnceInitialized(Network.ShowMediationDebugger);

    public void ShowCreativeDebugger() => OnceInitialized(Network.ShowCreativeDebugger);

    /// <summary>Releases all callers waiting for an advert, before the game restarts.</summary>
    public void TearDown()
    {
        _isTornDown = true;
        if (_hasRegisteredCallbacks)
        {
            HideMRecAd();
            Network.Started -= OnSdkInitialized;
            Network.Noticed -= OnNotice;
            ServiceLocator.Sound.OnDeviceMuteStateChanged -= SetMuted;
        }

        _bidsEnd.Cancel();
        _interstitial.TearDown();
        _rewarded.TearDown();
        _appOpenClosed?.TrySetResult(new(false, null, null));
        DestroyBannerAd();
        DestroyMrecAd();
    }

    /// <summary>Limits the data use of one large ad network if the player refused consent for it.</summary>
    private static void ConfigureMetaCompliance()
    {
        if (GetMetaAdditionalConsentStatus() == false)
        {
            Network.LimitDataUse();
        }
    }

    private void TrackMatches(string name) =>
        TrackAxonEvent(name, new() { ["value"] = Player.GetCounterValue(Studio.Game.Player.Counter_MatchesStarted).ToString(CultureInfo.InvariantCulture) });

    private void TrackAppOpen() => TrackAxonEvent("app_open");

    private void TrackAdView(string format) => TrackAxonEvent("ad_view", new() { ["ad_format"] = format });

    private void TrackAdClicked(string format) => TrackAxonEvent("ad_clicked", new() { ["ad_format"] = format });

    private void TrackAxonEvent(string name, Dictionary<string, string>? data = null)
    {
        if (_isInitialized)
        {
            Network.Track(name, data ?? []);
        }
    }

    private void OnceInitialized(Action open)
    {
        if (_isInitialized)
        {
            open();
        }
        else
        {
            GameApp.Current.UntilRestart(() => Network.Started += OpenOnce, () => Network.Started -= OpenOnce);
        }

        void OpenOnce()
        {
            Network.Started -= OpenOnce;
            open();
        }
    }
}
