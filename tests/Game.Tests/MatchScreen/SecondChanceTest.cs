/*
 * Plays turns on the real table and checks that paid help, with gems, power-ups or videos, has its
 * effect and is charged as shown. Each test prepares a turn with chosen dice, opens its match,
 * taps the offers and compares the gems, the turn state and the dice in the tray. Balances are
 * noted after the player is loaded and before the purchase. Taps with two fingers and skipped
 * videos cover double charges and rewards that weren't earned.
 */
using System.Numerics;

namespace Studio.Game.Tests;

/// <summary>What players can pay for during a turn: undoing a bust, and rolling dice again.</summary>
public sealed class SecondChanceTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    /// <summary>
    /// The game needs the calendar from the other field, and a field initializer can't refer to
    /// another instance field.
    /// </summary>
    public SecondChanceTest() => _game = new StartedGame(time: _time);

    /// <summary>
    /// Reads the current balance at every use, so a test has to copy it into a local before it
    /// spends anything.
    /// </summary>
    private static int Gems => GameState.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true);

    /// <summary>
    /// The query runs again each time it is enumerated, so it finds the dice that are in the tray
    /// at that moment.
    /// </summary>
    private IEnumerable<GameDice> Tray => _game.Table.DiceTrayCells.SelectMany(cell => cell.SceneObject.GetComponentsInChildren<GameDice>());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Undoing_a_bust_is_still_offered_after_leaving_the_match_and_is_charged_once()
    {
        _game.StartToScreen();
        var (id, turn) = StartBust();
        int gems = Gems;
        _game.OpenMatch(id);
        WaitForQuestion();
        _game.Leave();
        // The offer has to come from the stored turn, since the table was left in between.
        _game.OpenMatch(id);
        WaitForQuestion();

        var undo = _game.Table.ZomperPanel.CostLabel.SceneObject;
        // Two fingers press the price at once. A second charge would make the difference 20
        // instead of 10.
        _game.Tap(undo, fingers: 2);
        _game.WaitUntil(() => !_game.Table.ZomperPanel.SceneObject.ActiveSelf && turn.UndoCount > 0);
        _game.Game.Advance(0.5);

        Assert.Equal((10, 1), (gems - Gems, turn.UndoCount));
        // The tray is back to the six dice before the bust, with the 1 still selected. That die is
        // therefore no longer in a row on the board.
        Assert.Equal([5, 1, 2, 3, 4, 4], Tray.Select(die => die.DiceValue));
        Assert.Equal([1], Tray.Where(die => die.IsSelected).Select(die => die.DiceValue));
        Assert.Empty(turn.ActiveBoardState.Rows);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_changed_undo_price_is_shown_before_the_player_is_charged()
    {
        _game.StartToScreen();
        var (id, turn) = StartBust();
        int gems = Gems;
        _game.OpenMatch(id);
        WaitForQuestion();
        var panel = _game.Table.ZomperPanel;
        // The power-up arrives while the panel still asks for gems, so the price on screen is out
        // of date.
        _game.Do(() => GrantResourceCommand.Create(KnownETs.ResourceUndoPowerUp, 1, "test", null).Enqueue().WrapErrors());
        _game.Tap(panel.CostLabel.SceneObject);
        _game.Run(1);
        // The first tap neither spends nor undoes anything. The player has to agree to the new
        // price with another tap.
        Assert.Equal((gems, 1, 0), (Gems, Undos(), turn.UndoCount));

        _game.Tap(panel.AmountLabel.SceneObject);
        _game.WaitUntil(() => turn.UndoCount > 0);
        // The undo used up the power-up and left the gems alone.
        Assert.Equal((gems, 0), (Gems, Undos()));
        Assert.Empty(_game.Errors);

        static int Undos() => GameState.Player.GetResourceValue(KnownETs.ResourceUndoPowerUp, GameTime.Now, includeExpiring: true);
    }

    [Fact]
    public void When_the_high_paying_advert_expires_the_video_button_shows_the_lower_reward_first()
    {
        // Adverts pay well on one day of the week.
        _time.GoTo(DayOfWeek.Monday);
        _game.Do(() => DesktopAdNetwork.Current.HasGoodBuyers = true);
        _game.StartAtHome(matches: 20);
        var (id, _) = _game.StartTurn(turn =>
        {
            // A flag of -1 marks the reroll tutorial as done, which keeps it from getting in the
            // way of the taps.
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            turn.Dice.Add([1, 2, 5, 3, 3, 4]);
        });
        _game.WaitUntil(ServiceLocator.Ads.IsHighCPMRewardedAdSlotReady, 60, "No advert pays well");
        int gems = Gems;
        _game.OpenMatch(id);
        Assert.Equal("×20", _game.Table.TurnVideoLabel.Text);
        _game.Do(() => DesktopAdNetwork.Current.HasGoodBuyers = false);
        // The good buyers are gone before the clock jumps, so the expired advert can't be replaced
        // by another one that pays well.
        _game.Engine.Clock.Skip(3700);
        _game.WaitUntil(() => !ServiceLocator.Ads.IsHighCPMRewardedAdSlotReady() && ServiceLocator.Ads.IsRewardedVideoAvailable());
        Assert.Equal("×20", _game.Table.TurnVideoLabel.Text);
        _game.Tap("TurnVideoButton");
        _game.Run(1);
        // The label was still promising 20, so this tap just corrects it to 5. No dialog has
        // opened.
        Assert.Equal((null, "×5"), (_game.Top, _game.Table.TurnVideoLabel.Text));

        _game.Tap("TurnVideoButton");
        _game.Tap("RewardButton");
        _game.WaitUntil(() => Gems > gems);
        // The player receives the 5 gems that the corrected label announced.
        Assert.Equal(gems + 5, Gems);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_high_scoring_roll_grants_the_cups_shown_even_if_the_booster_has_expired()
    {
        _game.StartAtHome(matches: 42);
        _game.WaitUntil(() => ServiceLocator.Leagues.IsRegistered, 60, "The player is in no league");
        _game.OpenMatch(_game.StartTurn(turn => turn.Dice.Add([1, 1, 1, 1, 3, 4])).Id);
        List<int> booked = [];
        int shown = 0;
        _game.Do(() =>
        {
            GameState.Player.LeagueBooster = new() { Expiration = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddHours(1)), MultiplierPercent = 100 };
            // Collects the cups of each league booking, base and booster share together, so that
            // the sum can be compared with the promise.
            ServiceLocator.Analytics.Counted += (action, values) =>
            {
                if (action == StatsAction.leagues_add_points)
                {
                    booked.Add((int)values[StatsProp.quantity]! + (int)values[StatsProp.leagues_booster_quantity]!);
                }
            };
            var handler = _game.Table.Visit!.Handler;
            // The promise has to be made while the booster is active, because the booster is
            // removed right after it.
            shown = handler.PromiseSuperScoreCups();
            GameState.Player.LeagueBooster = null;
            // Proves that the missing booster lowers the current value. If both were equal, the
            // final comparison couldn't tell the promise from a fresh calculation.
            Assert.InRange(handler.SuperScoreCups, 1, shown - 1);
            handler.HandleLeagueCups(handler.GetCurrentLeagueCupsRewarded([new() { Rows = { new RoundBoardRowState { Dice = { 1, 1, 1, 1 } } } }])).WrapErrors();
        });
        _game.Run(1);
        // Comparing the whole list also rules out a second booking.
        Assert.Equal([shown], booked);
    }

    [Fact]
    public void Watching_a_whole_video_undoes_a_bust_in_a_high_scoring_turn()
    {
        _game.StartToScreen();
        var (id, turn) = _game.StartTurn(turn =>
        {
            turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 1, 1, 1, 1 } });
            turn.LastDice.Add([1, 1, 1, 1, 2, 3]);
            turn.LastSelectedDice.Add([1, 1, 1, 1]);
            // Four ones are set aside, and the remaining 2 and 3 score nothing, so the turn opens
            // as a bust.
            turn.Dice.Add([2, 3]);
        });
        int gems = Gems;
        _game.OpenMatch(id);
        WaitForQuestion();
        _game.Tap("VideoButton");
        _game.Tap("SkipButton");
        _game.Game.Advance(1);
        // A skipped video must not undo the bust, and the offer has to remain for the next tap.
        Assert.Equal(0, turn.UndoCount);

        _game.Tap("VideoButton");
        _game.Tap("RewardButton");
        _game.WaitUntil(() => turn.UndoCount > 0);
        _game.Game.Advance(1);

        // The video replaces the payment: the gems are unchanged, and two video undos are left.
        Assert.Equal((gems, 1, 2), (Gems, turn.UndoCount, GameState.Player.ZomperUndoState.RvsLeft));
        Assert.Equal([1, 1, 1, 1], Tray.Where(die => die.IsSelected).Select(die => die.DiceValue));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Watching_a_whole_video_grants_gems_once_per_turn_and_three_times_a_day()
    {
        _game.StartToScreen();
        var (id, turn) = _game.StartTurn(turn =>
        {
            GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 20 };
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            turn.Dice.Add([1, 2, 5, 3, 3, 4]);
        });
        int gems = Gems;
        _game.OpenMatch(id);
        _game.Tap("TurnVideoButton");
        _game.Tap("SkipButton");
        _game.Game.Advance(1);
        // Skipping grants nothing and leaves the button in place for another try.
        Assert.Equal((gems, true), (Gems, _game.Table.TurnVideoButton.SceneObject.ActiveSelf));

        _game.Tap("TurnVideoButton");
        _game.Tap("RewardButton");
        _game.WaitUntil(() => turn.UsedTurnRv);
        _game.Game.Advance(2);
        // The back key closes the dialog that follows the reward, so that the button on the table
        // can be checked.
        _game.Host.PostKey(Studio.Engine.Key.Escape);
        _game.WaitUntil(() => !ServiceLocator.UI.IsDialogOpen);
        _game.Game.Advance(1);
        Assert.Equal((gems + 5, 1, false), (Gems, GameState.Player.RvGemTimes, _game.Table.TurnVideoButton.SceneObject.ActiveSelf));

        // Clearing UsedTurnRv leaves the daily count as the deciding limit: after 2 videos the
        // button is offered, after 3 it is hidden. The match is reopened so that the table
        // reflects the changed values.
        foreach (int watched in new[] { 2, 3 })
        {
            (turn.UsedTurnRv, GameState.Player.RvGemTimes) = (false, watched);
            _game.Leave();
            _game.OpenMatch(id);
            Assert.Equal(watched < 3, _game.Table.TurnVideoButton.SceneObject.ActiveSelf);
        }

        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Rerolling_selected_dice_is_charged_once_and_cancelling_is_free()
    {
        _game.StartToScreen();
        var (id, turn) = _game.StartTurn(turn =>
        {
            GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 10 };
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            turn.Dice.Add([1, 2, 5, 3, 3, 4]);
        });
        int gems = Gems;
        _game.OpenMatch(id);
        _game.Tap(_game.Table.ReRollPowerUpButton.SceneObject);
        _game.Tap(Tray.First().SceneObject);
        _game.Tap("ReRollCancelButton");
        // Cancelling after a die was chosen leaves both the gems and the dice as they were.
        Assert.Equal((gems, "1 2 5 3 3 4"), (Gems, string.Join(' ', turn.Dice)));

        // The player owns the first power-up, and buys the second.
        foreach (int price in new[] { 0, 15 })
        {
            _game.Tap(_game.Table.ReRollPowerUpButton.SceneObject);
            _game.Tap(Tray.ElementAt(1).SceneObject);
            _game.Tap(_game.Table.ReRollConfirmButton.SceneObject, fingers: 2);
            _game.Game.Advance(2);
            // The difference is measured from the start of the test: 0 after the owned power-up,
            // 15 after the bought one. A double charge by the two fingers would show here.
            Assert.Equal(price, gems - Gems);
        }

        // The die at index 1 was rolled again and may have any value, even its old one. The other
        // five must not change.
        Assert.Equal([1, 5, 3, 3, 4], turn.Dice.Where((_, i) => i != 1));
        Assert.Equal(turn.Dice, Tray.Select(die => die.DiceValue));
        Assert.Empty(_game.Errors);
    }

    /// <summary>The hand points to the button, then to the dice and to the second roll. The back key doesn't skip the tutorial.</summary>
    [Theory]
    [InlineData(1, 100, 100)]
    [InlineData(0, 0, 0)]
    public void The_reroll_tutorial_can_be_completed_even_without_gems_or_power_ups(int owned, int gems, int gemsLeft)
    {
        _game.StartToScreen();
        var (id, turn) = _game.StartTurn(turn =>
        {
            GameState.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 10 };
            GameState.Player.Flags[MatchTutorials.MainFlag] = -1;
            turn.Status = PlayerTurnStatus.StartTurn;
        });
        // The grants are differences, which may be negative. With one power-up owned at the start,
        // owned - 1 gives 0 or -1, and gems - Gems brings the balance to exactly the wanted
        // amount.
        _game.Game.Do(() => PlayerCommand.EnqueueTogether(
            GrantResourceCommand.Create(KnownETs.ResourceReRollPowerUp, owned - 1, "test", null),
            GrantResourceCommand.Create(KnownETs.Gems, gems - Gems, "test", null)));
        _game.OpenMatch(id);
        _game.WaitUntil(() => _game.Table.RollFirstButton.ActiveInHierarchy);
        _game.Tap(_game.Table.RollFirstButton);
        var layer = _game.Table.TutorialContainer;
        // The limit of 200 steps lets a stuck tutorial fail at the flag check below instead of
        // running forever.
        for (int i = 0; i < 200 && GameState.Player.GetFlag(MatchTutorials.ReRollFlag, 0) >= 0; i++)
        {
            if (layer.TapCatcher.ActiveInHierarchy || layer.Hand.SceneObject.ActiveInHierarchy)
            {
                // The back key is pressed before every tap to show that it can't end the tutorial
                // early.
                _game.Game.Do(() => _game.Table.OnEscapePressed());
                // While the tap catcher is active a tap in the middle will do. Otherwise the tap
                // has to hit the spot under the hand.
                _game.TapAt(layer.TapCatcher.ActiveInHierarchy ? Vector3.Zero : layer.Hand.Position);
            }
            else
            {
                _game.Game.Advance(0.25);
            }
        }

        Assert.Equal(-1, GameState.Player.GetFlag(MatchTutorials.ReRollFlag, 0));
        Assert.Equal([5, 5, 5, 5, 5, 5], turn.Dice);
        Assert.Equal(gemsLeft, Gems);
        _game.Game.Advance(1);
        // Selecting a die afterwards shows that the tutorial no longer blocks the table.
        _game.Tap(Tray.First().SceneObject);
        Assert.Single(Tray, die => die.IsSelected);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Creates a turn with one die set aside, whose second roll was a bust.</summary>
    private (string Id, PlayerTurnState Turn) StartBust() => _game.StartTurn(turn =>
    {
        // The die set aside must agree with LastSelectedDice, and the five dice of the second roll
        // contain no 1, no 5 and no three of a kind, so they score nothing.
        turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 1 } });
        turn.LastDice.Add([5, 1, 2, 3, 4, 4]);
        turn.LastSelectedDice.Add(1);
        turn.Dice.Add([2, 3, 4, 6, 6]);
    });

    /// <summary>
    /// Waits for the box inside the panel, because the buttons to be tapped come with it.
    /// </summary>
    private void WaitForQuestion() => _game.WaitUntil(() => _game.Table.ZomperPanel.Box.SceneObject.ActiveInHierarchy);
}
