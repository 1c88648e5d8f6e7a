using System.Globalization;

namespace Studio.Game;

// A buyer who names a price before the auction. Nobody waits for him: an advert loads whether he answers or not.
public sealed partial class AdMediationManager
{
    private const int SecondsToRetry = 30;
    private const int MostRetries = 5;

    /// <summary>The units for which a bid was asked, and not used yet; a unit without retries is asked for once in a run.</summary>
    private readonly HashSet<(AdFormat Format, string AdUnitId)> _hasRequestedBid = [];
    private readonly Dictionary<(AdFormat Format, string AdUnitId), int> _failedBids = [];
    private readonly CancellationTokenSource _bidsEnd = new();
    private bool _isAmazonAPSInitialized;

    private static IBidder Bidder => GameApp.Current.AdBidder;

    private void InitAmazonAPS()
    {
        _isAmazonAPSInitialized = _settings!.AmazonAPSAppId.Length > 0;
        if (_isAmazonAPSInitialized)
        {
            Bidder.Start(_settings.AmazonAPSAppId, Environment.Current.AdTestMode);
        }
    }

    private string? GetAmazonAPSSlotUUIDBySlotName(string slotName) => _settings?.AmazonAPSPlacements.GetValueOrDefault(slotName)?.FirstOrDefault()?.PlacementName;

    private Task<bool> RequestAmazonAPSBannerAd(string adUnitId) =>
        RequestBid(GameApp.Current.Device.IsTablet ? PreBidSlot.BannerTablet : PreBidSlot.Banner, adUnitId, "aps_retry_banner", isAlwaysFresh: true);

    /// <summary>Asks for a bid, unless one is under way or waits to be used. True when one has come.</summary>
    /// <param name="retryExperiment">Players in it are offered again after a refusal.</param>
    /// <param name="isAlwaysFresh">Each showing needs a bid of its own.</param>
    private async Task<bool> RequestBid(PreBidSlot slot, string adUnitId, string retryExperiment, bool isAlwaysFresh = false)
    {
        var key = (slot.Format, adUnitId);
        bool retries = Player.GetExperimentVariant(retryExperiment, 0) == 1;
        if (!_isAmazonAPSInitialized || !_hasRequestedBid.Add(key))
        {
            return false;
        }

        bool hasBid = await AskBidder(slot, adUnitId);
        if (isAlwaysFresh || (retries && !hasBid))
        {
            _hasRequestedBid.Remove(key);
        }

        int failures = _failedBids[key] = hasBid ? 0 : _failedBids.GetValueOrDefault(key) + 1;
        if (retries && !hasBid && failures <= MostRetries)
        {
            RetryLater().WrapErrors();
        }

        return hasBid;

        async Task RetryLater()
        {
            await GameApp.Current.Waits.Seconds(failures * SecondsToRetry);
            if (!_isTornDown)
            {
                await RequestBid(slot, adUnitId, retryExperiment, isAlwaysFresh);
            }
        }
    }

    private async Task<bool> AskBidder(PreBidSlot slot, string adUnitId)
    {
        string? uuid = GetAmazonAPSSlotUUIDBySlotName(slot.Name);
        if (string.IsNullOrEmpty(uuid))
        {
            _log.Error($"Attempted to load Amazon APS {slot.Label} ad with empty slot UUID adUnitId: {adUnitId} slotUUID: {uuid} resultStr: Empty slot UUID");
            return false;
        }

        Bidder.SetAttribute("sessDuration", ((int)SessionManager.SessionDuration().TotalSeconds).ToString(CultureInfo.InvariantCulture));
        Bid bid;
        try
        {
            bid = await Bidder.Ask(slot.Format, uuid, slot.Width, slot.Height).WaitAsync(_bidsEnd.Token);
        }
        catch (OperationCanceledException)
        {
            _log.Info($"Task cancelled loading Amazon APS {slot.Label} ad for {adUnitId} - {uuid}");
            return false;
        }

        if (bid.Response is not null)
        {
            Network.SetExtra(slot.Format, adUnitId, "amazon_ad_response", bid.Response);
            return true;
        }

        if (bid.Error is not null)
        {
            Network.SetExtra(slot.Format, adUnitId, "amazon_ad_error", bid.Error);
        }

        _log.Info($"Failed to load Amazon APS {slot.Label} ad adUnitId: {adUnitId} slotUUID: {uuid} errorCode: {bid.Error?.Code} errorMessage: {bid.Error?.Message}{bid.Text}");
        return false;
    }

    /// <summary>A bid that was used makes room for another one.</summary>
    private void AskBidderAgain(string adUnitId, AdInfo? shown)
    {
        if (shown?.NetworkName == "Amazon Ad Marketplace" && Player.GetExperimentVariant(_interstitial.BidRetries, 0) == 1)
        {
            _hasRequestedBid.Remove((AdFormat.Interstitial, adUnitId));
            RequestBid(_interstitial.BidSlot, adUnitId, _interstitial.BidRetries).WrapErrors();
        }
    }
}
