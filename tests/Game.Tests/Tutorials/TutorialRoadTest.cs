/*
 * Plays tutorials through a started game by taps, the back key and the game's clock, and checks
 * that they end, free the screen and are recorded as complete only when they were followed to the
 * end. A typical test starts at home, narrows the tutorials with MakeNewsOnly, brings the player
 * back with ComeAgain and then calls Follow. Interruptions are checked through the active script
 * and the cover that catches clicks. The tests also read static game state, so the game must be
 * started before Scripts, Cover or Gems is used.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Tutorials in the running game, and what happens if the player leaves them.</summary>
public sealed class TutorialRoadTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Looked up on each access instead of being kept in a field, so a test that restarts the game
    /// doesn't hold on to a manager from before.
    /// </summary>
    private static UXScriptManager Scripts => ServiceLocator.UXScripts;

    /// <summary>
    /// While this object is active the tutorial blocks the screen, so a cancelled tutorial must
    /// leave it inactive.
    /// </summary>
    private SceneObject Cover => SceneBindings.Instance!.UI.FTUE.ClickCatch;

    [Fact]
    public void An_interrupted_tutorial_unblocks_the_screen_and_returns_at_home()
    {
        _game.StartFirstMatch();
        LeaveTable();
        Assert.Equal(KnownETs.FtueLobbyNewGame, Scripts.ActiveScript?.EntityTemplateId);

        // A notification opens a match.
        _game.OpenMatch(GameState.Player.LocalMatches.Keys.First());
        _game.Run(0.5);
        // The tutorial must be gone but not complete. If the interruption counted as completion,
        // it couldn't return after the table is left below.
        Assert.False(Scripts.IsScriptActive);
        Assert.False(Cover.ActiveSelf);
        Assert.False(GameState.Player.IsUXScriptComplete(KnownETs.FtueLobbyNewGame));
        // The first press only brings up a question, and the second closes it, so that LeaveTable
        // doesn't start with an open dialog.
        _game.PressBack();
        _game.Run(0.5);
        Assert.IsType<ConfirmDialog>(_game.Top);
        _game.PressBack();
        _game.Run(0.5);

        LeaveTable();
        Assert.True(Scripts.IsScriptActive);

        // A dialog that doesn't belong to the tutorial cancels it, and can be closed with the back key.
        _game.Do(() => AlertDialog.Display("News", "Something has happened").WrapErrors());
        _game.Run(1);
        Assert.False(Scripts.IsScriptActive);
        _game.PressBack();
        _game.Run(1);
        Assert.Null(_game.Top);
        _game.Tap("NewGameButton");
        _game.WaitForTable();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_tutorial_is_cancelled_and_unblocks_the_screen_when_its_target_disappears()
    {
        _game.StartAtHome(matches: 14);
        var carousel = LobbyScreenView.Current!.SceneObject.GetComponentInChildren<LobbyCarouselView>()!;
        // The second step points at the button only after the CarouselLocked event, so the
        // carousel is already locked when the tutorial is cancelled.
        Begin(new UXScriptAction { LockCarousel = new(), ViewEvent = TutorialGame.On("CarouselLocked") }, PointAt("new_game"));
        _game.Run(1);
        Assert.True(Cover.ActiveSelf);

        // A notification opens another tab while the tutorial covers the screen.
        _game.Do(() => LobbyScreenView.GoTo("achievements"));
        _game.Run(1);
        Assert.False(Scripts.IsScriptActive);
        Assert.False(Cover.ActiveSelf);

        // Close the introduction of the achievements.
        _game.PressBack();
        _game.Tap("HomeTabButton");
        // Cancelling must also lift the carousel's lock. The middle card has to change without a
        // tap within 20 seconds, or the lock has outlived its tutorial.
        int card = carousel.Scroller.MiddleIndex;
        _game.WaitUntil(() => carousel.Scroller.MiddleIndex != card, 20, "The cards have stopped for good");

        // The feature of the tutorial becomes locked.
        var script = Begin(PointAt("new_game"));
        _game.Run(1);
        Assert.True(Scripts.IsScriptActive);
        // The requirements change while the script is running, so this passes only if they are
        // checked during the tutorial and not just at its start.
        _game.Do(() => script.Components.Uxscript.Requirements = new() { Unlock = { PlayerGame.Is(false) } });
        _game.Run(2);
        Assert.False(Scripts.IsScriptActive);

        // A tutorial is cancelled if the object that it points at never appears, or if the player taps elsewhere and nothing happens.
        Begin(PointAt("nothing"));
        _game.Run(10);
        Assert.False(Scripts.IsScriptActive);
        // With a target that exists, the same 10 seconds don't cancel the tutorial. The
        // cancellation after the tap is therefore due to the tap and not to a time limit.
        Begin(PointAt("new_game"));
        _game.Run(10);
        Assert.True(Scripts.IsScriptActive);
        _game.TapAt(new Vector2(20, 900));
        _game.Run(10);
        Assert.False(Scripts.IsScriptActive);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void After_a_dismissed_tutorial_pending_prizes_are_shown_before_it_returns()
    {
        const string Events = "e_ftue_events";
        _game.StartAtHome(matches: 13);
        _game.MakeNewsOnly(Events);
        _game.ComeAgain();
        Assert.Equal(Events, Scripts.ActiveDriver?.ScriptName);
        // This point lies beside the highlighted item. The tutorial doesn't end at once after such
        // a tap, hence the wait.
        _game.TapAt(new Vector2(20, 900));
        _game.WaitUntil(() => !Scripts.IsScriptActive, 20, "The tutorial never ends");

        // Creates a prize that is still to be collected. The next return home must show its
        // dialog, and only the return after that the tutorial.
        _game.Do(() => GameState.Player.Flags[$"goals_paid_{KnownETs.Gems}"] = 5);
        PlayAndComeHome();
        Assert.IsType<UncollectedGoalsDialog>(_game.Top);
        _game.ReadOn();
        PlayAndComeHome();
        Assert.Equal(Events, Scripts.ActiveDriver?.ScriptName);

        // Counts one more match before the player comes back, so the prize and the tutorial are
        // checked on two separate returns.
        void PlayAndComeHome()
        {
            _game.Do(() => GameState.Player.PlayerStats.GamesPlayed++);
            _game.ComeAgain();
        }
    }

    /// <summary>Follows each tutorial from its start until the tab that it leads to is open.</summary>
    [Theory]
    [InlineData("e_ftue_tiles", 2, "cosmetics")]
    [InlineData("e_ftue_leagues", 4, "leagues")]
    [InlineData("e_ftue_events", 13, "events")]
    public void A_tutorial_leads_to_its_tab_and_is_shown_only_once(string name, int matches, string tab)
    {
        _game.StartAtHome(matches);
        _game.MakeNewsOnly(name);
        // Read before the tutorial can start, so that a gift paid at any of its steps shows up in
        // the difference.
        int gems = Gems;
        _game.ComeAgain();

        Follow(name);

        Assert.Equal(tab, LobbyScreenView.Current!.TabContainer.ActiveTab!.TabName);
        // Only the dice tutorial pays 20 gems. The zero for the others makes sure that following
        // them changes nothing in the player's gems.
        Assert.Equal(name == "e_ftue_tiles" ? 20 : 0, Gems - gems);
        _game.ReadOn();
        _game.Do(() => GameState.Player.PlayerStats.GamesPlayed++);
        _game.ComeAgain();
        // Compares the name only, because another tutorial, or none, may be active by now.
        Assert.NotEqual(name, Scripts.ActiveDriver?.ScriptName);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The tutorial has a gift for every player, but doesn't lead to a tab that the player already knows.</summary>
    [Fact]
    public void The_tutorial_gift_is_granted_even_if_the_player_already_found_the_dice_tab()
    {
        _game.StartAtHome(matches: 2);
        _game.MakeNewsOnly("e_ftue_tiles");
        // The player opens the tab before the tutorial starts. That is why the tutorial must end
        // at home below, though the 20 gems are still paid.
        _game.Tap("CosmeticsTabButton");
        int gems = Gems;
        _game.ComeAgain();

        Follow("e_ftue_tiles");

        Assert.Equal(gems + 20, Gems);
        Assert.Equal("home", LobbyScreenView.Current!.TabContainer.ActiveTab!.TabName);
    }

    [Fact]
    public void A_repeated_tutorial_does_not_offer_a_gift_that_was_already_taken()
    {
        _game.StartAtHome(matches: 2);
        _game.MakeNewsOnly("e_ftue_tiles");
        int gems = Gems;
        _game.ComeAgain();
        // Goes on until the gift is paid and no dialog is open, which stops in the middle of the
        // tutorial. The assertion fails if the tutorial ends before that point.
        while (Gems == gems || _game.Top is not null)
        {
            Assert.True(_game.FollowTutorial());
        }

        // Puts the tutorial off after its gift was paid but before it is complete, so it has to
        // come again. A single highlighted item then shows that the gift is left out.
        _game.Do(Scripts.PutOffCurrentScript);
        _game.ComeAgain();
        _game.Run(1);
        Assert.Single(Scripts.ActiveDriver!.HighlightedItems);
    }

    [Fact]
    public void The_new_game_tutorial_is_skipped_for_a_player_who_already_started_a_match()
    {
        _game.StartFirstMatch();
        _game.WinMatch();
        _game.GoHome();
        Assert.Null(Scripts.ActiveScript);
        // Having no active script could also mean that the tutorial was put off, so its completion
        // is checked too.
        Assert.True(GameState.Player.IsUXScriptComplete(KnownETs.FtueLobbyNewGame));
    }

    [Fact]
    public void A_tutorial_guides_the_player_to_claim_the_first_collection_prize()
    {
        _game.StartAtHome(matches: 2);
        _game.Do(() => GrantResourceCommand.Create(KnownETs.ResourceCollectionLevel, 1, "test", null).Enqueue()).WrapErrors();
        _game.Tap("CosmeticsTabButton");
        _game.Tap("LevelsButton");
        // This tutorial starts from the levels view that was just opened and not from a return
        // home, so the test waits for it instead of calling ComeAgain.
        _game.WaitUntil(() => Scripts.IsScriptActive, 10, "Nobody points at the prize");

        Follow("e_ftue_first_collection_level");

        Assert.Empty(GameState.Player.CollectionLevelThresholdsUncollected);
        _game.PressBack();
        _game.Run(1);
        Assert.Null(_game.Top);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_tutorial_restarts_after_a_kill_at_any_step_and_pays_once()
    {
        // The trial runs the tutorial itself and reports the number of kills and the gems gained.
        // Without more than one kill, the 20 gems would prove nothing about restarts.
        using var trial = new TutorialKills();
        var (kills, gems) = trial.Play("e_ftue_tiles", matches: 2);
        Assert.True(kills > 1, "The tutorial was over before it could be killed");
        Assert.Equal(20, gems);
    }

    [Fact]
    public void A_tutorial_restarts_in_the_new_language_after_a_language_change_and_pays_once()
    {
        _game.StartAtHome(matches: 2);
        _game.MakeNewsOnly("e_ftue_tiles");
        int gems = Gems;
        _game.ComeAgain();
        // Takes one step, so that the language changes in the middle of the tutorial.
        Assert.True(_game.FollowTutorial());
        string english = Loc.alize(LocalizationSheet.Ftue, "tiles");
        // The language change replaces the game's instance, so a different reference is the sign
        // that the restart has happened.
        var before = MainGame.Instance;
        _game.Do(() => LocaleDialog.SwitchTo("de")).WrapErrors();
        _game.WaitUntil(() => MainGame.Instance != before, 20, "The game doesn't start anew");
        _game.WaitForLoad();
        _game.WaitUntil(() => _game.Screen is { State: ScreenState.Shown }, 20, "The first match is gone");
        LeaveTable();

        // Makes sure that the texts really changed before the tutorial is followed again. The gems
        // are counted from before the restart, so a gift paid twice would give 40.
        Assert.NotEqual(english, Loc.alize(LocalizationSheet.Ftue, "tiles"));
        Follow("e_ftue_tiles");
        Assert.Equal(20, Gems - gems);
    }

    [Fact]
    public void A_tutorial_about_an_event_ends_with_it_and_returns_with_the_next_one()
    {
        const string Lesson = "e_ftue_events";
        _game.StartAtHome(matches: 13);
        // Ties the tutorial to a running album event by editing its template. It must be done
        // before the tutorial starts, as the test relies on the end of the event to cancel it.
        _game.Do(static () => ET.Get(ET.IdOf(Lesson))!.Components.Uxscript.Requirements.Unlock.Add(
            new Requirement { RequirementType = RequirementType.AlbumEventActiveRequirement, CheckType = RequirementCheckType.GreaterThanOrEqualTo, CheckAmount = 1 }));
        _game.MakeNewsOnly(Lesson);
        _game.ComeAgain();
        Assert.Equal(Lesson, Scripts.ActiveDriver?.ScriptName);

        int day = PassDaysUntil(static () => ServiceLocator.AlbumEventManager.GetActiveAlbumEvent() is null, 0);
        _game.Run(2);
        Assert.False(Scripts.IsScriptActive);
        Assert.False(Cover.ActiveSelf);
        _game.GoHome();

        // Continues from the day on which the event was gone. Starting from 0 again would turn the
        // clock back.
        PassDaysUntil(static () => ServiceLocator.AlbumEventManager.GetActiveAlbumEvent() is not null, day);
        _game.Run(2);
        _game.GoHome();
        _game.MakeNewsOnly(Lesson);
        _game.ComeAgain();
        Follow(Lesson);
    }

    [Fact]
    public void Locked_tabs_explain_how_to_unlock_them()
    {
        _game.StartAtHome(matches: 0);
        _game.Tap("EventsTabButton");
        _game.Run(0.5);
        Assert.Equal("Opens in 12 matches", _game.Text("TooltipText"));
        _game.Run(2);

        // The tooltip must also be readable at the edge of the screen.
        _game.Tap("CosmeticsTabButton");
        _game.Run(0.5);
        // One missing match has its own wording, unlike the count of 12 above.
        Assert.Equal("Opens after your next match", _game.Text("TooltipText"));
        // Compares the same corner of the tooltip and of the canvas, so a tooltip that sticks out
        // beyond that corner fails.
        Assert.InRange(_game.Find<Tooltip>().Transform.WorldCorners()[2].X, 0, _game.UI.SceneCanvas.Transform.WorldCorners()[2].X);
        Assert.Equal("home", LobbyScreenView.Current!.TabContainer.ActiveTab!.TabName);
    }

    private static int Gems => GameState.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true);

    /// <summary>
    /// Taps through the named tutorial, which must already be active, and requires that it ends as
    /// completed.
    /// </summary>
    private void Follow(string name)
    {
        Assert.Equal(name, Scripts.ActiveDriver?.ScriptName);
        // Kept before the loop because the manager no longer has an active script once the
        // tutorial is over.
        var script = Scripts.ActiveScript!;
        for (int taps = 0; _game.FollowTutorial(); taps++)
        {
            // Stops a tutorial that repeats a step for ever: the 31st successful step fails the
            // test.
            Assert.True(taps < 30, $"{name} goes no further");
        }

        // The loop also ends if the tutorial is cancelled, so only the player's record tells the
        // two cases apart.
        Assert.True(GameState.Player.IsUXScriptComplete(script), $"{name} was put off");
        _game.Run(1);
    }

    /// <summary>Advances the game's clock by a day at a time until the condition is met. Returns the day.</summary>
    private int PassDaysUntil(Func<bool> isThere, int day)
    {
        // The condition is tested before the clock moves, so the given day is returned if it
        // already holds. The day is the whole offset of the clock and not the number of days
        // passed in this call: from day 6, the next offset is 7.
        while (!_game.Do(isThere))
        {
            Assert.True(++day < 100, "It never comes");
            _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromDays(day)));
        }

        return day;
    }

    /// <summary>
    /// A step that highlights the named object and holds until a RollComplete event. The tests here
    /// don't roll, so it stays until something cancels it.
    /// </summary>
    private static UXScriptAction PointAt(string name) => new()
    {
        Hold = new(),
        ShowUnderlay = true,
        HighlightElements = { new UXHighlightElement { Name = name } },
        ViewEvent = TutorialGame.On("RollComplete"),
    };

    /// <summary>
    /// Starts a script directly, without the choice that is made when the player comes home. The
    /// script is returned so that a test can change it while it runs.
    /// </summary>
    private EntityTemplate Begin(params UXScriptAction[] actions)
    {
        var script = TutorialGame.Script(71, actions);
        _game.Do(() => Scripts.BeginUXScript(script));
        return script;
    }

    /// <summary>
    /// Leaves the match and gives the game a second, in which the tutorial at home can start.
    /// </summary>
    private void LeaveTable()
    {
        _game.Leave();
        _game.Run(1);
    }
}
