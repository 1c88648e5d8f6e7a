/*
 * Drives pick-a-prize through its screens by tapping and compares what is shown with the stored
 * PickPrizeState and the player's resources. Open enters from the lobby card, Pick taps one prize
 * and waits for the state to change, and Restart closes or kills the game and checks that stage,
 * loss and resources come back. SetLoss decides beforehand whether a pick wins or loses. Prizes
 * collect in Run.Rewards and reach the wallet when the pot is paid, so the tests take a snapshot
 * of Wallet before that moment and compare it afterwards.
 */
namespace Studio.Game.Tests;

/// <summary>A player taps from prize to prize in the whole game, and closes it at every step.</summary>
public sealed class PickPrizeByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public PickPrizeByTapsTest()
    {
        _game.Game.Random = new Random(1);
        _game.StartAtHome(matches: 22);
    }

    /// <summary>
    /// Read anew at each access, so it shows the current state after a restart too.
    /// </summary>
    private static PickPrizeState Run => ServiceLocator.PickPrize.GetState();

    /// <summary>
    /// Wallet follows this order, so Wallet[0] is the gems.
    /// </summary>
    private static int[] Kinds { get; } = [KnownETs.Gems, KnownETs.Xp, KnownETs.ResourceUndoPowerUp, KnownETs.ResourceReRollPowerUp];

    /// <summary>The player's amount of each resource that can be won.</summary>
    private static List<int> Wallet => [.. Kinds.Select(kind => GameState.Player.GetResourceValue(kind, GameTime.Now, includeExpiring: true))];

    public void Dispose() => _game.Dispose();

    /// <summary>The announcement opens the game. The pot that is shown, celebrated and granted must be the same.</summary>
    [Fact]
    public void Collecting_at_the_first_jackpot_pays_the_whole_pot_once()
    {
        // Raises the number of games played by one and shows the lobby again until the feature is
        // announced, giving up at 50.
        for (int match = 23; _game.Top is not PickPrizeNewFeatureDialog; match++)
        {
            Assert.True(match < 50, "Pick-a-prize is not announced");
            _game.Do(() =>
            {
                GameState.Player.PlayerStats.GamesPlayed = match;
                ((LobbyScreenView)_game.View!).OnShown(back: false);
            });
            _game.GoHome(typeof(PickPrizeNewFeatureDialog));
        }

        SetLoss(0);
        _game.Tap("GoButton");
        _game.Tap("GotItButton");
        _game.Run(1);
        var before = Wallet;

        // Offline, and with two taps at the same time.
        _game.IsOnline = false;
        for (int stage = 0; stage < 5; stage++)
        {
            Assert.Equal(stage, Run.Stage);
            Pick(stage % 3);
            Assert.Equal(Run.Rewards.Sum(prize => prize.GrantAmount), _game.Find<PickPrizeView>().Pot.Prizes.Sum(prize => prize.GrantAmount));
        }

        // Winning a stage adds to the pot and pays nothing yet.
        Assert.Equal(before, Wallet);
        // A copy, so that the expected prizes stay fixed whatever collecting does to the state.
        var pot = Run.Rewards.ToList();
        _game.Tap("CollectButton", times: 2);
        // Going back instead of taking the pot must leave the run open, so no cooldown has begun.
        _game.Tap("ResumeButton");
        _game.Run(1);
        Assert.False(Run.Cooldown);
        _game.Tap("CollectButton");
        _game.Tap("TakeButton", times: 2);
        _game.WaitUntil(() => _game.Top is IAPCelebrationDialog or SingleRewardCelebrationDialog, 10, "Nothing is celebrated");
        Assert.Equal(pot.Sum(prize => prize.GrantAmount), _game.FindAll<ShopBundleSingleItem>().Where(item => item.GetComponentInParent<BaseDialog>() == _game.Top).Sum(item => item.Grant!.GrantAmount));
        AssertPaid(before, pot);
        _game.IsOnline = true;
        GoBackToLobby();

        // The next flight is free tomorrow, or costs a ticket.
        OpenCard();
        _game.WaitUntil(() => _game.Top is PickPrizeLandingDialog);
        _game.Run(1);
        // The cooldown lasts 20 hours and a little of it is already gone, so the label shows 19
        // full hours.
        Assert.Contains("19h", _game.Find<PickPrizeLandingDialog>().TimerLabel.Text, StringComparison.Ordinal);
        _game.Tap("Tickets");
        _game.WaitUntil(() => _game.Top is TicketPurchaseDialog);
        _game.PressBack();
        _game.Run(1);
        _game.TapTogether("Video", "Tickets");
        _game.Tap("RewardButton");
        WaitForScreen();
        Assert.Null(_game.Top);
        // Both ways to play again were tapped at once, yet just one new run may start: the id goes
        // from 1 to 2, not 3.
        Assert.Equal((2, 0, false), (Run.Id, Run.Stage, Run.Cooldown));
        _game.Tap("BackButton");
        _game.Run(1);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_loss_forfeits_the_pot_unless_the_player_pays_to_continue()
    {
        Open();
        SetLoss(0);
        Pick(0);
        Pick(1);
        var before = Wallet;
        SetLoss(100);
        Pick(0, loses: true);
        _game.TapAt(new System.Numerics.Vector2(0, -940));
        _game.Run(1);
        // The second tap must not pay again: RetryCount becomes 1 and the gems drop by 3, not 6.
        _game.Tap("RetryButton", times: 2);
        _game.Run(2);
        Assert.Equal((2, false, 1), (Run.Stage, Run.Lost, Run.RetryCount));
        Assert.Equal(before[0] - 3, Wallet[0]);

        // A player can't lose twice at the same stage.
        Pick(2);
        // The loss chance is still 100 percent here, so the pick wins because of the paid retry.
        Assert.Equal(3, Run.Stage);

        // If the player can't pay, the shop opens, and the flight isn't lost.
        Pick(3, loses: true);
        // Granting the negative balance empties the gems, so the retry can't be paid.
        _game.Do(() => GameState.Player.GrantResource(KnownETs.Gems, -Wallet[0], GameTime.Now, new GrantContext(GrantContextType.Admin)));
        _game.Tap("RetryButton");
        _game.WaitUntil(() => _game.Top is ShopDialog, 10, "The shop does not open");
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is PickPrizeLoseDialog);
        _game.Run(1);
        Assert.True(Run.Lost);
        before = Wallet;
        _game.Tap("GiveUpButton", times: 2);
        GoBackToLobby();
        Assert.Equal((true, 1), (Run.Cooldown, Run.CompletedCount));
        Assert.Equal(before, Wallet);
        _game.Do(ServiceLocator.LocalNotifs.DoFullSchedule);
        Assert.Contains(ServiceLocator.LocalNotifs.PendingNotifications, message => message.Body == Loc.alize(LocalizationSheet.Notifications, "pick_prize_ready"));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Killing_the_game_neither_loses_progress_nor_duplicates_prizes()
    {
        Open();
        SetLoss(0);
        // Returns as soon as the state changes, so the game is killed without the usual four
        // seconds for showing the prize.
        Pick(0, waits: false);
        Restart(1, isLost: false);

        // The player has lost, and still has to decide whether to pay.
        Open();
        SetLoss(100);
        Pick(0, loses: true);
        Restart(1, isLost: true);
        Open(isLost: true);

        // A restart of the game, as after a long pause, isn't a decision.
        _game.Do(MainGame.Instance.Restart);
        _game.Game.Advance(0.1);
        _game.WaitForLoad();
        _game.GoHome();
        Assert.Equal((1, true, false), (Run.Stage, Run.Lost, Run.Cooldown));
        Open(isLost: true);

        // Closing the game isn't a decision either.
        Restart(1, isLost: true, isKilled: false);
        Open(isLost: true);
        _game.Tap("RetryButton");
        _game.Run(0.1);
        // Restart compares the wallet too, so this shows that the payment and the continued run
        // were both saved within 0.1 seconds.
        Restart(1, isLost: false);

        // All stages are won, but not paid yet. Opening the game again pays the prizes.
        Open();
        SetLoss(0);
        while (Run.Stage < 9)
        {
            Pick(0);
        }

        Assert.NotNull(_game.Find<PickPrizeView>().Stages.ViewAt(9));
        // Wins the last of ten stages, and the kill comes before the pot is paid.
        Pick(0, waits: false);
        Restart(10, isLost: false);
        var before = Wallet;
        var pot = Run.Rewards.ToList();
        OpenCard();
        _game.WaitUntil(() => _game.Top is IAPCelebrationDialog or SingleRewardCelebrationDialog, 10, "The pot is not paid");
        AssertPaid(before, pot);
        // The pot has been paid by now. Stage 10 remains stored, but the card must lead to the
        // landing dialog and its cooldown, not to a second payment.
        Restart(10, isLost: false);
        OpenCard();
        _game.WaitUntil(() => _game.Top is PickPrizeLandingDialog);
        Assert.True(Run.Cooldown);

        // The waiting time ends while the player looks at it.
        _game.Do(() => Run.CooldownTimestamp = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddSeconds(1)));
        // The cooldown now ends in one second, so it runs out before the card is opened again.
        _game.PressBack();
        _game.Run(1);
        OpenCard();
        _game.Tap("Play");
        WaitForScreen();
        // A run that starts after the cooldown resets CompletedCount to 0, whereas one bought with
        // tickets keeps counting.
        Assert.Equal((2, 0, 0), (Run.Id, Run.Stage, Run.CompletedCount));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Equal bounds leave no range to roll in: 0 makes a pick win, and 100 makes it lose unless a
    /// retry was paid at that stage.
    /// </summary>
    private static void SetLoss(int percent)
    {
        foreach (var stage in ServiceLocator.PickPrize.Component.Stages)
        {
            stage.MinLoseChance = stage.MaxLoseChance = percent;
        }
    }

    /// <summary>
    /// Adds up the pot per kind: with 10 gems before and prizes of 5 and 3 gems, 18 are expected.
    /// Prizes of a kind outside Kinds are not compared.
    /// </summary>
    private static void AssertPaid(List<int> before, List<Grant> pot) =>
        Assert.Equal(before.Zip(Kinds, (had, kind) => had + pot.Where(prize => prize.GrantSubjectId == kind).Sum(prize => prize.GrantAmount)), Wallet);

    private void OpenCard()
    {
        _game.TurnCardsTo(PickPrizeFeature.Card);
        _game.Run(0.1);
        _game.Tap("LobbyCard", times: 2);
    }

    private void Open(bool isLost = false)
    {
        OpenCard();
        // A run in progress can open the game directly, without the landing dialog, which is why
        // Play is tapped with TapAny.
        _game.WaitUntil(() => _game.Top is PickPrizeLandingDialog || _game.FindAll<PickPrizeView>().Count > 0);
        _game.TapAny("Play");
        WaitForScreen();
        if (isLost)
        {
            _game.WaitUntil(() => _game.Top is PickPrizeLoseDialog, 10, "The loss is forgotten");
        }
        else
        {
            _game.TapAny("GotItButton");
            _game.Run(1);
        }
    }

    private void WaitForScreen()
    {
        _game.WaitFor<PickPrizeView>();
        _game.Run(1);
    }

    private void Pick(int button, bool loses = false, bool waits = true)
    {
        int stage = Run.Stage;
        _game.Tap(_game.FindAll<PickPrizeButtonItem>()[button].SceneObject, fingers: 2);
        _game.WaitUntil(() => Run.Stage > stage || Run.Lost, 10, "Nothing is picked");
        if (loses)
        {
            _game.WaitUntil(() => _game.Top is PickPrizeLoseDialog, 10, "The loss is not told");
            _game.Run(1);
        }
        else if (waits)
        {
            // Two fingers hit the button at once. The four seconds let a wrong second pick show up
            // before the stage is checked to be exactly one higher.
            _game.Run(4);
            Assert.Equal(stage + 1, Run.Stage);
        }
    }

    private void GoBackToLobby()
    {
        for (int tries = 0; _game.View is not LobbyScreenView; tries++)
        {
            Assert.True(tries < 40, "It does not lead back");
            _game.TapAny("Curtain");
            _game.Run(0.5);
        }

        _game.GoHome();
    }

    /// <summary>Closes or kills the game and opens it again. The flight and the player's resources must be unchanged.</summary>
    private void Restart(int stage, bool isLost, bool isKilled = true)
    {
        var before = Wallet;
        // A kill is simulated by switching persistence off, so closing the game can't save
        // anything that wasn't saved before.
        _game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = !isKilled);
        _game.Reopen();
        _game.StartToScreen();
        Assert.Equal(before, Wallet);
        _game.GoHome();
        Assert.Equal((stage, isLost), (Run.Stage, Run.Lost));
    }
}
