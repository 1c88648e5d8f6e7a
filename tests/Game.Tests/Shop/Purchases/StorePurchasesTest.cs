/*
 * Runs purchases and subscriptions through AndroidIAPManager against a simulated DesktopStore, and
 * checks what the player ends up with. Open builds the device, content, store and manager on one
 * temporary folder, and Reopen disposes the device and opens a new one there, so saved files
 * survive a restart while objects do not. Time only passes through Wait, Run and Reopen, and a
 * purchase task is completed by passing it to Run. Fields such as _device, _store and _manager are
 * replaced by each Open, so templates and store settings from before a Reopen no longer apply to
 * the new session.
 */
namespace Studio.Game.Tests;

/// <summary>Every paid product is granted once, whatever happens between the payment and the grant.</summary>
public sealed class StorePurchasesTest : IDisposable
{
    private const int Pack = 5001;
    private const int Vip = 5002;
    private const int Offer = 5003;
    private const int VipYear = 5004;

    /// <summary>
    /// Shared by all sessions of one test. It holds the player's saves and the store's ledger,
    /// store.json.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("store-").FullName;
    /// <summary>
    /// The time at which the next Open starts its device. Reopen updates it, possibly to an earlier
    /// time.
    /// </summary>
    private DateTime _now = new(2026, 12, 23, 12, 0, 0, DateTimeKind.Utc);
    private TestDevice _device = null!;
    private DesktopStore _store = null!;
    private AndroidIAPManager _manager = null!;

    public StorePurchasesTest() => Open(Pack, Vip, Offer, VipYear);

