namespace Studio.Game;

// Collects the coins for offers completed in other apps, and exchanges them for money.
public sealed partial class RewardedPlayManager
{
    /// <summary>Collects the coins of an offer. The service grants them only once.</summary>
    private Task<RewardedReply> CollectOffer(long offerId, long appId) =>
        Ask<RewardedReply>("CollectOffer", new() { ["OfferId"] = offerId, ["RewardedAppId"] = appId });

    private async Task CollectCoins()
    {
        var due =
            from app in Me!.ProgressionByApp
            from offer in app.Value.CompletedOffers
            where offer.Value is { Ready: true, Collected: false }
            select (OfferId: offer.Key, AppId: app.Key);
        foreach (var (offerId, appId) in due.ToList())
        {
            await CollectOffer(offerId, appId);
        }

        if (Me.SoftCurrencyBalance >= Math.Max(Config!.CoinsPerPenny, 1) && !(Me.LastCollection?.AddSeconds(Config.RedeemRateSeconds) > GameTime.Now))
        {
            await Ask<RewardedReply>("Cashout", []);
        }
    }
}
