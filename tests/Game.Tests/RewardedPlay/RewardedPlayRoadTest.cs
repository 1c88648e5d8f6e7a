/*
 * Plays rewarded play from joining the experiment to receiving a gift card, through taps, matches
 * and commands in a running game. TakePart comes first in the tests that need the feature, because
 * it restarts the game twice to switch on the game's experiment and then the service's variant.
 * After that, PlayUntil and GiveLevels earn rewards while the tests cut the connection, hold or
 * replace answers, or kill the game. The balance comes from the service's record of the player, so
 * comparing it before and after such a break shows whether a reward was lost or paid twice.
 */
namespace Studio.Game.Tests;

/// <summary>A developer tries rewarded play, in the whole game with its services.</summary>
public sealed class RewardedPlayRoadTest : IDisposable
{
    private const string Email = "ana@example.com";
    private const string FullName = "Ana Example";

    private readonly StartedGame _game = new(isForDevelopers: true);

    /// <summary>
    /// Looked up at every use, because the game is killed and started again within a test and a
    /// stored manager would belong to the earlier run.
    /// </summary>
    private static RewardedPlayManager Rewards => ServiceLocator.RewardedPlay;

    /// <summary>
    /// Needs a loaded rewarded user, so it can only be read after TakePart has waited for one.
    /// </summary>
    private static int Balance => GameState.RewardedUser!.USDPenniesBalance;

    private static string? Tab => LobbyScreenView.Current?.TabContainer.ActiveTab?.TabName;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Playing_turns_fills_earnings_bars_and_the_balance_can_be_cashed_out_as_a_gift_card()
    {
        TakePart(bars: 1);
        _game.MakeNewsOnly("e_rewarded_app_ftue");
        _game.Do(() => GameState.Player.PlayerStats.GamesPlayed++);
        _game.Meet<RewardedAppTutorialDialog>();
        Assert.Equal("$5.00!", _game.Text("ValueText"));
        _game.Tap("GreatButton");
        Follow("e_rewarded_app_ftue");
        _game.Tap("HomeTabButton");

        PlayUntil(() => _game.Top is RewardedProgressiveLtvNotificationDialog);
        FillBar();
        Assert.Equal(25, Balance);

        // While offline, the payment stays pending, also if the game is killed, and matches continue.
        _game.IsOnline = false;
        FillAllButOneTurn();
        // Three more completed turns show that the unpaid bar does not block the match. The
        // balance must still be 25, since nothing can reach the service.
        int turns = GameState.Player.TurnsCompleted;
        PlayUntil(() => GameState.Player.TurnsCompleted == turns + 3);
        Assert.Equal(25, Balance);
        _game.Kill();
        _game.IsOnline = true;
        _game.Start();
        _game.GoHome();
        // The queued event has survived the kill, so the reward dialog comes up during play once
        // the service can be reached, and the balance goes from 25 to 50.
        PlayUntil(() => _game.Top is RewardedProgressiveLtvRewardDialog);
        Collect();
        Assert.Equal(50, Balance);

        // The service has paid, but the game is killed before the player sees it.
        FillAllButOneTurn();
        PlayUntil(() => _game.Top is RewardedProgressiveLtvRewardDialog);
        _game.Kill();
        _game.Start();
        _game.GoHome();
        // The balance is already 100 before the reward dialog appears, because the service paid
        // before the kill. Collecting afterwards must leave it at 100: the dialog only shows the
        // payment and clears the queued event.
        Assert.Equal(100, Balance);
        PlayUntil(() => _game.Top is RewardedProgressiveLtvRewardDialog);
        Collect();
        Assert.Equal(100, Balance);
        Assert.Empty(GameState.Player.RewardedProgressiveQueuedEvents);

        // A missing response doesn't delay any match.
        var answer = new TaskCompletionSource();
        // Answers to rewarded requests wait for this task. Two further turns must complete before
        // it is released, and only then can the reward dialog appear and the balance reach 150.
        _game.Hold("Rewarded", answer.Task);
        FillAllButOneTurn();
        turns = GameState.Player.TurnsCompleted;
        PlayUntil(() => GameState.Player.TurnsCompleted == turns + 2);
        Assert.False(_game.IsHolding("Rewarded"));
        answer.SetResult();
        PlayUntil(() => _game.Top is RewardedProgressiveLtvRewardDialog);
        Collect();
        Assert.Equal(150, Balance);

        _game.GoHome();
        _game.Tap("RewardedAppButton");
        _game.WaitUntil(() => _game.Top is RewardedAppTabDialog, 20, "The bar's button opens nothing");
        _game.PressBack();
        _game.Run(1);
        CashOut();
        _game.Reopen();
        _game.Start();
        // CashOut sends the order twice, so a single gift card record of 150 and a balance of 0
        // prove that the repeated order was not carried out a second time. Reopening first makes
        // sure that this comes from the service and not from memory.
        Assert.Equal((0, 150), (Balance, Assert.Single(GameState.RewardedUser!.GiftcardRecords).USDPenniesWithdrawn));
    }