    private int Gems => _device.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, false);

    private EntityTemplate Product => _device.Player.GetEntityTemplateById(Pack)!;

    public void Dispose()
    {
        // The device goes first, because it works on files in the folder that is deleted next.
        _device.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Amounts are US cents, but other currencies show their own price points instead of a
    /// converted value, such as 999 as ￥1,500. An unknown locale falls back to dollars. No-break
    /// spaces are replaced so that the expected texts can use plain ones.
    /// </summary>
    [Theory]
    [InlineData("en-US", 299, "$2.99")]
    [InlineData("en-US", 399, "$3.99")]
    [InlineData("ja-JP", 999, "￥1,500")]
    [InlineData("hu-HU", 299, "1 290 Ft")]
    [InlineData("de-DE", 1999, "19,99 €")]
    [InlineData("xx", 99, "$0.99")]
    public void Prices_use_the_currency_and_format_of_the_country(string locale, int pennies, string expected) =>
        Assert.Equal(expected, StorePrices.Get(new("a", "", "", pennies), locale).Text.Replace('\u00a0', ' '));

    [Fact]
    public void A_purchase_ends_its_offer_and_is_granted_once()
    {
        StartLTOCommand.Create(Offer).Enqueue();
        var order = new PurchaseOrder { LtoEntityTemplateId = Offer };
        var bought = Run(_manager.PurchaseConsumable(Product, "test", [Give(5)], order));

        Assert.True(bought.Successful);
        // The product's own 80 gems come first, followed by the 5 extra ones that were passed with
        // the purchase.
        Assert.Equal([80, 5], bought.Grants!.Select(grant => grant.GrantAmount));
        Assert.Equal((85, true), (Gems, _device.Player.LtoState[Offer].MarkedFinished));
        // Gives a second grant the time to show up, first in this session and then after a
        // restart.
        Wait(3);
        Reopen();
        Assert.Equal(85, Gems);
    }

    [Theory]
    [InlineData(StoreAnswer.Declines, "PaymentDeclined")]
    [InlineData(StoreAnswer.Breaks, "PurchasingUnavailable")]
    [InlineData(null, "UserCancelled")]
    public void An_unpaid_purchase_grants_nothing(StoreAnswer? answer, string reason)
    {
        // With no answer, the dialog closes without calling pay, which counts as cancelling.
        // Otherwise pay is called and _store.Answer decides the failure.
        _store.Ask = answer is null ? (_, _, _) => Task.CompletedTask : AskAndPay;
        _store.Answer = answer ?? StoreAnswer.Pays;
        var result = Run(_manager.PurchaseConsumable(Product, "test"));

        Assert.Equal((false, reason), (result.Successful, result.ErrorReason));
        Reopen();
        Assert.Equal(0, Gems);
    }

    [Fact]
    public void A_delayed_payment_grants_the_purchase_and_completes_its_offer_after_a_restart()
    {
        StartLTOCommand.Create(Offer).Enqueue();
        _store.Answer = StoreAnswer.Defers;
        _store.Delay = TimeSpan.FromDays(2);
        Assert.Equal("PaymentPending", Run(_manager.PurchaseConsumable(Product, "test", [Give(5)], new() { LtoEntityTemplateId = Offer })).ErrorReason);
        // The first order is still open, so the same product cannot be ordered again.
        Assert.Equal("ExistingPurchasePending", Run(_manager.PurchaseConsumable(Product, "test")).ErrorReason);

        Reopen();
        Assert.Equal(0, Gems);
        var reports = new RevenueReports();
        // Added after the restart, so it counts what this session reports when the payment
        // arrives.
        ServiceLocator.Analytics.AddProvider(reports, new PermissiveAnalyticsSampler());
        // Three days cover the delay of two, and the offer still runs, since its 900_000 seconds
        // are more than ten days.
        Wait(3 * 86400);
        Wait(3);
        Assert.Equal((85, true, 1), (Gems, _device.Player.LtoState[Offer].MarkedFinished, reports.Count));
    }

    [Fact]
    public void A_late_payment_for_an_expired_offer_does_not_end_its_next_run()
    {
        StartLTOCommand.Create(Offer).Enqueue();
        // The order is made during the first run and paid during the second. It has to identify
        // its run, because the offer's id is the same for both.
        var order = LTOManager.Order(Offer);
        MarkLTOCompleteCommand.Create(Offer, didPurchase: false).Enqueue();
        // One second more than the offer's duration, so that it can start again.
        Wait(900_001);
        StartLTOCommand.Create(Offer).Enqueue();
        Assert.True(Run(_manager.PurchaseConsumable(Product, "test", [], order)).Successful);
        Assert.Equal((80, false), (Gems, _device.Player.LtoState[Offer].MarkedFinished));
    }

    [Fact]
    public void Repeated_purchases_are_each_granted_once_while_cloud_saves_fail()
    {
        string account = TestDevice.PlayerId.ToString();
        // The grants reach the player, but the progress cannot be stored in the cloud.
        _device.Cloud.SaveFails = true;
        Assert.True(Run(_manager.PurchaseConsumable(Product, "test")).Successful);
        Assert.True(Run(_manager.PurchaseConsumable(Product, "test")).Successful);

        // Progress that is only saved on this device could still lose to another one, so the store keeps both payments.
        Wait(60);
        Assert.Equal((160, 2), (Gems, _store.GetUnfinished(account).Count));
        _device.Cloud.SaveFails = false;
        // Once a cloud save succeeds, the manager may finish both payments, and the gems stay at
        // 160.
        _device.Simulation.ForceSave();
        Wait(60);
        Assert.Equal((160, 0), (Gems, _store.GetUnfinished(account).Count));
    }

    [Fact]
    public void A_saved_purchase_is_not_granted_again_if_the_game_is_killed_before_finishing_it()
    {
        string book = Path.Combine(_folder, "store.json");
        StartLTOCommand.Create(Offer).Enqueue();
        // Copies the ledger at the moment the purchase is announced, when it still lists the
        // payment as unfinished. File.Copy throws if the target exists, so the event may come only
        // once.
        ConsumablePurchasedModelEvent.Subscribe(_device.Player, _ => File.Copy(book, book + ".paid"));
        Assert.True(Run(_manager.PurchaseConsumable(Product, "test", [], new() { LtoEntityTemplateId = Offer })).Successful);

        // The game is killed before it can finish the purchase in the store.
        File.Move(book + ".paid", book, overwrite: true);
        Reopen();
        // The ledger offers the payment again, but the player's record already contains it. The
        // gems stay at 80, the offer counts as completed once, and the payment is then finished in
        // the store.
        Assert.Equal((80, 1), (Gems, _device.Player.LtoState[Offer].CompletionCount));
        Assert.Empty(_store.GetUnfinished(TestDevice.PlayerId.ToString()));
    }

    [Fact]
    public void An_unfinished_purchase_is_granted_only_to_its_account_and_once_its_product_is_available()
    {
        // Bought directly in the store for another account, so the manager must leave it alone.
        // The final 80 gems, not 160, show that it is still ignored later.
        Run(_store.Purchase("example.pellomar.zomper.pack", "815", ""));
        Reopen();
        Assert.Equal(0, Gems);

        // The game is killed right after the payment.
        UpdateManager.Instance.Deregister(_manager);
        Run(_store.Purchase("example.pellomar.zomper.pack", TestDevice.PlayerId.ToString(), ""));
        // Only the subscription is loaded this time. The pack has no template, so its payment must
        // wait instead of being lost.
        Reopen(Vip);
        Assert.Equal(0, Gems);
        Reopen();
        Assert.Equal(80, Gems);
    }

    [Fact]
    public void Purchases_become_available_when_a_store_that_was_offline_at_startup_recovers()
    {
        UpdateManager.Instance.Deregister(_manager);
        _store.IsReachable = false;
        // A fresh manager has to start while the store is unreachable, as the one from Open has
        // already loaded its products.
        ServiceLocator.IapManager = _manager = new();
        Assert.False(Run(_manager.Init()));
        Wait(60);
        Assert.Equal("iap_transaction_failed_no_mapping", Run(_manager.PurchaseConsumable(Product, "test")).ErrorReason);

        _store.IsReachable = true;
        // The manager is not initialized again here. It has to retry by itself within this wait.
        Wait(30);
        Assert.True(_manager.HasCompletedLoading);
        Assert.True(Run(_manager.PurchaseConsumable(Product, "test")).Successful);
    }

    [Fact]
    public void Only_one_of_two_simultaneous_purchases_succeeds()
    {
        // Both calls are made before any time passes, so the second one meets an unfinished first
        // one.
        var first = _manager.PurchaseConsumable(Product, "test");
        var second = _manager.PurchaseConsumable(Product, "test");

        Assert.True(Run(first).Successful);
        Assert.False(Run(second).Successful);
        Assert.Equal(80, Gems);
    }

    [Fact]
    public void A_subscription_starts_with_a_free_trial_renews_and_ends_after_cancellation()
    {
        var vip = _device.Player.GetEntityTemplateById(Vip)!;
        Assert.True(Run(_manager.PurchaseSubscription(vip, "test")));
        Assert.True(_device.Player.IsSubscriptionActive);
        // The trial is active but costs nothing until its three days are over.
        Assert.Equal(0, _device.Player.LifetimeSpendSubscriptionCents);

        // Half a day past the trial, the first week of 299 has been paid.
        Wait(3.5 * 86400);
        Wait(2);
        Assert.Equal((true, 299), (_device.Player.IsSubscriptionActive, _device.Player.LifetimeSpendSubscriptionCents));

        _store.Cancel(_device.Player.Subscriptions.ActiveSubscriptions[0].SubscriptionId);
        Reopen();
        Assert.True(_device.Player.IsSubscriptionActive);
        // The paid week ends on day 3 + 7 = 10. The test is now at about day 11.5, so the
        // cancelled subscription has moved to the inactive ones.
        Wait(8 * 86400);
        Wait(2);
        Assert.Equal((false, 299, 1), (
            _device.Player.IsSubscriptionActive, _device.Player.LifetimeSpendSubscriptionCents, _device.Player.Subscriptions.InactiveSubscriptions.Count));
    }

    [Fact]
    public void Renewals_during_an_absence_are_counted_and_the_free_trial_is_granted_only_once()
    {
        var vip = _device.Player.GetEntityTemplateById(Vip)!;
        Run(_manager.PurchaseSubscription(vip, "test"));
        Assert.Equal("subscriber_trial", _device.Player.AreAdsDisabledReason);
        // Day 25. Payments were due on days 3, 10, 17 and 24, which makes four.
        Reopen(after: TimeSpan.FromDays(3 + (3 * 7) + 1));
        Assert.Equal((true, 4 * 299), (_device.Player.IsSubscriptionActive, _device.Player.LifetimeSpendSubscriptionCents));

        _store.Cancel(_device.Player.Subscriptions.ActiveSubscriptions[0].SubscriptionId);
        // The last payment lasts until day 31, and this is day 33.
        Reopen(after: TimeSpan.FromDays(8));
        Assert.False(_device.Player.IsSubscriptionActive);
        // The template has to be fetched again, because Reopen created a new player. Its promotion
        // is now 0 days, so the purchase below is charged at once as the fifth payment.
        vip = _device.Player.GetEntityTemplateById(Vip)!;
        Assert.Equal(0, vip.Components.Iap.NativePromotionDuration);
        Run(_manager.PurchaseSubscription(vip, "test"));
        Assert.Equal(("subscriber", 5 * 299), (_device.Player.AreAdsDisabledReason, _device.Player.LifetimeSpendSubscriptionCents));
    }

    /// <summary>
    /// Only the player record reaches another device. Its store learns from it which subscriptions are active, and can cancel them.
    /// </summary>
    [Fact]
    public void A_subscription_is_renewed_and_can_be_cancelled_on_every_device()
    {
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test"));
        ForgetStore();
        Reopen(after: TimeSpan.FromDays(3 + (3 * 7) + 1));
        Wait(2);
        Assert.Equal((true, 4 * 299), (_device.Player.IsSubscriptionActive, _device.Player.LifetimeSpendSubscriptionCents));
        // The subscription is already active according to the player record, so buying it again is
        // refused.
        Assert.False(Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test")));

        _store.Cancel(_device.Player.Subscriptions.ActiveSubscriptions[0].SubscriptionId);
        Reopen();
        // Lets the cancellation reach the player record before the ledger is deleted. The new
        // store can learn of it only from there.
        Wait(2);
        ForgetStore();
        Reopen(after: TimeSpan.FromDays(8));
        Assert.Equal((false, 4 * 299), (_device.Player.IsSubscriptionActive, _device.Player.LifetimeSpendSubscriptionCents));
        Assert.Equal(0, _device.Player.GetEntityTemplateById(Vip)!.Components.Iap.NativePromotionDuration);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_yearly_subscription_survives_a_visit_with_the_clock_two_years_ahead(bool isElsewhere)
    {
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(VipYear)!, "test"));
        _store.Cancel(_device.Player.Subscriptions.ActiveSubscriptions[0].SubscriptionId);
        Reopen();
        Wait(2);
        if (isElsewhere)
        {
            ForgetStore();
        }

        // Two years are longer than the paid 365 days, so the subscription looks expired. Going
        // back must revive it without a second charge of 3999.
        Reopen(after: TimeSpan.FromDays(730));
        Assert.False(_device.Player.IsSubscriptionActive);
        Reopen(after: TimeSpan.FromDays(-730));
        Assert.Equal((true, 3999), (_device.Player.IsSubscriptionActive, _device.Player.LifetimeSpendSubscriptionCents));
    }

    [Fact]
    public void A_subscription_cancelled_with_the_clock_ahead_ends_and_a_pending_order_does_not_block_a_new_one()
    {
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test"));
        Reopen(after: TimeSpan.FromDays(400));
        _store.Cancel(_device.Player.Subscriptions.ActiveSubscriptions[0].SubscriptionId);
        // The yearly plan is ordered but not paid, and this order is also dated 400 days ahead.
        _store.Answer = StoreAnswer.Defers;
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(VipYear)!, "test"));
        Reopen(after: TimeSpan.FromDays(-399));
        Assert.True(_device.Player.IsSubscriptionActive);
        // Corrects times in the player record that lie ahead of the clock, and the save below
        // keeps the result for the next session.
        StoredTimes.Mend(_device.Player, GameTime.Now);
        _device.Simulation.ForceSave();
        // About day 13 after the purchase, beyond the trial and one paid week, which end on day
        // 10.
        Reopen(after: TimeSpan.FromDays(12));
        Assert.False(_device.Player.IsSubscriptionActive);
        Assert.True(Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(VipYear)!, "test")));
    }

    /// <summary>
    /// The clock was six days ahead on one visit, and has been corrected. A subscription that is cancelled now must not be renewed within these six
    /// days.
    /// </summary>
    [Fact]
    public void A_subscription_cancelled_after_the_clock_was_ahead_is_not_renewed_again()
    {
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test"));
        // The visits are on days 0, 6 and 1, counted from the purchase.
        foreach (int days in new[] { 0, 6, -5 })
        {
            Reopen(after: TimeSpan.FromDays(days));
            // Ticks are units of 100 nanoseconds, so two appended zeros give nanoseconds since
            // 1970.
            ServiceLocator.Time.Synchronize($"{(_now - DateTime.UnixEpoch).Ticks}00");
            Wait(1);
        }

        // Proves the setup: the service still remembers day 6 while the game is back on day 1.
        Assert.True(ServiceLocator.Time.LatestTime > GameTime.Now.AddDays(4));
        _store.Cancel(_device.Player.Subscriptions.ActiveSubscriptions[0].SubscriptionId);
        // Day 4, after the trial's end on day 3 but before the remembered day 6.
        Reopen(after: TimeSpan.FromDays(3));
        Assert.False(_device.Player.IsSubscriptionActive);
    }

    /// <summary>
    /// If <paramref name="isElsewhere"/> is true, another device was offline, and sold the second plan without knowing about the first one. A second
    /// year is then paid at once, but only starts when the first one is over.
    /// </summary>
    [Theory]
    [InlineData(Vip, false, 3999, 3999 + 299 + 299)]
    [InlineData(Vip, true, 3999, 3999 + 299 + 299)]
    [InlineData(VipYear, true, 3999 + 3999, 3999 + 3999)]
    public void A_new_subscription_plan_does_not_shorten_a_year_that_was_already_paid(int plan, bool isElsewhere, int paidInFirstYear, int paidLater)
    {
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(VipYear)!, "test"));
        // Keeps the player as the first device knew it, with the yearly plan, to be merged back
        // later.
        var record = _device.Player.Clone();
        if (isElsewhere)
        {
            // Removes the first plan from both the record and the ledger. The manager is
            // deregistered in between, so that it cannot restore the plan from the store before
            // the file is gone.
            _device.Player.Subscriptions = new();
            _device.Player.Subscriptions.Init(_device.Player);
            _device.Simulation.ForceSave();
            UpdateManager.Instance.Deregister(_manager);
            ForgetStore();
        }

        Reopen(after: TimeSpan.FromDays(5));
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(plan)!, "test"));
        // Merges the first device's record into this one, as when both devices meet. Where the
        // plan was not hidden, this merges an older copy of the same history.
        _device.Player.Replace(record);
        _device.SetFlag("joined", 1);
        _device.Simulation.ForceSave();
        Reopen(after: TimeSpan.FromDays(1));
        // Day 356, still within the first year. A weekly plan bought on day 5 has cost nothing
        // yet, while a second year is already charged.
        Reopen(after: TimeSpan.FromDays(350));
        Assert.Equal((true, paidInFirstYear), (_device.Player.IsSubscriptionActive, _device.Player.LifetimeSpendSubscriptionCents));

        // A cancelled plan still lasts as long as it was paid.
        if (plan == VipYear)
        {
            _device.Player.Subscriptions.ActiveSubscriptions.ToList().ForEach(active => _store.Cancel(active.SubscriptionId));
        }

        // Day 376, eleven days after the first year ended. The weekly plan has been charged twice
        // by now, and the second year is running although it was cancelled.
        Reopen(after: TimeSpan.FromDays(20));
        Assert.Equal((true, paidLater), (_device.Player.IsSubscriptionActive, _device.Player.LifetimeSpendSubscriptionCents));
        Assert.Equal(plan, Assert.Single(_device.Player.Subscriptions.ActiveSubscriptions).EntityTemplateId);
    }

    /// <summary>
    /// The services had lost the accounts, and created a new one for each device. The player then signs in to the same one on both.
    /// </summary>
    [Fact]
    public void A_subscription_renews_for_the_account_whose_player_record_contains_it()
    {
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test"));
        // The store now files the subscription under an account other than the player's. Renewal
        // has to follow the player record instead.
        _store.MoveAccount(TestDevice.PlayerId.ToString(), "4712");
        // Day 11, with payments on days 3 and 10.
        Reopen(after: TimeSpan.FromDays(11));
        Assert.Equal((true, 2 * 299), (_device.Player.IsSubscriptionActive, _device.Player.LifetimeSpendSubscriptionCents));
        _store.Cancel(_device.Player.Subscriptions.ActiveSubscriptions[0].SubscriptionId);
        Reopen(after: TimeSpan.FromDays(30));
        Assert.False(_device.Player.IsSubscriptionActive);
    }

    [Fact]
    public void Purchases_made_with_the_clock_ahead_are_granted_as_soon_as_it_is_corrected()
    {
        // Keeps the manager from granting the two purchases before the clock is set back.
        UpdateManager.Instance.Deregister(_manager);
        string account = TestDevice.PlayerId.ToString();
        Run(_store.Purchase("example.pellomar.zomper.pack", account, ""));
        Run(_store.Purchase("example.pellomar.zomper.vip_year", account, ""));
        // Both payments are now dated 30 days in the future, and must be granted all the same.
        Reopen(after: TimeSpan.FromDays(-30));
        Assert.Equal((80, true), (Gems, _device.Player.IsSubscriptionActive));

        // The plan that was chosen last replaces the other one, whatever their dates.
        Assert.True(Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test")));
        // The yearly plan may remain active for its paid time, so only plans that are not
        // cancelled are compared.
        Assert.Equal(Vip, Assert.Single(_device.Player.Subscriptions.ActiveSubscriptions, s => s.Terms.CancelledOn is null).EntityTemplateId);
    }

    [Fact]
    public void A_payment_that_stays_pending_blocks_its_product_for_only_a_few_days()
    {
        _store.Answer = StoreAnswer.Defers;
        // Without a delay, the deferred payment never arrives.
        _store.Delay = null;
        Run(_manager.PurchaseConsumable(Product, "test"));
        _store.Answer = StoreAnswer.Pays;
        Assert.Equal("ExistingPurchasePending", Run(_manager.PurchaseConsumable(Product, "test")).ErrorReason);
        Reopen(after: TimeSpan.FromDays(4));
        Assert.True(Run(_manager.PurchaseConsumable(Product, "test")).Successful);
        // Only the second order was paid, so it grants 80 gems once.
        Assert.Equal(80, Gems);
    }

    /// <summary>The old plan stays active until the new one has been paid.</summary>
    [Fact]
    public void A_pending_plan_change_blocks_other_plans_and_then_replaces_the_old_one()
    {
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test"));
        _store.Answer = StoreAnswer.Defers;
        _store.Delay = TimeSpan.FromDays(2);
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(VipYear)!, "test"));
        _store.Answer = StoreAnswer.Pays;
        // Refused because the yearly order is still open, even though the store would now accept
        // payment.
        Assert.False(Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test")));
        Assert.True(_device.Player.AwaitsSubscription);
        // The yearly plan is paid on day 2, before the weekly trial ends on day 3. The weekly plan
        // is therefore never charged, and the total stays at 3999.
        Reopen(after: TimeSpan.FromDays(2.5));
        Wait(40 * 86400);
        Wait(2);
        Assert.Equal(VipYear, Assert.Single(_device.Player.Subscriptions.ActiveSubscriptions).EntityTemplateId);
        Assert.Equal(3999, _device.Player.LifetimeSpendSubscriptionCents);
    }

    [Fact]
    public void A_player_who_switches_plans_pays_for_only_one()
    {
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test"));
        Assert.False(Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test")));
        Assert.True(Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(VipYear)!, "test")));
        // Long enough for several weekly payments, had the first plan continued to renew.
        Wait(40 * 86400);
        Wait(2);

        Assert.Equal(VipYear, Assert.Single(_device.Player.Subscriptions.ActiveSubscriptions).EntityTemplateId);
        Assert.Equal(3999, _device.Player.LifetimeSpendSubscriptionCents);
    }

    [Fact]
    public void A_subscription_starts_even_if_the_store_goes_offline_right_after_the_payment()
    {
        // The payment goes through before the connection is lost, so the purchase call reports
        // failure for something that was paid.
        _store.Ask = (_, _, pay) =>
        {
            pay();
            _store.IsReachable = false;
            return Task.CompletedTask;
        };
        Assert.False(Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test")));
        _store.IsReachable = true;
        // The manager has to find the payment by itself once the store can be reached again.
        Wait(70);
        Assert.True(_device.Player.IsSubscriptionActive);
    }

    /// <summary>A folder with the name of the temporary file makes every save of the store fail.</summary>
    [Fact]
    public void A_subscription_from_another_device_is_renewed_even_if_the_store_cannot_save()
    {
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test"));
        ForgetStore();
        Directory.CreateDirectory(Path.Combine(_device.App.DataFolder, "store.json.new"));
        // Day 8 lies between the payments of days 3 and 10, so one is counted. The blocking folder
        // is still there after reopening.
        Reopen(after: TimeSpan.FromDays(8));
        Assert.Equal((true, 299), (_device.Player.IsSubscriptionActive, _device.Player.LifetimeSpendSubscriptionCents));
        // A new purchase that cannot be recorded is refused, and nothing is granted.
        Assert.Equal("PurchasingUnavailable", Run(_manager.PurchaseConsumable(Product, "test")).ErrorReason);
        Assert.Equal(0, Gems);
    }

    [Fact]
    public void A_purchase_succeeds_even_if_the_store_cannot_save_right_after_the_payment()
    {
        // The blocking folder appears only after pay has returned, so the payment itself was still
        // recorded.
        _store.Ask = (_, _, pay) =>
        {
            pay();
            Directory.CreateDirectory(Path.Combine(_device.App.DataFolder, "store.json.new"));
            return Task.CompletedTask;
        };
        Assert.True(Run(_manager.PurchaseConsumable(Product, "test")).Successful);
        Assert.Equal(80, Gems);
    }

    [Fact]
    public void An_order_that_could_not_be_cancelled_at_first_can_be_cancelled_later()
    {
        _store.Answer = StoreAnswer.Defers;
        _store.Delay = TimeSpan.FromDays(1);
        Run(_manager.PurchaseSubscription(_device.Player.GetEntityTemplateById(Vip)!, "test"));
        string file = Path.Combine(_device.App.DataFolder, "store.json");
        using var ledger = System.Text.Json.JsonDocument.Parse(File.ReadAllBytes(file));
        // The order is unpaid and not yet an active subscription of the player, so its id is read
        // from the ledger.
        string order = ledger.RootElement.GetProperty("Subscriptions")[0].GetProperty("Id").GetString()!;
        Directory.CreateDirectory(file + ".new");
        // The failed cancellation must not count as done, or the second call could leave the file
        // unchanged.
        Assert.ThrowsAny<Exception>(() => _store.Cancel(order));
        Directory.Delete(file + ".new");
        _store.Cancel(order);
        // The delay of one day has passed, and the new store has read the ledger from disk. The
        // payment would have started the subscription if the cancellation had not been saved.
        Reopen(after: TimeSpan.FromDays(2));
        Assert.False(_device.Player.IsSubscriptionActive);
    }

    [Theory]
    [InlineData("\"Payments\"", "\"Paymemts\"")]
    [InlineData("\"Subscriptions\"", "\"Subscriptiona\"")]
    [InlineData("\"Purchase\"", "\"Purchasd\"")]
    [InlineData("\"ProductId\"", "\"ProductIe\"")]
    [InlineData("\"Subscriptions\":[]", "\"Subscriptions\":null")]
    public void A_ledger_with_a_missing_member_is_set_aside_and_the_store_still_sells(string sound, string damaged)
    {
        // Leaves an open order in the ledger, so that it contains the members that the cases
        // rename.
        _store.Answer = StoreAnswer.Defers;
        _store.Delay = null;
        Run(_manager.PurchaseConsumable(Product, "test"));
        string file = Path.Combine(_folder, "store.json");
        // A sound ledger must survive a restart without being set aside.
        Reopen();
        Assert.False(File.Exists(file + ".damaged"));

        string book = File.ReadAllText(file).Replace(sound, damaged, StringComparison.Ordinal);
        File.WriteAllText(file, book);
        Reopen();
        // The open order is gone with the damaged ledger, so the same product can be bought at
        // once. The damaged text is kept unchanged beside the new file.
        Assert.True(Run(_manager.PurchaseConsumable(Product, "test")).Successful);
        Assert.Equal((80, book), (Gems, File.ReadAllText(file + ".damaged")));
    }

    /// <summary>
    /// Stands for a player who confirms immediately. The result of pay is not needed, as
    /// _store.Answer determines the outcome.
    /// </summary>
    private static Task AskAndPay(StoreProduct product, StorePrice price, Func<StoreAnswer> pay)
    {
        pay();
        return Task.CompletedTask;
    }

    private static Grant Give(int gems) => new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = gems };

    private static EntityTemplate Sell(int etid, IAPComponent product) =>
        new() { EntityTemplateId = etid, Tags = { EntityTag.Iap }, Components = new() { Iap = product } };

    /// <summary>
    /// Starts a session at _now with only the given products loaded. The content has to be in the
    /// player before the offers start, and the store in the app before the manager is initialized.
    /// </summary>
    private void Open(params int[] sold)
    {
        _device = TestDevice.Start(folder: _folder, time: _now);
        // Every product the tests know. Those that are not in sold have no template in the
        // session.
        var all = new Dictionary<int, (string, EntityTemplate)>
        {
            [Pack] = ("e_iap_pack", Sell(Pack, new() { MsrpPennies = 99, NativeBindings = { ["Android"] = "pack" }, Grants = { Give(80) } })),
            [Vip] = ("e_iap_vip", Sell(Vip, new()
            {
                MsrpPennies = 299,
                NativeBindings = { ["Android"] = "vip" },
                SubscriptionDurationDays = 7,
                FreePromotionDurationDays = 3,
                SubscriptionGroupId = GameConstants.MainSubscriptionGroupId,
            })),
            [VipYear] = ("e_iap_vip_year", Sell(VipYear, new()
            {
                MsrpPennies = 3999,
                NativeBindings = { ["Android"] = "vip_year" },
                SubscriptionDurationDays = 365,
                SubscriptionGroupId = GameConstants.MainSubscriptionGroupId,
            })),
            [Offer] = ("e_lto", new()
            {
                EntityTemplateId = Offer,
                Tags = { EntityTag.Lto },
                Components = new() { Lto = new() { IapEntityTemplateId = Pack, DurationSeconds = 900_000, CanRecur = true } },
            }),
        };
        var gems = new ResourceComponent { Storage = ResourceStoragelocation.WalletStorageLocation, MaxValue = 1000 };
        (string, EntityTemplate)[] content =
        [
            ("e_gems", new() { EntityTemplateId = KnownETs.Gems, Components = new() { Resource = gems } }),
            ("e_tuning_global", new() { EntityTemplateId = KnownETs.GlobalTuningEtid, Components = new() { GlobalTuning = new() } }),
            .. sold.Select(id => all[id]),
        ];
        _device.Player.Init(TestLibrary.Load(content), GameTime.Now);
        _device.Player.InitializeExperiments();
        ServiceLocator.LTO.Init();
        _store = new() { Ask = AskAndPay };
        _device.App.Store = _store;
        ServiceLocator.IapManager = _manager = new();
        // The returned task is not awaited. The wait below lets the initialization and the
        // processing of open payments run.
        _manager.Init();
        Wait(2);
    }

    /// <summary>Simulates another device, whose store has sold nothing.</summary>
    private void ForgetStore() => File.Delete(Path.Combine(_device.App.DataFolder, "store.json"));

    private void Reopen(TimeSpan after)
    {
        // Lets pending work run briefly before the session ends.
        _device.App.Advance(0.1);
        // A negative span sets the clock back, which simulates a corrected clock.
        _now = _device.App.Clock.UtcNow + after;
        _device.Dispose();
        Open(Pack, Vip, Offer, VipYear);
    }

    private void Reopen(params int[] sold)
    {
        _now = _device.App.Clock.UtcNow;
        _device.Dispose();
        // Without arguments, every product is sold again.
        Open(sold.Length > 0 ? sold : [Pack, Vip, Offer, VipYear]);
    }

    /// <summary>
    /// Makes one jump and then five steps of 1.1 seconds, so that work which needs several updates
    /// can follow. Wait(2) therefore takes 7.5 seconds of game time.
    /// </summary>
    private void Wait(double seconds)
    {
        _device.App.Advance(seconds);
        ServiceLocator.Time.Update();
        for (int i = 0; i < 5; i++)
        {
            _device.App.Advance(1.1);
            ServiceLocator.Time.Update();
        }
    }

    /// <summary>
    /// Lets 6.5 seconds pass and requires the task to be completed by then, so an operation that
    /// hangs fails the test instead of blocking it. GetResult rethrows the task's own exception.
    /// </summary>
    private T Run<T>(Task<T> task)
    {
        Wait(1);
        Assert.True(task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    private sealed class RevenueReports : IAnalyticsProvider
    {
        public int Count { get; private set; }

        /// <summary>
        /// Counts calls, whatever the amount or quantity, to show that a payment is reported once.
        /// </summary>
        public void LogRevenue(string productId, double amount, int quantity) => Count++;
    }
}
