using System.Globalization;

namespace Studio.Game;

// Requests bids from a buyer before the auction. Adverts load without waiting for the bid.
public sealed partial class AdMediationManager
{
    private const int SecondsToRetry = 30;
    private const int MostRetries = 5;

    /// <summary>Ad units with a requested bid that hasn't been used yet. Without retries, an ad unit gets only one request per run.</summary>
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

    /// <summary>Requests a bid, unless one is pending or unused. Returns true if a bid was received.</summary>
    /// <param name="retryExperiment">The experiment whose players send another request after a failed one.</param>
    /// <param name="isAlwaysFresh">True if each impression needs its own bid.</param>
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

    /// <summary>Requests a new bid after the last one was used.</summary>
    private void AskBidderAgain(string adUnitId, AdInfo? shown)
    {
        if (shown?.NetworkName == "Amazon Ad Marketplace" && Player.GetExperimentVariant(_interstitial.BidRetries, 0) == 1)
        {
            _hasRequestedBid.Remove((AdFormat.Interstitial, adUnitId));
            RequestBid(_interstitial.BidSlot, adUnitId, _interstitial.BidRetries).WrapErrors();
        }
    }
}