    [Fact]
    public void Rewards_for_levels_and_purchases_are_paid_once_even_if_the_game_is_killed()
    {
        // Without the earnings bars, only levels and purchases can change the balance in this
        // test.
        TakePart(bars: 0);
        _game.MakeNewsOnly("");
        _game.Do(() => SetFlagCommand.Create("rewarded_app_tutorial_seen", 1).Enqueue()).WrapErrors();

        // The player has already reached level 5, so it isn't offered.
        GiveLevels(400);
        _game.Do(() => AcknowledgeLevelUpCommand.Create(KnownETs.FeaturePlayerLevel).Enqueue()).WrapErrors();
        _game.GoHome();
        _game.Tap("RewardedTabButton");
        _game.WaitUntil(() => GameState.RewardedUser!.ProgressionByApp.Values.Any(app => app.ExtendedOffers.Count > 0), 20, "The offers' time does not run");
        // Offer 101 is missing because its level was reached before the offers were given out. The
        // others have started their time.
        Assert.Equal([102L, 103, 104, 105, 121, 122], GameState.RewardedUser!.ProgressionByApp.Values.Single().ExtendedOffers.Keys.Order());
        _game.Tap("HomeTabButton");

        _game.IsOnline = false;
        GiveLevels(1000);
        _game.Meet<LevelUpDialog>();
        _game.Tap("ClaimButton");
        _game.WaitUntil(() => _game.Top is null, 20, "The level does not close");
        _game.Run(3);
        // The level can be claimed without a connection, but its reward stays unpaid until the
        // service is reached after the restart.
        Assert.Equal(0, Balance);

        _game.Kill();
        _game.IsOnline = true;
        _game.Start();
        _game.Meet<RewardedAppOfferCelebrateDialog>();
        // The celebration after the restart shows that the reached offer was saved on the device
        // and sent later. It pays 25, and level 20 then adds 50, which makes the 75 expected
        // further down.
        Assert.Equal(("Reach level 10", "$0.25"), (_game.Text("HeaderText"), _game.Text("ValueText")));
        _game.Tap("OkButton");
        Assert.Equal((25, "$0.25"), (Balance, _game.Text("RewardedWallet")));

        // Online, the reward is paid immediately.
        GiveLevels(4400);
        _game.Meet<LevelUpDialog>();
        _game.Tap("ClaimButton");
        _game.WaitUntil(() => _game.Top is RewardedAppOfferCelebrateDialog, 20, "The level is not celebrated");
        Assert.Equal("Reach level 20", _game.Text("HeaderText"));
        _game.Tap("OkButton");

        _game.WaitUntil(() => ServiceLocator.IapManager.HasCompletedLoading);
        _game.GoHome();

        // A purchase doesn't count while its offer is hidden, but a later one does.
        var offered = Rewards.Catalog!.OwnOffers.Single(offer => offer.OfferId == 121).Requirements!.Visible[0];
        // This changes the loaded catalog directly. The raised amount makes the visibility
        // requirement of offer 121 fail, and lowering it again below makes the same offer visible.
        offered.CheckAmount++;
        Buy();
        _game.Run(5);
        _game.GoHome();
        // The first purchase leaves the balance at 75 and no reached offer waiting. Otherwise it
        // would be paid as soon as the offer becomes visible, and the second purchase could not be
        // told apart from it.
        Assert.Equal((75, false), (Balance, Rewards.HasReachedOffer));
        offered.CheckAmount--;
        Buy();
        _game.WaitUntil(() => _game.Top is RewardedAppOfferCelebrateDialog, 20, "The purchase is not celebrated");
        _game.Tap("OkButton");
        _game.Run(3);
        Assert.Equal(100, Balance);
        Assert.False(Rewards.HasReachedOffer);
        Assert.Null(_game.Top);

        // If the service no longer knows the player, it rejects everything. It pays once it knows the player again.
        _game.Answering = (request, ask) => request.RequestUri!.AbsolutePath.Contains("Rewarded", StringComparison.Ordinal)
            ? Task.FromResult(new HttpResponseMessage { Content = new StringContent("""{ "Successful": false, "ErrorCode": 1002 }""") })
            : ask();
        GiveLevels(7500);
        _game.Meet<LevelUpDialog>();
        _game.Tap("ClaimButton");
        _game.Run(30);
        // A rejected offer has to remain marked as reached. If it were dropped after the refusal,
        // the player would lose the 75 that bring the balance from 100 to 175 below.
        Assert.True(Rewards.HasReachedOffer);
        _game.Answering = (_, ask) => ask();
        _game.Meet<RewardedAppOfferCelebrateDialog>();
        _game.Tap("OkButton");
        Assert.Equal(175, Balance);
    }

