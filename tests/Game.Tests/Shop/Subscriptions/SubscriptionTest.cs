/*
 * Checks the bookkeeping of subscriptions on the player directly, without any screens: what counts
 * as a payment, when rewards fall due and which subscription is the last one. The constructor sets
 * one reward grant per day; tests then activate subscriptions through Activate, whose expiry times
 * are small plain seconds, and move the game's clock with Wait. Spending is measured in multiples
 * of 999, the price shared by the three products.
 */
namespace Studio.Game.Tests;

public sealed class SubscriptionTest : IDisposable
{
    /// <summary>
    /// Template ids. Monthly and Trial belong to the main subscription group, Other to a different
    /// one, and Rewards is the grant list that subscribers receive.
    /// </summary>
    private const int Monthly = 51, Trial = 52, Other = 53, Rewards = 54;
    private const int Day = 86400;
    private readonly PlayerGame _game = new(
        ("e_monthly", Product(Monthly, GameConstants.MainSubscriptionGroupId, 0)),
        ("e_trial", Product(Trial, GameConstants.MainSubscriptionGroupId, 3)),
        ("e_other", Product(Other, "other", 0)),
        ("e_rewards", new() { EntityTemplateId = Rewards, Components = new() { GrantList = new() { Grants = { PlayerGame.Grant(5, 1) } } } }));

    public SubscriptionTest()
    {
        Player.Tuning.SubscriberRewardGrantList = Rewards;
        Player.Tuning.SubscriberRewardGrantFrequencySeconds = Day;
    }

    private Player Player => _game.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_subscription_payment_is_counted_once_and_a_new_subscription_has_a_reward_due()
    {
        Assert.Null(Player.CheckForSubscriberGrants(_game.Now));
        var subscription = Activate(Monthly, "id", 100);

        Assert.True(Player.IsSubscriptionActive);
        Assert.Equal("subscriber", Player.AreAdsDisabledReason);
        Assert.Equal((999, "(0-10s)"), (Player.LifetimeSpendSubscriptionCents, Player.GetRevCode()));
        Assert.Equal((true, 999), (Player.Subscriptions.LastSubscriptionActive, Player.Subscriptions.LastSubscriptionMsrp));
        Assert.Equal(1, Player.CheckForSubscriberGrants(_game.Now)!.GrantCount);

        // The subscription id decides identity: the same id with an unchanged expiry returns the
        // existing object and adds no spending, even under another product.
        Assert.Same(subscription, Activate(Other, "id", 100));
        Assert.Equal(999, Player.LifetimeSpendSubscriptionCents);
        // A later expiry under the same id counts as a renewal, so the spending becomes 2 × 999 =
        // 1998 while the list still holds one subscription.
        Assert.Same(subscription, Activate(Monthly, "id", 200));
        Assert.Equal((1998, 200), (Player.LifetimeSpendSubscriptionCents, subscription.ExpiresOn.Seconds));
        Assert.Single(Player.Subscriptions.ActiveSubscriptions);

        // A refund shortens the subscription, but doesn't reduce the total spend.
        Activate(Monthly, "id", 150);
        Assert.Equal((1998, 150), (Player.LifetimeSpendSubscriptionCents, subscription.ExpiresOn.Seconds));
    }

    [Fact]
    public void Payments_already_counted_under_a_wrong_clock_are_not_counted_again()
    {
        // The payment count, not the expiry, decides here. The highest count so far is 3, so the
        // later 1, 2 and 3 add nothing and the total stays at 2997; only the fourth payment raises
        // it to 3996.
        foreach (int payments in new[] { 1, 3, 1, 2, 3 })
        {
            Activate(Monthly, "id", 100 * payments, payments);
        }

        Assert.Equal(3 * 999, Player.LifetimeSpendSubscriptionCents);
        Activate(Monthly, "id", 400, payments: 4);
        Assert.Equal(4 * 999, Player.LifetimeSpendSubscriptionCents);
    }

