/*
 * Plays the piggy bank through its dialogs and the desktop store and compares the player's gems
 * with the bank's tier and content. The constructor starts each test with 96 gems in the bank of
 * tier 1, and Fill adds more to reach the amount a test needs. Buying pays out the content and
 * moves on to tier 2. The tests disturb this with a conceded match, a delayed payment or a killed
 * game, and then check that gems are neither lost nor counted twice.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>The piggy bank in the whole game: matches fill it and a purchase opens it, despite interruptions at any time.</summary>
public sealed class PiggyBankByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public PiggyBankByTapsTest()
    {
        _game.StartFirstMatch();
        _game.Game.Random = new Random(1);
        _game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 36);
        Fill(96);
        _game.GoHome();
    }

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static (int Tier, int Content) Bank => (ServiceLocator.PiggyBank.GetTier(), ServiceLocator.PiggyBank.Content);

    private DesktopStore Store => (DesktopStore)_game.Game.Store;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Matches_fill_the_piggy_bank_until_it_is_bought_and_a_larger_one_follows()
    {
        _game.WinMatch();
        // A win adds 3 gems, so 96 becomes 99, and the next win makes 102, the amount bought
        // below.
        Assert.Equal((1, 99), Bank);
        _game.TakeRewards(() => _game.Find("HomeButton") is not null);
        _game.GoHome();

        _game.WinMatch();
        _game.TakeRewards(() => _game.Top is PiggyBankPurchaseDialog);
        _game.Tap("LookButton", times: 2);
        _game.WaitUntil(() => _game.Top is PiggyBankDialog);
        int before = Gems;
        _game.Tap("BuyButton", times: 2);
        _game.Tap("StorePayButton", times: 2);
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 20, "Nothing is celebrated");
        Assert.Equal(102, _game.Find<SingleRewardCelebrationDialog>().RewardItem.Grant!.GrantAmount);
        // The buttons were tapped twice, but the 102 gems may arrive just once, and the new bank
        // starts empty.
        Assert.Equal((before + 102, (2, 0)), (Gems, Bank));
        _game.Run(1);
        _game.Tap("Curtain");
        _game.WaitUntil(() => _game.Top is PiggyBankPurchasedDialog, 10, "The next bank is not presented");
        Assert.Contains("300", _game.Text("BodyText"), StringComparison.Ordinal);
        _game.Tap("GreatButton");
        _game.TakeRewards(() => _game.Find("HomeButton") is not null);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Conceding_a_match_does_not_fill_the_piggy_bank()
    {
        _game.Do(async () =>
        {
            string id = await SampleGame.BeginBotMatch();
            await SampleGame.PlayTurns(id, 500, 400);
            // Conceded before PlayMatch opens it, so the game shows a match that is already over.
            await MatchLocalConcedeCommand.Create(id, cancelled: false, timedout: false).Enqueue();
            await ServiceLocator.Zomper.PlayMatch(id, "test", simulateLookingForOpponent: false);
        }).WrapErrors();
        _game.WaitForEnd();
        Assert.Equal((1, 96), Bank);
        Assert.Empty(_game.FindAll<PiggyBankCelebrationAnimation>());
        Assert.Empty(_game.Errors);
    }

    /// <summary>Gems that are added while the payment is pending belong to the next piggy bank.</summary>
    [Fact]
    public void A_delayed_payment_grants_only_the_gems_in_the_piggy_bank_at_purchase_time()
    {
        // 96 + 24 makes 120, the amount that is in the bank when it is bought.
        Fill(24);
        Store.Answer = StoreAnswer.Defers;
        Store.Delay = TimeSpan.FromDays(1);
        int before = Gems;
        Open();
        _game.Tap("BuyButton");
        _game.Tap("StorePayButton");
        _game.Tap("StoreOkButton");
        _game.Run(1);
        // As long as the payment is pending, no gems are paid and the bank keeps its tier and
        // content.
        Assert.Equal((before, (1, 120)), (Gems, Bank));
        _game.Tap("CloseButton");
        Fill(6);

        _game.Reopen();
        _game.StartToScreen();
        Assert.Equal((before, (1, 126)), (Gems, Bank));
        // The time is passed in nanoseconds, hence the nine zeros after the seconds. Moving the
        // clock on by 1.1 days passes the store's delay of one day.
        _game.Do(() => ServiceLocator.Time.Synchronize($"{(long)GameTime.Now.AddDays(1.1).ToUnixTime()}000000000"));
        _game.WaitUntil(() => Gems > before, 30, "The payment does not come");
        // Of the 126 gems, the 120 from the time of purchase are paid, and the 6 added later move
        // to the next bank.
        Assert.Equal((before + 120, (2, 6)), (Gems, Bank));
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData("before the payment")]
    [InlineData("while the pig shakes")]
    [InlineData("at the celebration")]
    public void Killing_the_game_during_a_purchase_neither_loses_nor_duplicates_gems(string moment)
    {
        Fill(54);
        int before = Gems;
        Open();
        _game.Tap("BuyButton");
        bool isPaid = moment != "before the payment";
        if (isPaid)
        {
            _game.Tap("StorePayButton");
            _game.WaitUntil(() => Gems > before, 10, "Nothing was paid");
            // Returns at once for the shaking pig, so that case is killed right after the gems
            // arrive; the other one waits for the celebration.
            _game.WaitUntil(() => moment == "while the pig shakes" || _game.Top is SingleRewardCelebrationDialog, 10, "Nothing is celebrated");
        }

        _game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.StartToScreen();
        // Leaves time for a wrongly repeated payment to arrive before the gems are counted.
        _game.Run(5);
        // 96 + 54 makes 150, which must be either in the wallet or still in the bank.
        Assert.Equal(isPaid ? (before + 150, (2, 0)) : (before, (1, 150)), (Gems, Bank));
    }

    /// <summary>
    /// The piggy bank's dialog opens once as an introduction, then only when the bank can be opened, and then not again for three days.
    /// </summary>
    [Fact]
    public void The_piggy_bank_reminds_the_player_when_it_can_be_bought_at_most_every_three_days()
    {
        Assert.True(PiggyBankDialog.IsNew);
        Open();
        _game.Tap("CloseButton");
        // At 96 gems the introduction has been seen and no reminder is due; 54 more make 150, and
        // then one is.
        Assert.False(PiggyBankDialog.IsNew || PiggyBankDialog.ShouldRemind);
        Fill(54);
        Assert.True(PiggyBankDialog.ShouldRemind);
        Open();
        _game.Tap("CloseButton");
        Assert.False(PiggyBankDialog.ShouldRemind);
        // Moves the next reminder back by 259,260 seconds, three days and a minute, so it is due
        // without waiting.
        _game.Do(() => GameState.Player.PiggyBankState!.NextPurchaseReminderAt.Seconds -= 3 * 86400 + 60);
        Assert.True(PiggyBankDialog.ShouldRemind);
        _game.Do(() => ServiceLocator.LocalNotifs.DoFullSchedule());
        Assert.Contains(ServiceLocator.LocalNotifs.PendingNotifications, message => message.StatsId == LocalNotifManager.StatsPiggyBank);
    }

    private void Fill(int gems)
    {
        _game.Finish(async () =>
        {
            await FillPiggyBankCommand.Create(gems).Enqueue();
            // Saved explicitly, so that the gems survive a later kill with persistence switched
            // off.
            await ServiceLocator.SimulationManager.SaveToCloud();
        });
    }

    /// <summary>Opens the piggy bank with its card, which may not be visible at first.</summary>
    private void Open()
    {
        _game.TurnCardsTo(PiggyBankFeature.Card);
        _game.Run(0.2);
        _game.Tap(_game.Find<PiggyBankCarouselItem>().SceneObject);
        _game.WaitUntil(() => _game.Top is PiggyBankDialog, 10, "The card opens nothing");
        _game.Run(1);
    }
}