    [Fact]
    public void Rewarded_play_is_hidden_from_players_outside_the_experiment()
    {
        int asked = 0;
        // Counts the requests to the rewarded service and passes them on unchanged, so that the
        // test can show that none are sent for a player outside the experiment.
        _game.Answering = (request, ask) =>
        {
            asked += request.RequestUri!.AbsolutePath.Contains("Rewarded", StringComparison.Ordinal) ? 1 : 0;
            return ask();
        };
        _game.StartAtHome(matches: 40);
        _game.Restart();
        _game.Run(2);
        // The chain yields the first of the three objects that exists, so a null result means that
        // none of them is on the screen.
        Assert.Null(_game.Find("RewardedTabButton") ?? _game.Find("RewardedWallet") ?? _game.Find("RewardedAppButton"));
        Assert.Equal((0, false), (asked, RewardedAppTutorialDialog.ShouldDisplay()));
        Assert.Empty(_game.Errors);
    }

    private void Buy()
    {
        _game.Do(() => ServiceLocator.IapManager.PurchaseConsumable(ET.Get(ET.IdOf("e_iap_gems_01"))!, "test")).WrapErrors();
        _game.Tap("StorePayButton");
    }

    private void GiveLevels(int xp) => _game.Do(() => GrantResourceCommand.Create(KnownETs.Xp, xp, "test", null).Enqueue()).WrapErrors();

    /// <summary>Enables the experiment, and selects a variant of the service's own experiment.</summary>
    private void TakePart(int bars)
    {
        // The order matters: the rewarded user only appears after the game's own experiment is on,
        // and the service's variant is chosen for that user.
        _game.StartAtHome(matches: 12);
        Choose(ExperimentNames.RewardedApp, 1);
        _game.WaitUntil(() => GameState.RewardedUser is not null, 20, "Rewarded play does not begin");
        Choose(KnownRewardedExperiments.ProgressiveLtv, bars);
        // With 0 bars, IsProgressiveLtv may be false before the choice has arrived. The single
        // override shows that the service has really recorded it.
        _game.WaitUntil(() => GameState.RewardedUser?.ExperimentOverrides.Count == 1 && Rewards.IsProgressiveLtv == (bars == 1), 20, "The variant does not come");
    }

    /// <summary>Selects a variant in the developers' list, which restarts the game.</summary>
    private void Choose(string experiment, int variant)
    {
        _game.Open(() => ExperimentOverridesDialog.Display());
        _game.Do(() => _game.Find<ExperimentOverridesDialog>().Override(experiment, variant));
        // Remembered before the list is closed, because closing it replaces the instance.
        // Comparing the two is how the restart is noticed.
        var first = MainGame.Instance;
        _game.PressBack();
        _game.WaitUntil(() => MainGame.Instance != first, 20, "The game does not start anew");
        _game.WaitForLoad();
        _game.GoHome();
    }

    /// <summary>Taps through one match after another until the condition is met.</summary>
    private void PlayUntil(Func<bool> isDone)
    {
        var hand = new TablePlayer(_game);
        // The condition is checked before every step, so nothing is played if it already holds. A
        // step is one action at the table, one finished match or one new match. The limit of 4000
        // steps turns an endless wait into a failure that names the topmost dialog.
        for (int i = 0; !isDone(); i++)
        {
            Assert.True(i < 4000, $"It does not happen; on top is {_game.Top}");
            if (_game.Screen is not { } table)
            {
                _game.GoHome();
                _game.Tap("NewGameButton");
                _game.WaitForTable();
            }
            else if (table.MatchEndSequence.IsShowing)
            {
                // The end sequence gets some time before leaving. The next pass then finds no
                // table and starts another match.
                _game.Run(3);
                _game.GoHome();
            }
            else
            {
                hand.Act(table.Visit!.MatchId);
            }
        }
    }