    [Fact]
    public void A_subscription_with_an_out_of_range_expiry_date_is_rejected()
    {
        // Passes milliseconds where seconds are expected, a value about a thousand times too
        // large. The helper's null-forgiving operator only silences the compiler, so a rejection
        // does arrive here as null.
        Assert.Null(Activate(Monthly, "id", DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()));
        Assert.False(Player.IsSubscriptionActive);
        // Saving right afterwards shows that the rejected date left nothing in the player's data
        // that makes the save fail.
        ServiceLocator.SimulationManager.ForceSave();
        Assert.False(MainGame.Instance.IsPanicked);
    }

    [Fact]
    public void A_free_trial_counts_as_spending_only_after_its_renewal()
    {
        Activate(Trial, "id", 100);
        Assert.Equal(("subscriber_trial", 0), (Player.AreAdsDisabledReason, Player.LifetimeSpendSubscriptionCents));

        // The product has three free days, so the first activation costs nothing; the later expiry
        // after them is the first real payment.
        _game.Wait(TimeSpan.FromDays(3));
        Activate(Trial, "id", 200);
        Assert.Equal(("subscriber", 999), (Player.AreAdsDisabledReason, Player.LifetimeSpendSubscriptionCents));
    }

    [Fact]
    public void Claiming_a_subscriber_reward_uses_up_all_due_periods()
    {
        Player.SetGratis(true, _game.Now);
        _game.Wait(TimeSpan.FromDays(1.5));
        var due = Player.CheckForSubscriberGrants(_game.Now)!;
        // One reward is due at the start and another after each full day, so 1.5 days make two.
        Assert.Equal((2, PlayerGame.Grant(5, 1)), (due.GrantCount, due.Grants.Single()));

        Player.ApplySubscriberRewards(due.GrantCount, _game.Now);
        Assert.Null(Player.CheckForSubscriberGrants(_game.Now));
        // Claiming at 1.5 days doesn't move the rhythm: the next reward comes at 2.0 days, only
        // half a day later.
        _game.Wait(TimeSpan.FromDays(0.5));
        Assert.Equal(1, Player.CheckForSubscriberGrants(_game.Now)!.GrantCount);
    }

    [Fact]
    public void The_last_subscription_is_the_active_one_or_else_the_most_recently_expired()
    {
        Player.Subscriptions.InactiveSubscriptions.Add(new[]
        {
            Ended(Monthly, 100, "early"), Ended(Monthly, 300, "first of the last"), Ended(Monthly, 300, "second"), Ended(Other, 900, "other"),
        });
        Player.Subscriptions.Init(Player);
        string? Last(int etid) => Player.Subscriptions.GetLastActiveSubscription(GameConstants.MainSubscriptionGroupId, etid)?.SubscriptionId;

        // Zero asks for any product of the group. Of the two that expired at 300 the first in the
        // list wins, the one at 900 is ignored because its group differs, and Trial has no entry
        // yet.
        Assert.Equal(("first of the last", "first of the last", null), (Last(0), Last(Monthly), Last(Trial)));
        // An active subscription takes precedence even though its expiry of 10 lies before the 300
        // of the ended ones.
        Activate(Trial, "active", 10);
        Assert.Equal(("active", "first of the last"), (Last(0), Last(Monthly)));
    }

    private static EntityTemplate Product(int id, string group, int freeDays) => new()
    {
        EntityTemplateId = id,
        Components = new() { Iap = new() { MsrpPennies = 999, SubscriptionGroupId = group, FreePromotionDurationDays = freeDays } },
    };

    private static Subscription Ended(int etid, long expires, string id) =>
        new() { EntityTemplateId = etid, SubscriptionId = id, ExpiresOn = new() { Seconds = expires } };

    private Subscription Activate(int etid, string id, long expires, int? payments = null) =>
        Player.Subscriptions.ActivateSubscription(etid, expires, "", id, _game.Now, payments)!;
}
