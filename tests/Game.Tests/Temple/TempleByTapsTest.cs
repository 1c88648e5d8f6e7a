/*
 * Plays the temple by taps in a started game, and checks both the screen and the player state
 * behind it. Enter sets the completed doors and the pickaxes directly and then waits for the door;
 * Dig breaks one tile and waits until its pickaxe is spent, so one blow is counted before the next
 * begins. State and Board are read anew at each use, so once a door is completed, Board is the
 * board of the next one. HearAtHome and ShowHome drive the home screen, where missed celebrations
 * and the reminder appear.
 */
namespace Studio.Game.Tests;

/// <summary>A player taps the way from a pickaxe won in a match to the chest behind a door, in the whole game with its services.</summary>
public sealed class TempleByTapsTest : IDisposable
{
    /// <summary>A Friday, when the temple is open.</summary>
    private static readonly DateTimeOffset _day = new(2027, 2, 12, 12, 0, 0, TimeSpan.Zero);

    private readonly StartedGame _game = new(time: new Calendar(_day));

    public TempleByTapsTest()
    {
        _game.StartAtHome(matches: 40);
    }

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static TempleState State => ServiceLocator.Temple.GetState();

    /// <summary>
    /// DoorsCompleted counts finished doors and is also the zero-based index of the current board.
    /// There are five boards, so this must not be read after the fifth door, when the index would
    /// be 5.
    /// </summary>
    private static TempleBoard Board => TempleBoard.LayOut(State)[State.DoorsCompleted];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_match_awards_a_pickaxe_and_opening_the_first_door_pays_the_reward_shown()
    {
        Assert.Equal(1, TempleManager.Pickaxes);
        _game.WinMatch();
        Assert.Equal((2, "+1"), (TempleManager.Pickaxes, _game.Text("Notes")));
        for (int tries = 0; !_game.TapAny("CollectButton"); tries++)
        {
            Assert.True(tries < 60, "The rewards don't come");
            _game.TapAny("ContinueButton");
            _game.Run(0.5);
        }

        _game.Run(3);
        _game.GoHome();
        _game.Tap("TempleButton", times: 2);
        _game.Tap("GotItButton");
        _game.WaitUntil(() => _game.Find("TutorialHand") is not null, 10, "Nobody points at the first gem");
        var cells = Board.Gems.Single().Cells.ToList();
        int gems = Gems;
        // A touch with two fingers may cost only one of the two pickaxes, or none would be left
        // for the second cell.
        Dig(cells[0], fingers: 2);
        Assert.Null(_game.Find("TutorialHand"));
        Dig(cells[1]);
        // The state already holds the three gems here, before the chest is shown, so the payment
        // does not depend on the celebration.
        Assert.Equal((0, 1, gems + 3), (TempleManager.Pickaxes, State.DoorsCompleted, Gems));
        _game.WaitUntil(() => _game.FindAll<RewardLineItem>().Count > 0, 20, "The chest shows nothing");
        Assert.Equal((KnownETs.Gems, 3), (_game.Find<RewardLineItem>().Grant!.GrantSubjectId, _game.Find<RewardLineItem>().Grant!.GrantAmount));
        WaitForDoor(2);
        Assert.Equal(gems + 3, _game.Find<TempleScreenView>().GemWidget.CurrentRenderedAmount);

        // Without a pickaxe, tapping a tile offers more of them.
        _game.Run(1);
        _game.Tap(_game.Find("Tile00")!, fingers: 2);
        Assert.Single(_game.FindAll<TemplePurchasePickaxeDialog>());
        _game.Run(1);
        // Both offers are pressed at once, but only one may be sold: one pickaxe, paid with 10
        // gems.
        _game.TapTogether("GemButton", "VideoButton");
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 10, "Nothing is sold");
        Assert.Equal((1, gems + 3 - 10), (TempleManager.Pickaxes, Gems));
        _game.Run(1);
        _game.Tap("Curtain");
        _game.WaitUntil(() => _game.Top is null, 10, "The shop does not close");
        Dig((0, 0));
        _game.Tap("BackButton");
        _game.GoHome();
        Assert.Empty(_game.Errors);
    }

    /// <summary><paramref name="seconds"/> is the time between the tap that finds the last gem and the kill.</summary>
    [Theory]
    [InlineData(0.1, true)]
    [InlineData(1.5, true)]
    [InlineData(20, false)]
    public void Killing_the_game_while_a_temple_door_opens_still_grants_its_chest_exactly_once(double seconds, bool isCelebratedAtHome)
    {
        // The fourth board hides its gems under 6 tiles, so 3 of the 9 pickaxes remain.
        Enter(doors: 3, pickaxes: 9);
        int gems = Gems;
        foreach (var cell in Board.Gems.SelectMany(gem => gem.Cells).ToList())
        {
            Dig(cell);
        }

        _game.Run(seconds);
        // Saving is switched off first, so that the game reopens with what had been saved by the
        // moment of the kill.
        _game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.StartToScreen();
        // After 0.1 or 1.5 seconds the chest has not been celebrated yet, so its 5 gems are
        // announced at home; after 20 seconds it has, and no gems may be announced.
        Assert.Equal(isCelebratedAtHome ? [5] : [], HearAtHome());
        Assert.Equal((3, 4, gems + 5), (TempleManager.Pickaxes, State.DoorsCompleted, Gems));
        _game.Tap("TempleButton");
        WaitForDoor(5);
        Assert.All(_game.FindAll<TempleTile>(), tile => Assert.False(tile.IsBroken));

        // The reward must not be celebrated again.
        _game.Tap("BackButton");
        Assert.Empty(HearAtHome());
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void After_the_last_temple_door_the_player_returns_home_and_the_temple_is_hidden()
    {
        Enter(doors: 4, pickaxes: 8);
        int gems = Gems;
        foreach (var cell in Board.Gems.SelectMany(gem => gem.Cells).ToList())
        {
            Dig(cell);
        }

        Assert.Equal(gems + 10, Gems);
        // Nothing is tapped here: the temple must leave by itself after its last door.
        _game.WaitFor<LobbyScreenView>();
        _game.Run(1);
        Assert.Null(_game.Find("TempleButton"));
        Assert.Empty(_game.FindAll<TempleCarouselView>());
        Assert.Empty(_game.Errors);
    }

    /// <summary>The reminder is shown once there are no other announcements, and not again after the visit.</summary>
    [Fact]
    public void The_home_screen_shows_the_temple_reminder_once()
    {
        for (int visits = 0; _game.Top is not TempleReminderDialog; visits++)
        {
            Assert.True(visits < 30, "Nothing invites into the temple");
            ShowHome();
        }

        _game.Run(1);
        _game.Tap("DigButton", times: 2);
        _game.Tap("GotItButton");
        WaitForDoor(1);
        _game.Tap("BackButton");
        ShowHome();
        Assert.Null(_game.Top);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_temple_can_close_while_the_player_is_inside()
    {
        Enter(doors: 2, pickaxes: 4);
        _game.Do(() => EndIn(2));
        _game.Tap("HelpButton");
        _game.Tap("GotItButton");
        _game.WaitUntil(() => _game.Find("ClosedNotice") is not null, 20, "It does not close");
        Assert.Empty(_game.FindAll<TempleTile>());
        _game.Tap("HomeButton");
        _game.GoHome();
        Assert.Null(_game.Find("TempleButton"));
        // In the first test a win brings a pickaxe and a note; with the temple closed it must
        // bring neither, so the 4 pickaxes remain.
        _game.WinMatch();
        Assert.Equal(4, TempleManager.Pickaxes);
        Assert.Null(_game.Find("Notes"));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Makes the temple close the given number of seconds from now, by setting the duration to the
    /// time since the cycle began plus that number: 5,000 seconds after the start, 2 gives 5,002.
    /// The temple must be the current view, or the cast fails.
    /// </summary>
    private void EndIn(int seconds)
    {
        TempleManager.GetStartEndTime(GameTime.Now, out var start, out _);
        TempleManager.GetEntityTemplate()!.Components.Temple.Schedule.Duration = (long)(GameTime.Now - start).TotalSeconds + seconds;
        ((TempleScreenView)_game.View!).OnShowing(back: true);
    }

    /// <summary>Returns to the home screen as after another match.</summary>
    private void ShowHome()
    {
        _game.GoHome();
        _game.Do(() => GameState.Player.PlayerStats!.GamesPlayed++);
        _game.Do(() => ((LobbyScreenView)_game.View!).OnShown(back: false));
        _game.GoHome(typeof(TempleReminderDialog));
    }

    /// <summary>
    /// Grants only the difference to the pickaxes already there: with 1 in hand and 9 wanted, 8 are
    /// added. The flag keeps the tutorial from getting in the way.
    /// </summary>
    private void Enter(int doors, int pickaxes)
    {
        _game.Do(() =>
        {
            State.DoorsCompleted = doors;
            GameState.Player.Flags["has_seen_temple_tutorial"] = 1;
            GameState.Player.GrantResource(KnownETs.ResourceTemplePickaxe, pickaxes - TempleManager.Pickaxes, GameTime.Now, new GrantContext(GrantContextType.Admin));
        });
        _game.Tap("TempleButton");
        WaitForDoor(doors + 1);
    }

    /// <summary>Returns to the home screen, and returns the amounts of gems that are celebrated there. A new album also starts with a gift.</summary>
    private List<int> HearAtHome()
    {
        List<int> gems = [];
        // Going home stops early at a celebration, so the loop ends when home is reached with none
        // on top.
        for (_game.GoHome(typeof(SingleRewardCelebrationDialog)); _game.Top is SingleRewardCelebrationDialog told; _game.GoHome(typeof(SingleRewardCelebrationDialog)))
        {
            if (told.RewardItem.Grant!.GrantSubjectId == KnownETs.Gems)
            {
                gems.Add(told.RewardItem.Grant.GrantAmount);
            }

            _game.Run(1);
            _game.PressBack();
            // Comparing references tells a following celebration of the same type from the one
            // just dismissed.
            _game.WaitUntil(() => !ReferenceEquals(_game.Top, told), 20, "The celebration does not end");
        }

        return gems;
    }

    /// <summary>
    /// Doors are numbered from 1, so with 3 completed this waits for number 4. The right label is
    /// not enough: the blocker must also be gone and the screen fully shown before a test taps
    /// tiles.
    /// </summary>
    private void WaitForDoor(int number) => _game.WaitUntil(
        () => _game.Find("HeaderLabel") is not null && _game.Text("HeaderLabel") == $"Door {number}" && _game.Find("ClickBlocker") is null
            && _game.View is TempleScreenView { State: ScreenState.Shown },
        30, $"There is no door {number}");

    /// <summary>Taps a tile, and waits until the tap has been counted.</summary>
    private void Dig((int Row, int Column) cell, int fingers = 1)
    {
        // The tile must be unbroken and a pickaxe available, or the last wait times out. Row 1 and
        // column 2 give Tile12.
        int pickaxes = TempleManager.Pickaxes;
        _game.WaitUntil(() => _game.Find("ClickBlocker") is null, 20, "The last blow does not end");
        string tile = $"Tile{cell.Row}{cell.Column}";
        if (fingers > 1)
        {
            // A dialog may still be fading out.
            _game.Run(1);
            _game.Tap(_game.Find(tile)!, fingers);
        }
        else
        {
            _game.Tap(tile);
        }

        _game.WaitUntil(() => TempleManager.Pickaxes == pickaxes - 1, 10, $"Nothing breaks at {cell}");
    }
}
