/*
 * Plays the daily cards and the free gifts with real taps, dialogs and adverts, and compares what
 * the screen shows with the saved state and the player's resources. The constructor brings a
 * player who has unlocked both features to the home screen. Hand and Ladder read the saved state,
 * OpenCards and CloseCelebration move between the dialogs, and Run or WaitUntil lets animations
 * and commands finish before the next tap.
 */
namespace Studio.Game.Tests;

/// <summary>A player turns the daily cards and collects the free gifts, starting from the home screen.</summary>
public sealed class DailyBonusByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public DailyBonusByTapsTest()
    {
        _game.StartFirstMatch();
        _game.Do(() =>
        {
            // A fixed seed makes the dealt cards the same in each run.
            _game.Game.Random = new Random(5);
            // The daily bonuses unlock after two matches, and only one has been played here.
            GameState.Player.PlayerStats = new() { GamesPlayed = 2 };
            GameState.Player.GrantResource(KnownETs.ResourceUndoPowerUp, 1, GameTime.Now, new GrantContext(GrantContextType.Admin));
        });
        _game.GoHome();
    }

    /// <summary>
    /// Looked up anew at each use, so it follows reloads and new sets. A test that compares with an
    /// earlier moment must keep a clone.
    /// </summary>
    private static DailyBonusRandomCardsPersistentState Hand => GameState.Player.DailyBonusManager.GetState(KnownETs.DailyBonusCards)!.RandomCards;

    private static DailyBonusRvLadderPersistentState Ladder => GameState.Player.DailyBonusManager.GetState(KnownETs.DailyBonusRvLadder)!.RvLadder;

    private static int Gems => Have(KnownETs.Gems);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Two_daily_cards_can_be_turned_and_pay_the_rewards_they_show()
    {
        // Offline, and with two taps at the same time.
        _game.IsOnline = false;
        _game.Tap("GiftsButton");
        _game.Run(0.5);
        _game.Tap(_game.Find("DailyCardsButton")!, fingers: 2);
        _game.WaitUntil(() => _game.Top is DailyBonusRandomCardsDialog);
        _game.Run(1);
        Assert.Single(_game.FindAll<DailyBonusRandomCardsDialog>());
        var (first, second) = (Hand.FirstCard.Clone(), Hand.SecondCard.Clone());
        var (hadFirst, hadSecond) = (Have(first.GrantSubjectId), Have(second.GrantSubjectId));
        // Both prizes may be the same resource. Amounts of 3 and 5 then raise its total by 8; with
        // different resources only the first amount counts here.
        int paid = first.GrantAmount + (first.GrantSubjectId == second.GrantSubjectId ? second.GrantAmount : 0);

        // Two cards at once, each tapped with two fingers.
        var cards = _game.Find<DailyBonusRandomCardsDialog>().Cards;
        _game.Tap(cards[1].SceneObject, fingers: 2);
        _game.Tap(cards[3].SceneObject, fingers: 2);
        // Only the first of the four touches counts: card 1 is recorded, and card 3 doesn't use up
        // the second prize.
        Assert.Equal((true, 1, false), (Hand.FirstCardClaimed, Hand.FirstCardPlayerIndex, Hand.SecondCardClaimed));
        Assert.Equal(hadFirst + first.GrantAmount, Have(first.GrantSubjectId));
        _game.Run(4);
        Assert.Equal(first, cards[1].Grant);
        // The cards that weren't chosen show the missed prizes and the second prize, in an order
        // that doesn't matter, so both sides are sorted.
        Assert.Equal(Hand.MissedCards.Append(second).OrderBy(Key), cards.Where(card => card.Index != 1).Select(card => card.Grant!).OrderBy(Key));

        // The second card is unlocked by an advert, which the skip button closes.
        _game.Tap("OneMoreButton", times: 2);
        _game.Tap("SkipButton");
        _game.Run(3);
        // A card that is already turned can't be chosen as the second one.
        _game.Tap(cards[1].SceneObject);
        Assert.False(Hand.SecondCardClaimed);
        _game.Tap(cards[4].SceneObject, fingers: 2);
        _game.Run(4);
        Assert.Equal(second, cards[4].Grant);
        Assert.Equal(paid + hadFirst, Have(first.GrantSubjectId));
        // Not an exact sum, because the first prize may have raised the same resource.
        Assert.True(Have(second.GrantSubjectId) > hadSecond);
        Assert.Contains("New cards in", _game.Text("HintText"), StringComparison.Ordinal);
        _game.Tap("DoneButton");
        _game.Run(2);

        // No cards are left. The gifts page is still open, and a tap shows when there will be new ones.
        _game.Tap("DailyCardsButton");
        Assert.IsType<AlertDialog>(_game.Top);
        // The game is offline, so failed downloads are expected and other errors are not.
        Assert.DoesNotContain(_game.Errors, error => !error.StartsWith("Failed to load http", StringComparison.Ordinal));

        static (int Subject, int Amount) Key(Grant grant) => (grant.GrantSubjectId, grant.GrantAmount);
    }

    [Fact]
    public void On_a_new_day_the_open_set_of_cards_is_finished_before_a_new_one_is_dealt()
    {
        OpenCards();
        var cards = _game.Find<DailyBonusRandomCardsDialog>().Cards;
        _game.Tap(cards[0].SceneObject);
        // Cloned after the tap, so it already includes the claimed first card.
        var first = Hand.Clone();
        _game.Run(3);

        // The other card still belongs to the current set, although a new day has started.
        _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(1)));
        _game.Run(2);
        Assert.Equal(first, Hand);
        _game.Do(() => GameState.Player.GratisAccount = true);
        _game.Tap("OneMoreButton");
        _game.Tap("SkipButton");
        _game.Run(3);
        _game.Tap(cards[2].SceneObject);
        // An unclaimed first card is the sign of a new set, because the old one had its first card
        // claimed.
        _game.WaitUntil(() => Hand is { FirstCardClaimed: false }, 10, "No new hand is dealt");
        _game.Run(4);
        // The dialog stayed open and deals the new set to the same card objects, so the list from
        // the start still works.
        _game.Tap(cards[0].SceneObject);
        Assert.Equal((true, 0), (Hand.FirstCardClaimed, Hand.FirstCardPlayerIndex));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_second_card_unlocked_with_an_ad_can_still_be_turned_the_next_day()
    {
        OpenCards();
        _game.Tap(_game.Find<DailyBonusRandomCardsDialog>().Cards[0].SceneObject);
        _game.Run(4);
        _game.Tap("OneMoreButton");
        _game.Tap("SkipButton");
        _game.Run(3);
        _game.Tap("CloseButton");
        _game.Run(1);

        // The card can still be turned on the next day. After that, there is a new set.
        _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(1)));
        _game.Run(2);
        OpenCards();
        // The unlocked second card is remembered although the dialog was closed, so no other
        // advert is offered.
        Assert.Null(_game.Find("OneMoreButton"));
        _game.Tap(_game.Find<DailyBonusRandomCardsDialog>().Cards[2].SceneObject);
        Assert.True(Hand.SecondCardClaimed);
        _game.WaitUntil(() => Hand is { FirstCardClaimed: false }, 10, "No new hand is dealt");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_card_prize_is_paid_once_if_the_game_is_killed_while_the_card_turns()
    {
        OpenCards();
        var cards = _game.Find<DailyBonusRandomCardsDialog>().Cards;
        _game.Tap(cards[2].SceneObject);
        // Taken right after the tap, while the card is still turning. The prize must already be
        // paid and saved by now.
        var hand = Hand.Clone();
        int gems = Gems;
        // Nothing may be saved from here on, as when the process is killed. The reopened game only
        // has what was stored at the tap.
        _game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.StartToScreen();
        _game.GoHome();

        Assert.Equal((hand, gems), (Hand, Gems));
        _game.Tap("GiftsButton");
        _game.Tap("DailyCardsButton");
        _game.WaitUntil(() => _game.Top is DailyBonusRandomCardsDialog);
        Assert.Equal(hand.FirstCard, _game.Find<DailyBonusRandomCardsDialog>().Cards[2].Grant);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_first_gift_is_free_and_each_further_gift_requires_a_video()
    {
        int before = Gems;
        _game.Tap("GiftsButton");
        _game.Tap("FreeGiftsButton");
        // The double tap must pay the 3 gems once.
        _game.Tap("CollectButton", times: 2);
        Assert.Equal(before + 3, Gems);
        CloseCelebration();

        _game.Tap("PlayButton");
        _game.Tap("SkipButton");
        _game.Run(1);
        // A skipped video pays nothing. The index of -1 means that no video gift has been claimed
        // yet; the first one has index 0.
        Assert.Equal((before + 3, -1), (Gems, Ladder.LastRvLadderIndexClaimed));

        _game.Tap("PlayButton", times: 2);
        _game.Tap("RewardButton");
        // The video was watched to its reward this time, and the double tap on the play button
        // still pays only 3 gems.
        _game.WaitUntil(() => Gems == before + 6);
        CloseCelebration();
        Assert.Equal((before + 6, 0), (Gems, Ladder.LastRvLadderIndexClaimed));

        // Without an advert to show, the player gets a message instead of a gift.
        _game.Do(() => DesktopAdNetwork.Current.HasBuyers = false);
        _game.Tap("PlayButton");
        Assert.IsType<AlertDialog>(_game.Top);
        _game.PressBack();
        _game.Run(1);

        // The countdowns end while the dialog is open, and it is updated.
        _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromHours(72.5)));
        // The index returns to -1 when the ladder restarts, and the free gift is available again
        // with it.
        _game.WaitUntil(() => Ladder.LastRvLadderIndexClaimed == -1, 10, "The ladder does not begin anew");
        _game.Tap("CollectButton");
        Assert.Equal(before + 9, Gems);
        Assert.Empty(_game.Errors);
    }

    private void OpenCards()
    {
        // The gifts page stays open under the cards dialog, so after closing that one its button
        // must not be tapped again.
        if (_game.Top is not GiftsDialog)
        {
            _game.Tap("GiftsButton");
        }

        _game.Tap("DailyCardsButton");
        _game.WaitUntil(() => _game.Top is DailyBonusRandomCardsDialog);
        _game.Run(1);
    }

    private void CloseCelebration()
    {
        // The celebration opens with a delay. Going back too early would close the ladder itself,
        // and the next taps would miss their buttons.
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog);
        _game.Run(1);
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is DailyBonusRvLadderDialog);
        _game.Run(1);
    }

    private static int Have(int etid) => GameState.Player.GetResourceValue(etid, GameTime.Now, includeExpiring: true);
}
