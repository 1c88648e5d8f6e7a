/*
 * Checks which progress survives when one account is used on a laptop and on a desktop that share
 * the same services. A typical test lets the laptop earn something that doesn't reach the cloud,
 * plays on the desktop, and then opens the laptop with Open or, if both records have moved on,
 * with OpenWithChoice. Gems tell the records apart, because each test grants amounts whose sums
 * show what was kept, lost or counted twice. GameState and MainGame.Instance refer to the current
 * game, so a device has to be made current before they are read directly. Purchases, codes, cups
 * and points follow other rules than gems: they must count exactly once, whichever record is kept.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>One player with two devices, which may be open at the same time, asleep or offline.</summary>
public sealed class TwoDevicesTest : IDisposable
{
    /// <summary>Gems for the promotion code in the default settings of the services.</summary>
    private const int CodeGems = 25;

    /// <summary>
    /// The clock that the laptop is created with. Moving it ahead lets days pass while the games
    /// are closed.
    /// </summary>
    private readonly Calendar _calendar = new();
    private readonly StartedGame _laptop;
    private readonly StartedGame _desktop;
    /// <summary>
    /// The gems of the shared account before a test begins. Expected values are sums on top of it,
    /// so they don't depend on the starting amount.
    /// </summary>
    private readonly int _gems;

    /// <summary>
    /// The laptop creates the account and is closed before the desktop signs in to it. Both devices
    /// therefore start a test closed and with the same progress.
    /// </summary>
    public TwoDevicesTest()
    {
        _laptop = new(time: _calendar);
        _laptop.StartAtHome(matches: 42);
        _gems = Gems(_laptop);
        _laptop.Close();
        _desktop = new(_laptop);
        _desktop.SignInAs(_laptop);
    }

    /// <summary>
    /// The desktop was created from the laptop, so it is disposed of first.
    /// </summary>
    public void Dispose()
    {
        _desktop.Dispose();
        _laptop.Dispose();
    }

    /// <summary>A laptop that is going to sleep may not have time to save to the cloud.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_laptop_waking_from_sleep_does_not_overwrite_progress_made_on_another_device(bool hasTimeToSave)
    {
        Open(_laptop);
        // Saves to the cloud are PUT requests. Only these fail, so the laptop is online in every
        // other respect.
        _laptop.Answering = (request, send) => request.Method == HttpMethod.Put && !hasTimeToSave ? throw new HttpRequestException("The line broke") : send();
        Earn(_laptop, 10);
        _laptop.Run(11);
        _laptop.Sleep();

        Open(_desktop);
        Earn(_desktop, 8000);
        int expected = Gems(_desktop);
        // If the laptop could save, the desktop builds on its 10 gems and has 8010 more than at
        // the start. Otherwise it has 8000 more, and the 10 gems exist on the laptop only.
        Assert.Equal(_gems + 8000 + (hasTimeToSave ? 10 : 0), expected);
        _desktop.Close();

        // The laptop wakes up, notices the other device, and stays open for an hour.
        _laptop.Game.MakeCurrent();
        _laptop.WakeUp();
        _laptop.WaitUntil(() => MainGame.Instance.SessionPanicPopup.SceneObject.ActiveSelf);
        // The version and the number of cup requests are compared after the hour, to prove that
        // the stopped game neither saves nor sends anything.
        int version = GameState.Player.SaveVersion;
        int cups = 0;
        _laptop.Answering = (request, send) =>
        {
            cups += request.RequestUri!.Query.Contains("IncrementScore", StringComparison.Ordinal) ? 1 : 0;
            return send();
        };
        // Without a league no cups would be sent in any case, and the count of 0 below would prove
        // nothing.
        Assert.True(ServiceLocator.Leagues.IsRegistered);
        // Gives the laptop something that it would send if it were still active.
        GameState.Player.LeaguePointsDue.Add(new LeaguePoints { Receipt = "due", Season = ServiceLocator.Leagues.Service.CurrentSeason, Amount = 30 });
        _laptop.Engine.Clock.Skip(3600);
        _laptop.Run(5);
        Assert.Equal((version, 0), (GameState.Player.SaveVersion, cups));
        Assert.Empty(ServiceLocator.LocalNotifs.PendingNotifications);
        _laptop.Close();

        // A laptop that had saved holds nothing that the cloud lacks, so it takes the newer record
        // without asking. Otherwise both records have progress of their own, and the dialog must
        // show the laptop's 10 additional gems against the desktop's total.
        if (hasTimeToSave)
        {
            Open(_laptop);
        }
        else
        {
            Assert.Equal((_gems + 10, expected), OpenWithChoice(_laptop, keepsHere: false));
        }

        Assert.Equal(expected, Gems(_laptop));
        _laptop.Close();
        // The desktop is opened last, to prove that the laptop hasn't replaced the record in the
        // cloud with its old one.
        Open(_desktop);
        Assert.Equal(expected, Gems(_desktop));
    }

    [Fact]
    public void Returning_after_hours_continues_with_the_progress_made_on_another_device()
    {
        Open(_laptop);
        _laptop.Doze();
        Open(_desktop);
        Earn(_desktop, 800);
        _desktop.Close();

        _laptop.Game.MakeCurrent();
        // A new instance is the sign that the game was started anew, rather than continued with
        // the old record in memory.
        var before = MainGame.Instance;
        _laptop.Engine.Clock.Skip(8 * 3600);
        _laptop.WakeUp();
        _laptop.WaitUntil(() => MainGame.Instance != before, what: "The game does not start anew");
        _laptop.WaitForLoad();
        _laptop.Run(5);
        Assert.False(MainGame.Instance.IsPanicked);
        Assert.Equal(_gems + 800, Gems(_laptop));
    }

    [Fact]
    public void Offline_progress_is_kept_if_the_game_was_only_opened_on_another_device()
    {
        Open(_laptop);
        string match = "";
        _laptop.Finish(async () =>
        {
            match = await SampleGame.BeginBotMatch();
            await SampleGame.PlayTurns(match, 4000, 5100);

            // The match will lead to a new level, whose gems are granted on the other device.
            var player = GameState.Player;
            // One point short of the next level: with a threshold of 100 the player has 99, so
            // whatever the match yields is enough to reach it.
            player.LevelState[LevelManager.PlayerLevelConfig] = new() { XpInLevel = ServiceLocator.LevelManager.GetNextLevelTheshold(player, GameTime.Now, LevelManager.PlayerLevelConfig) - 1 };
            await SetFlagCommand.Create("level_is_near", 1).Enqueue();
            return await ServiceLocator.SimulationManager.SaveToCloud();
        });
        // The finished match is in the cloud by now, but the 700 gems that follow are only stored
        // on the laptop.
        _laptop.IsOnline = false;
        Earn(_laptop, 700);
        int expected = Gems(_laptop);
        _laptop.Kill();

        // The other device counts the finished match at its start, which must not be treated as play.
        Open(_desktop);
        _desktop.WaitUntil(() => GameState.Player.ResolvedMatches.Contains(match), what: "The match isn't counted");
        _desktop.Meet<LevelUpDialog>();
        _desktop.GoHome();
        // The desktop's record really has changed in the cloud. Without this check the test could
        // pass although there was nothing to compare.
        Assert.True(Gems(_desktop) > _gems, "The level is not paid");
        _desktop.Close();

        _laptop.IsOnline = true;
        // No choice is answered here, since the gems for the level are no play on the desktop, and
        // the laptop's record wins by itself.
        Open(_laptop);
        Assert.Equal(expected, Gems(_laptop));
        _laptop.Close();
        Open(_desktop);
        Assert.Equal(expected, Gems(_desktop));
    }

    [Fact]
    public void A_player_who_played_on_both_devices_chooses_only_once_which_progress_to_keep()
    {
        Open(_laptop);
        _laptop.IsOnline = false;
        Earn(_laptop, 700);
        _laptop.Kill();
        Open(_desktop);
        Earn(_desktop, 50);
        _desktop.Close();

        _laptop.IsOnline = true;
        // Both devices have earned gems since their last common record, so the game has to ask.
        // The desktop is then opened without a choice, because the answer has settled it for both.
        OpenWithChoice(_laptop, keepsHere: true);
        Assert.Equal(_gems + 700, Gems(_laptop));
        _laptop.Close();
        Open(_desktop);
        Assert.Equal(_gems + 700, Gems(_desktop));
    }

    [Fact]
    public void Purchases_and_promo_codes_from_discarded_local_progress_are_restored_exactly_once()
    {
        Open(_laptop);
        // The purchase and the code still reach the services, but the record that contains their
        // gems doesn't reach the cloud.
        _laptop.Answering = (request, send) => request.Method == HttpMethod.Put ? throw new HttpRequestException("The line broke") : send();
        int bought = Buy(_laptop);
        Assert.True(EnterCode(_laptop));
        Assert.Equal(_gems + bought + CodeGems, Gems(_laptop));
        // The purchase stays unfinished in the store as long as no saved record contains it, which
        // is what allows it to be restored later.
        Assert.Single(GetUnfinished(_laptop));
        int reports = CountReports();
        _laptop.Kill();
        Open(_desktop);
        Earn(_desktop, 50);
        _desktop.Close();

        _laptop.Answering = (_, send) => send();
        OpenWithChoice(_laptop, keepsHere: false);
        // The laptop now has the desktop's record, so the purchase is granted again and only then
        // finished in the store.
        _laptop.WaitUntil(() => GetUnfinished(_laptop).Count == 0);
        // The code was restored with its gems, so it counts as used in the record that was kept,
        // too.
        Assert.False(EnterCode(_laptop));
        // With 100 gems at the start and 80 bought, this is 100 + 50 + 80 + 25 = 255. The laptop's
        // discarded gems came only from the purchase and the code, and both are back.
        Assert.Equal(_gems + 50 + bought + CodeGems, Gems(_laptop));
        // Reports are counted before the kill and after the restart. The sum may be 1 + 0 or 0 +
        // 1, but restoring the purchase must not report it a second time.
        Assert.Equal(1, reports + CountReports());

        // The service knows that the code was used, so it can't be used again even if this record is lost.
        _laptop.WaitUntil(() => GameState.Player.UsedCodesDue.Count == 0, what: "The service doesn't hear of the code");
        Assert.Equal(PromoErrorCodes.UserAlreadyClaimedPromoCode, _laptop.Finish(() => ServiceLocator.PromotionCodeManager.CheckPromotion("HELLO")).ErrorCode);
        _laptop.Close();
        Open(_desktop);
        Assert.False(EnterCode(_desktop));
        Assert.Equal(_gems + 50 + bought + CodeGems, Gems(_desktop));

        int CountReports() => ((DesktopAttribution)_laptop.Game.Attribution).Tracked.Count(token => token == AdjustManager.purchase);
    }

    /// <summary>Also if the game is killed right after the choice.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Purchases_promo_codes_and_league_rewards_from_the_other_device_survive_discarding_its_progress(bool isKilled)
    {
        Open(_laptop);
        _laptop.IsOnline = false;
        Earn(_laptop, 700);
        _laptop.Kill();
        Open(_desktop);
        int bought = Buy(_desktop);
        Assert.True(EnterCode(_desktop));
        _desktop.Do(() => ClaimLeagueRewardsCommand.Create(3, 1, "", [Grant.OfResource(KnownETs.Gems, 40)]).Enqueue().WrapErrors());
        // The purchase is finished here, so the store won't offer it to the laptop again. Its gems
        // can only come from the desktop's record, which is about to be discarded.
        _desktop.WaitUntil(() => GetUnfinished(_desktop).Count == 0);
        _desktop.Close();

        _laptop.IsOnline = true;
        OpenWithChoice(_laptop, keepsHere: true, isKilled);
        // The desktop earned nothing by play, so everything it obtained is added to the laptop's
        // 700 gems. With 100 at the start and 80 bought, this is 100 + 700 + 80 + 25 + 40 = 945.
        int expected = _gems + 700 + bought + CodeGems + 40;
        Assert.Equal(expected, Gems(_laptop));
        Assert.False(EnterCode(_laptop));
        _laptop.Close();
        // Opening the laptop again, and then the desktop, would reveal grants that are paid out at
        // each start.
        Open(_laptop);
        Assert.Equal(expected, Gems(_laptop));
        _laptop.Close();
        Open(_desktop);
        Assert.Equal(expected, Gems(_desktop));
    }

    /// <summary>With either record, and whether or not the player had to choose.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Premium_and_ad_free_time_obtained_on_another_device_also_apply_here(bool isPlayedOnBoth)
    {
        Open(_laptop);
        _laptop.IsOnline = false;
        Earn(_laptop, 700);
        _laptop.Kill();
        Open(_desktop);
        Subscribe(_desktop);
        var forEver = GameTime.Now.AddYears(90);
        _desktop.Do(() => GameState.Player.AdFreeDate = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(forEver));
        // Only gems from play make the records compete. A subscription and ad-free time alone must
        // not lead to a choice, yet they have to reach the laptop all the same.
        if (isPlayedOnBoth)
        {
            Earn(_desktop, 50);
        }

        _desktop.Close();
        _laptop.IsOnline = true;
        if (isPlayedOnBoth)
        {
            OpenWithChoice(_laptop, keepsHere: true);
        }
        else
        {
            Open(_laptop);
        }

        Assert.Equal(_gems + 700, Gems(_laptop));
        // The subscription is checked with the store after the start, so its state isn't reliable
        // before that.
        _laptop.WaitUntil(() => GameState.HasVerifiedSubscriptionStatus);
        Assert.Equal((true, forEver), (GameState.Player.IsSubscriptionActive, GameState.Player.AdFreeDate.ToDateTime()));

        // The subscription can be cancelled here, and the device that sold it finds out.
        _laptop.Do(() => ((DesktopStore)GameApp.Current.Store).Cancel(GameState.Player.Subscriptions.ActiveSubscriptions[0].SubscriptionId));
        _laptop.Finish(ServiceLocator.IapManager.RecoverPurchases);
        _laptop.Close();
        Open(_desktop);
        _desktop.WaitUntil(() => GameState.HasVerifiedSubscriptionStatus);
        Assert.NotNull(_desktop.Finish(() => GameApp.Current.Store.GetSubscriptions(GameState.Player.Id.ToString(System.Globalization.CultureInfo.InvariantCulture)))[0].CancelledOn);
        // A cancelled subscription has a date of cancellation but remains active for the time
        // already paid.
        Assert.True(GameState.Player.IsSubscriptionActive);
    }

    /// <summary>
    /// Seven days are bought. After 5 days 2 are left, and after 10 days the difference is -3,
    /// which the test raises to 0. Time must run from the purchase and not from the moment when the
    /// laptop takes it over.
    /// </summary>
    [Theory]
    [InlineData(0, 7)]
    [InlineData(5, 2)]
    [InlineData(10, 0)]
    public void Ad_free_time_bought_on_another_device_keeps_its_expiry_and_card_packs_are_granted(int daysLater, int daysLeft)
    {
        Open(_laptop);
        _laptop.IsOnline = false;
        Earn(_laptop, 700);
        // Counted before the desktop opens the pack, so that a higher number later must come from
        // there.
        int cards = _laptop.Do(CountCards);
        _laptop.Kill();
        Open(_desktop);
        // The time is given in minutes: 7 * 24 * 60 = 10080, which is seven days.
        Buy(
            _desktop,
            new Grant { GrantType = GrantType.ExtendAdFreeGrant, GrantAmount = 7 * 24 * 60 },
            new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = KnownETs.AlbumPackGreen });
        _desktop.WaitUntil(() => GetUnfinished(_desktop).Count == 0);
        _desktop.Close();

        _laptop.IsOnline = true;
        // Both games are closed while the days pass, so the laptop only learns of the purchase
        // afterwards.
        _calendar.Ahead += TimeSpan.FromDays(daysLater);
        OpenWithChoice(_laptop, keepsHere: true);
        Assert.True(_laptop.Do(CountCards) > cards, "The pack is empty");
        // The tolerance of 0.1 days, or 2.4 hours, allows for the time that passes while the test
        // runs.
        Assert.Equal(daysLeft, Math.Max((GameState.Player.AdFreeDate.ToDateTime() - GameTime.Now).TotalDays, 0), 0.1);

        // Duplicate cards are converted to stars.
        static int CountCards() => GameState.Player.AlbumState?.AlbumEventStates.Values.Sum(album => album.OwnedCards.Count + album.StarsForExchangeAmount) ?? 0;
    }

    /// <summary>Online, they would have been counted before the player chose.</summary>
    [Fact]
    public void Unsent_league_cups_and_event_points_from_discarded_progress_are_counted_once()
    {
        Open(_laptop);
        long day = FindDay();
        int cups = CountCups(_laptop);
        _laptop.IsOnline = false;
        Earn(_laptop, 700);
        Earn(_laptop, 30, day, 5100);
        // The cups and the points wait in the player's record until the services confirm them. The
        // laptop is only killed once both lists have their entry.
        _laptop.WaitUntil(() => GameState.Player is { LeaguePointsDue.Count: 1, EventPointsDue.Count: 1 });
        _laptop.Run(1);
        _laptop.Kill();
        Open(_desktop);
        Earn(_desktop, 50);
        _desktop.Close();

        _laptop.IsOnline = true;
        OpenWithChoice(_laptop, keepsHere: false);
        // The 700 gems are gone with the discarded record, while the 30 cups and 5100 points below
        // must still arrive.
        Assert.Equal(_gems + 50, Gems(_laptop));
        Assert.Equal(cups + 30, CountCups(_laptop));
        Assert.Equal(5100, CountPoints(_laptop, day));
        _laptop.Close();
        Open(_desktop);
        Assert.Equal((cups + 30, 5100), (CountCups(_desktop), CountPoints(_desktop, day)));
    }

    /// <summary>The services only remember the most recent receipts.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void League_cups_and_event_points_already_sent_by_the_other_device_are_not_counted_again(bool keepsHere)
    {
        Open(_laptop);
        long day = FindDay();
        int cups = CountCups(_laptop);
        // The score is sent before the exception is thrown. The services have counted it, but the
        // laptop doesn't know and keeps the entries as due.
        _laptop.Answering = async (request, send) =>
        {
            var answer = await send();
            return request.RequestUri!.Query.Contains("IncrementScore", StringComparison.Ordinal) ? throw new HttpRequestException("The line broke") : answer;
        };
        Earn(_laptop, 30, day, 5100);
        _laptop.WaitUntil(() => GameState.Player is { LeaguePointsDue.Count: 1, EventPointsDue.Count: 1 });
        // The saved record still lists these entries as due, so the desktop will send them as
        // well. Only their receipts tell the services that they were counted before.
        _laptop.Finish(ServiceLocator.SimulationManager.SaveToCloud);
        _laptop.IsOnline = false;
        Earn(_laptop, 700);
        _laptop.Run(1);
        _laptop.Kill();

        Open(_desktop);
        // Twelve more entries push the first receipts out of the services' memory: 30 + 12 = 42
        // cups and 5100 + 12 * 100 = 6300 points. If the laptop sent its old entries now, they
        // would be counted again.
        for (int i = 0; i < 12; i++)
        {
            Earn(_desktop, 1, day, 100);
        }

        Earn(_desktop, 50);
        Assert.Equal((cups + 42, 6300), (CountCups(_desktop), CountPoints(_desktop, day)));
        _desktop.Close();

        (_laptop.IsOnline, _laptop.Answering) = (true, (_, send) => send());
        // The totals must be the same with either record, although the laptop's own one still
        // contains the old entries as due.
        OpenWithChoice(_laptop, keepsHere);
        Assert.Equal((cups + 42, 6300), (CountCups(_laptop), CountPoints(_laptop, day)));
    }

    [Fact]
    public async Task Opening_the_game_on_another_device_waits_for_a_slow_save_on_the_first()
    {
        Open(_laptop);
        Earn(_laptop, 700);
        // It starts at 0, so every save waits until the test releases it.
        var slow = new SemaphoreSlim(0);
        _laptop.Answering = async (request, send) =>
        {
            if (request.Method == HttpMethod.Put)
            {
                await slow.WaitAsync();
            }

            return await send();
        };

        // Both games run at the same time.
        bool isIn = false;
        int refused = 0;
        // Drives the laptop while this test opens the desktop. The laptop is made current inside
        // the task, because its condition reads MainGame.Instance.
        var other = Task.Run(async () =>
        {
            _laptop.Game.MakeCurrent();
            _laptop.WaitUntil(() => MainGame.Instance.IsPanicked);
            // Once the laptop has noticed the other device, it must refuse new progress, which
            // would miss the save already under way. The value becomes 5 if the gems were refused
            // and 0 if they were accepted.
            refused = _laptop.Do(() => GrantResourceCommand.Create(KnownETs.Gems, 5, "test", null).Enqueue()).Result.Successful ? 0 : 5;
            // The save is held back for seven more seconds, during which the desktop has to wait.
            // Releasing 100 at once lets later saves pass without waiting.
            await Task.Delay(7000);
            slow.Release(100);
            // The laptop keeps running until the desktop is in, as it couldn't complete its save
            // otherwise.
            _laptop.WaitUntil(() => Volatile.Read(ref isIn));
        });
        Open(_desktop);
        Assert.Equal(_gems + 700, Gems(_desktop));
        Volatile.Write(ref isIn, true);
        await other;
        Assert.Equal(5, refused);
    }

    [Fact]
    public void Closing_the_window_waits_until_progress_is_saved_to_the_cloud()
    {
        Open(_laptop);
        _laptop.Answering = async (request, send) =>
        {
            // Each save takes a second and a half, so a program that ended without waiting would
            // lose the 700 gems.
            await Task.Delay(request.Method == HttpMethod.Put ? 1500 : 0);
            return await send();
        };
        Earn(_laptop, 700);

        // These are the program's last steps when the player closes the window.
        _laptop.Host.Post(new Engine.HostEvent(Engine.HostEventKind.Quit));
        _laptop.Engine.Run();
        _laptop.Game.FinishSaving();
        // Cuts the laptop off, so that no later save can make up for one that wasn't finished in
        // time.
        _laptop.IsOnline = false;
        Open(_desktop);
        Assert.Equal(_gems + 700, Gems(_desktop));
    }

    /// <summary>
    /// Opens a closed game and waits for its first screen. The device is made current before it
    /// starts, and the empty message proves that no other device has stopped it.
    /// </summary>
    private static void Open(StartedGame device)
    {
        device.OpenAgain();
        device.Game.MakeCurrent();
        device.StartToScreen();
        Assert.Equal("", MainGame.Instance.LastPanickMessage);
    }

    /// <summary>
    /// Opens a game that asks which record to keep, and answers. Returns the gems that the dialog shows for this device and for the other one.
    /// </summary>
    private static (int Here, int Elsewhere) OpenWithChoice(StartedGame device, bool keepsHere, bool isKilled = false)
    {
        device.OpenAgain();
        device.Game.MakeCurrent();
        device.Do(MainGame.Open);
        device.WaitUntil(() => device.Top is SaveChoiceDialog);
        // The dialog gets time to fill its cards before the gems are read from them.
        device.Run(1);
        var dialog = device.Find<SaveChoiceDialog>();
        var shown = (Read(dialog.Here), Read(dialog.Elsewhere));
        // The back button must not get round the choice: the dialog has to stay open for the taps
        // that follow.
        device.PressBack();
        device.Tap(keepsHere ? "Here" : "Elsewhere");
        device.Tap("PlayButton");
        if (isKilled)
        {
            // The grants taken from the discarded record wait in GrantsDue. Killing the game at
            // that moment leaves the choice made but the grants unpaid, so the next start has to
            // pay them.
            device.WaitUntil(() => GameState.Player is { GrantsDue.Count: > 0 });
            device.Kill();
            device.Do(MainGame.Open);
        }

        device.WaitUntil(() => device.View is { State: ScreenState.Shown });
        return shown;

        // The card shows the number with separators, so "1,250" is read as 1250.
        static int Read(SaveChoiceCard card) => int.Parse(card.GemsText.Text, System.Globalization.NumberStyles.AllowThousands, System.Globalization.CultureInfo.InvariantCulture);
    }

    private static int Gems(StartedGame device) => device.Do(() => GameState.Player.GetGems(GameTime.Now));

    /// <summary>
    /// Grants gems by a command, which counts as play. If both devices do this without a save in
    /// between, the game asks which record to keep.
    /// </summary>
    private static void Earn(StartedGame device, int gems) => device.Do(() => GrantResourceCommand.Create(KnownETs.Gems, gems, "test", null).Enqueue().WrapErrors());

    /// <summary>
    /// Adds cups to the league and points to the event of the day, but no gems. Offline, both
    /// remain due in the player's record.
    /// </summary>
    private static void Earn(StartedGame device, int cups, long day, int points)
    {
        device.Do(() => ServiceLocator.Leagues.UpdateScore(cups).WrapErrors());
        device.Do(() => GameEventManager.KeepPoints(day, points).WrapErrors());
    }

    /// <summary>Returns the event that adds up all points of the day.</summary>
    private static long FindDay() => ServiceLocator.Events.GetActiveEvents().Find(timed => timed.Configuration.Scope.Type == EventType.DailyTotalScore)!.UniqueId;

    /// <summary>
    /// Waits until nothing is due before it loads the table, since the score would lack those cups
    /// otherwise. A player who isn't in the table has 0.
    /// </summary>
    private static int CountCups(StartedGame device)
    {
        device.WaitUntil(() => GameState.Player.LeaguePointsDue.Count == 0, 60, "The cups do not arrive");
        device.Finish(ServiceLocator.Leagues.RefreshLeaderboard);
        return ServiceLocator.Leagues.Service.LeagueLeaderboard!.Me?.Score ?? 0;
    }

    /// <summary>
    /// Sends what is due and waits for it, then loads the event's table, so the result is what the
    /// services have counted and not a local sum.
    /// </summary>
    private static int CountPoints(StartedGame device, long day)
    {
        device.Finish(ServiceLocator.Events.SendPoints);
        device.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 60, "The points do not arrive");
        var timed = ServiceLocator.Events.GetEvent(day)!;
        device.Finish(() => ServiceLocator.Events.FetchTable(timed));
        return timed.Leaderboard!.Me?.Score ?? 0;
    }

    /// <summary>
    /// True only if the code was accepted. It is false once the player's record says that the code
    /// was used, on whichever device that was.
    /// </summary>
    private static bool EnterCode(StartedGame device) =>
        device.Finish(() => ServiceLocator.ShopManager.ApplyPromotionCode("HELLO", autoApply: true)).Successful;

    /// <summary>
    /// Buys the first product that is no subscription and grants nothing but gems, and returns
    /// their number. The extra grants come with the purchase but aren't part of the result. The
    /// store is told to approve the payment without asking, and its products must be loaded before
    /// one is chosen.
    /// </summary>
    private static int Buy(StartedGame device, params List<Grant> extra)
    {
        device.Do(() => ((DesktopStore)GameApp.Current.Store).Ask = (_, _, pay) => Task.FromResult(pay()));
        device.WaitUntil(() => ServiceLocator.IapManager.HasCompletedLoading);
        var product = GameState.Player.GetEntityTemplatesByTag(EntityTag.Iap, includeAbstract: false)
            .First(et => et.Components.Iap is { SubscriptionDurationDays: 0, Grants: [{ GrantSubjectId: KnownETs.Gems }] });
        Assert.True(device.Finish(() => ServiceLocator.IapManager.PurchaseConsumable(product, "test", extra)).Successful);
        return product.Components.Iap.Grants[0].GrantAmount;
    }

    private static void Subscribe(StartedGame device)
    {
        device.Do(() => ((DesktopStore)GameApp.Current.Store).Ask = (_, _, pay) => Task.FromResult(pay()));
        device.WaitUntil(() => ServiceLocator.IapManager.HasCompletedLoading);
        Assert.True(device.Finish(() => ServiceLocator.IapManager.PurchaseSubscription(ET.Get(KnownETs.IapVipMonthly01)!, "test")));
    }

    /// <summary>
    /// Lists the purchases that were paid but not yet marked as finished in the store, for the
    /// player who is signed in on this device.
    /// </summary>
    private static IReadOnlyList<StorePurchase> GetUnfinished(StartedGame device) =>
        device.Do(() => GameApp.Current.Store.GetUnfinished(GameState.Player.Id.ToString(System.Globalization.CultureInfo.InvariantCulture)));
}
