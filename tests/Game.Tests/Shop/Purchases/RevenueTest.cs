/*
 * Checks which attribution events advert revenue and rewarded videos cause, and how purchases add
 * to the player's counters and spending. The tests call the player directly and read the event
 * names from the _sent list.
 */
namespace Studio.Game.Tests;

public sealed class RevenueTest : IDisposable
{
    private readonly PlayerGame _game = new(("e_pack", new EntityTemplate
    {
        EntityTemplateId = 41,
        Components = new() { Iap = new() { MsrpPennies = 499 } },
    }));

    /// <summary>
    /// Initializers run in textual order, so this reads GameApp.Current after _game has been built.
    /// </summary>
    private readonly List<string> _sent = ((DesktopAttribution)GameApp.Current.Attribution).Tracked;

    private Player Player => _game.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_half_dollar_of_advert_revenue_is_reported_with_an_extra_event_for_the_first()
    {
        Player.TrackAdsRevenue(0.45, "USD");
        Assert.Empty(_sent);
        // The total rises from 0.45 to 1.05 and passes both 0.50 and 1.00, which gives two
        // milestones in one call.
        Player.TrackAdsRevenue(0.6, "USD");
        Player.TrackAdsRevenue(0.5, "USD");

        Assert.Equal(
            [
                AdjustManager.ad_rev_50_cents_unique, AdjustManager.ad_rev_milestone, AdjustManager.ad_rev_milestone,
                AdjustManager.ad_rev_milestone,
            ],
            _sent);
        Assert.Equal(1.55, Player.GetTotalLifetimeAdsRevDollars(), 9);
    }

    [Fact]
    public void The_first_and_fortieth_rewarded_videos_are_reported_as_milestones()
    {
        for (int i = 0; i < 41; i++)
        {
            Player.LogRvAdjust();
        }

        Assert.Equal(41, _sent.Count(s => s == AdjustManager.rewarded_ad));
        // The first call sends two events, so call 40 begins at index 40, with its milestone
        // first.
        Assert.Equal((0, 40), (_sent.IndexOf(AdjustManager.first_rewarded_ad), _sent.IndexOf(AdjustManager.rewarded_watched_40)));
    }

    [Fact]
    public void Purchase_counts_and_total_spending_are_tracked()
    {
        var pack = Player.GetEntityTemplateById(41)!;
        Player.TrackPurchase(pack);
        Player.TrackPurchase(pack);
        Player.SetCounter("purchased_other", 3);

        // The counter set by hand raises the purchase count to 2 + 3, but not the spending of 2 ×
        // 499.
        Assert.Equal((2, 5, 998), (Player.GetCounterValue("purchased_e_pack"), Player.GetIAPPurchaseCount(), Player.LifetimeSpendCents));
        Assert.Equal("(10-0)", Player.GetRevCode());
    }
}