    private void FillAllButOneTurn()
    {
        // The developers' command brings the bar close to its end, so that a real turn at the
        // table completes it and the usual path to the reward is tested. It relies on the game
        // being started for developers.
        _game.Do(() => AdminCommand.DeveloperAction("IncrementRewardedProgressiveLtvBar").Enqueue()).WrapErrors();
        _game.Run(0.1);
    }

    private void FillBar()
    {
        FillAllButOneTurn();
        PlayUntil(() => _game.Top is RewardedProgressiveLtvRewardDialog);
        Collect();
    }

    private void Collect()
    {
        _game.Tap("ClaimButton");
        _game.Tap("GoOnButton");
        // An empty queue means that the bar is settled and will not be shown again, which the next
        // bar in the test depends on.
        _game.WaitUntil(() => GameState.Player.RewardedProgressiveQueuedEvents.Count == 0, 20, "The bar is not settled");
    }

    /// <summary>Follows the tutorial with this name.</summary>
    private void Follow(string name)
    {
        // The script has to be active before its steps are followed, since FollowTutorial
        // returning false is taken as the end. At most 100 steps are allowed.
        _game.WaitUntil(() => ServiceLocator.UXScripts.ActiveDriver?.ScriptName == name, 20, $"{name} does not begin");
        for (int i = 0; _game.FollowTutorial(); i++)
        {
            Assert.True(i < 100, $"{name} does not end");
        }

        Assert.Equal("rewarded", Tab);
        // Reaching the end is not enough: a tutorial that was put off also stops, but is not
        // marked as complete.
        Assert.True(GameState.Player.IsUXScriptComplete(ET.IdOf(name)), $"{name} was put off");
    }

    /// <summary>Follows the tutorial to the gift cards and orders one. The connection breaks after the service has received the order.</summary>
    private void CashOut()
    {
        bool isCut = false;
        _game.Answering = async (request, ask) =>
        {
            // Requests pass until the first withdrawal. That one still reaches the service, and
            // only its answer is replaced by an exception. From then on isCut is true and requests
            // fail without being sent, so the null answer is never returned.
            var answer = isCut ? null : await ask();
            isCut |= request.RequestUri!.Query.Contains("Action=Withdraw", StringComparison.Ordinal);
            return isCut ? throw new HttpRequestException("The line is gone") : answer!;
        };
        _game.GoHome();
        _game.MakeNewsOnly("e_rewarded_app_cashout_ftue");

        // The tutorial was skipped on the way to the home screen.
        _game.Do(() => GameState.Player.Flags.Remove($"UXScript_{ET.IdOf("e_rewarded_app_cashout_ftue")}"));
        _game.ComeAgain();
        Follow("e_rewarded_app_cashout_ftue");
        _game.Run(1);
        _game.Tap(_game.FindAll<RewardedAppCashOutProductView>()[0].SceneObject);
        _game.Tap("CashOutButton");
        _game.Run(0.5);
        // The form is sent empty first, to check that it is refused with a message about the name
        // before any order is made.
        Assert.Equal("Invalid name", _game.Text("ErrorText"));
        _game.Type("NameInput", FullName);
        _game.Type("EmailInput", Email);
        _game.Type("EmailAgainInput", Email);
        // Two quick taps must not lead to two orders. The single gift card record checked at the
        // end of the test covers this too.
        _game.Tap("CashOutButton", times: 2);
        _game.WaitUntil(() => _game.Top is AlertDialog, 60, "Nobody says that the line is gone");
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is null, 20, "The form does not close");

        // The next attempt finds the existing order.
        _game.Answering = (_, ask) => ask();
        _game.Tap("CashOutButton");
        _game.Run(1);
        _game.Tap(_game.FindAll<RewardedAppCashOutProductView>()[0].SceneObject);
        _game.Run(1);
        // Only the repeated address is typed this time. The form still has to know the name and
        // the first address from the failed attempt, or the order would be refused.
        _game.Type("EmailAgainInput", Email);
        _game.Tap("CashOutButton");
        _game.WaitUntil(() => _game.Top is RewardedAppCashoutSuccessDialog, 20, "There is no gift card");
        Assert.NotNull(_game.Find("RequiresApproval"));
        _game.Tap("OkButton");
        _game.Run(1);
        Assert.Equal((Email, FullName), (GameState.Player.RewardedAppEmail, GameState.Player.RewardedAppName));
        // Personal data must not reach the log. Both words are required in one line because the
        // short one alone also occurs in ordinary words such as "manager".
        Assert.DoesNotContain(_game.Log, line => line.Contains("ana", StringComparison.OrdinalIgnoreCase) && line.Contains("example", StringComparison.OrdinalIgnoreCase));
    }
}
