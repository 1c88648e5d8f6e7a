namespace Studio.Game;

// What other apps report brings coins, which become money.
public sealed partial class RewardedPlayManager
{
    /// <summary>The service gives the coins of an offer once.</summary>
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
