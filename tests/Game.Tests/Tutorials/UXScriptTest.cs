/*
 * Checks the tutorial system in small games where each test adds its own buttons and scripts.
 * EnterLobby starts a script that is due and tells whether it did; taps and raised view events
 * then move it on, and the results are read from the script manager and the player. Choosing and
 * completing scripts is tested with a plain PlayerGame, and the matching of events without a game.
 * Each game is disposed at the end of its test.
 */
using static Studio.Game.Tests.TutorialGame;

namespace Studio.Game.Tests;

public class UXScriptTest
{
    /// <summary>
    /// Template ids for made-up scripts. They don't set the order of play: one test gives the
    /// earlier unlock to the second.
    /// </summary>
    private const int First = 71, Second = 72;

    [Fact]
    public void The_tutorial_guides_a_new_player_to_their_first_match()
    {
        using var game = new TutorialGame();
        var (mark, play) = game.AddButton("new_game");
        var (_, other) = game.AddButton("shop", y: -400);
        int games = 0, visits = 0;
        play.Clicked += () =>
        {
            // The lobby's button only works while a tutorial points at it.
            games += game.Scripts.ActiveDriver?.HighlightedItems.Count ?? 0;
            BeginMatch();
        };
        other.Clicked += () => visits++;
        // Parent and position are noted now because the tutorial moves the button to another
        // parent while it points at it.
        var home = mark.SceneObject.Parent;
        var place = mark.Transform.Position;

        Assert.True(game.EnterLobby());
        Assert.Single(game.Scripts.ActiveDriver!.HighlightedItems);
        Assert.Equal(place, mark.Transform.Position);
        // The button has left its parent, yet the parent still has two children, as it has after
        // the button's return. So something fills the gap in the meantime.
        Assert.Equal((false, 2), (mark.SceneObject.Parent == home, home!.Children.Count));
        // Fetched while the tutorial is active, so that its destruction can be checked afterwards.
        var overlay = game.Engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<TutorialOverlay>()).Single();
        game.Tap(other.SceneObject);
        Assert.Equal(0, visits);

        game.Tap(play.SceneObject);
        game.Run(0.5);

        Assert.Equal(1, games);
        Assert.True(overlay.IsDestroyed);
        Assert.Same(home, mark.SceneObject.Parent);
        // The button must return to its old place among its siblings, index 0, and nothing extra
        // may stay behind.
        Assert.Equal((0, 2), (mark.SceneObject.SiblingIndex, home.Children.Count));
        Assert.True(GameState.Player.IsUXScriptComplete(KnownETs.FtueLobbyNewGame));
        Assert.False(game.Scripts.IsScriptActive);
        game.Tap(other.SceneObject);
        Assert.Equal(1, visits);
        Assert.False(game.EnterLobby());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_tutorial_blocks_other_buttons_only_after_its_target_appears()
    {
        using var game = new TutorialGame();
        var (_, other) = game.AddButton("shop", y: 300);
        int visits = 0;
        other.Clicked += () => visits++;
        game.EnterLobby();
        game.Tap(other.SceneObject);
        Assert.Equal(1, visits);

        var (_, play) = game.AddButton("new_game");
        // Gives the waiting tutorial time to find the new button. From then on the tap on the shop
        // no longer arrives, and visits stays at 1.
        game.Run(0.1);
        game.Tap(other.SceneObject);
        Assert.Equal(1, visits);
        play.Clicked += BeginMatch;
        game.Tap(play.SceneObject);
        Assert.False(game.Scripts.IsScriptActive);
    }

    /// <summary>For example, a feature has no button if its service can't be reached.</summary>
    [Fact]
    public void A_tutorial_without_its_target_gives_up_and_starts_again_once_the_target_exists()
    {
        using var game = new TutorialGame();
        Assert.True(game.EnterLobby());
        game.WaitUntil(() => !game.Scripts.IsScriptActive, 20, "The tutorial waits for ever");
        // Entering again without the target must not start the tutorial, or the player would be
        // blocked at each visit.
        Assert.False(game.EnterLobby());

        game.AddButton("new_game");
        // Starting again is possible because giving up didn't mark the tutorial as complete.
        Assert.True(game.EnterLobby());
    }

    /// <summary>
    /// Raises only the event that announces the command, which is enough to end the tutorial. No
    /// match is created.
    /// </summary>
    private static void BeginMatch() =>
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { CommandEnqueued = new() { CommandName = nameof(PlayerCommand.CreateLocalMatch) } });

    [Fact]
    public void Tutorial_steps_run_in_order_and_a_failing_step_is_skipped()
    {
        // The condition for skipping is met, so the flag must still be 0 at the end.
        var skipped = new UXScriptAction { SetFlag = new() { Flag = "skipped", Value = 1 }, Requirements = new() { Skip = { PlayerGame.Is(true) } } };
        // The first step goes on with the event of its own flag, the third fails, and the last
        // waits for a button after a delay. Reaching the last step thus shows that the failure
        // didn't stop the script.
        var script = Script(
            First,
            new UXScriptAction { SetFlag = new() { Flag = "a", Value = 5 }, ViewEvent = On("SetFlagFtue"), StatsTag = "flag" },
            skipped,
            new UXScriptAction { ApplyCoinSpray = new(), ViewEvent = On("RollComplete") },
            new UXScriptAction { Hold = new(), DelayMs = 1500, ViewEvent = On("ButtonClicked", "GO") });
        // Saving is switched off while this script runs and must be on again once it ends. Both
        // are checked below.
        script.Components.Uxscript.SuspendPersistence = true;
        using var game = new TutorialGame(("e_first", script), ("e_second", Script(Second)));
        ServiceLocator.Analytics.Counted += (action, props) => game.Log.Add($"{action} {props.GetValueOrDefault(StatsProp.clazz)}");

        Assert.True(game.EnterLobby());
        Assert.False(ServiceLocator.SimulationManager.PersistenceEnabled);
        // No second script may start while one is active.
        Assert.False(game.EnterLobby());
        // This click comes too early for the last step, which is delayed by 1500 ms, and must be
        // lost. The later one ends the script, although its id is in lower case and the criterion
        // in upper case.
        ButtonClickedViewEvent.Raise("go");
        game.Run(1.1);
        Assert.Equal(5, GameState.Player.GetFlag("a", 0));
        Assert.True(game.Scripts.IsScriptActive);
        game.Game.Do(() => ButtonClickedViewEvent.Raise("go"));

        Assert.False(game.Scripts.IsScriptActive);
        Assert.True(ServiceLocator.SimulationManager.PersistenceEnabled);
        Assert.Equal(0, GameState.Player.GetFlag("skipped", 0));
        Assert.Contains("ftue_complete flag", game.Log);
        Assert.Single(game.Log.Errors, error => error.Contains("ApplyCoinSpray"));

        // A script without steps is completed as soon as it starts.
        Assert.True(game.EnterLobby());
        Assert.True(GameState.Player.IsUXScriptComplete(Second));
    }

    [Fact]
    public void An_interrupted_tutorial_can_restart_and_force_completing_it_unblocks_the_screen()
    {
        using var game = new TutorialGame(("e_first", Script(First, new UXScriptAction { Hold = new(), ShowUnderlay = true, ViewEvent = On("RollComplete") })));
        game.EnterLobby();
        // Destroying the driver stands for an interruption: the script stops without being
        // complete and can therefore start again.
        game.Game.Do(() => game.Scripts.ActiveDriver!.SceneObject.Destroy());
        Assert.False(game.Scripts.IsScriptActive);
        Assert.False(GameState.Player.IsUXScriptComplete(First));

        Assert.True(game.EnterLobby());
        game.Game.Do(game.Scripts.ForceCompleteCurrentScript);
        game.Run(0.5);
        Assert.True(GameState.Player.IsUXScriptComplete(First));
        Assert.False(SceneBindings.Instance!.UI.FTUE.ClickCatch.ActiveSelf);
    }

    /// <summary>
    /// The game asks with 5, "cards" and 6. An empty modifier and a 0 set no condition, "Cards"
    /// fails because case counts, and the last row fails because 7 is not 6.
    /// </summary>
    [Theory]
    [InlineData("", 0, 0, true)]
    [InlineData("tiles", 0, 0, false)]
    [InlineData("Cards", 0, 0, false)]
    [InlineData("cards", 5, 0, true)]
    [InlineData("cards", 5, 7, false)]
    public void A_tutorial_starts_only_in_a_matching_context(string modifier, int number, int secondNumber, bool starts)
    {
        var script = Script(First);
        script.Components.Uxscript.Contexts[0].ContextModifier = modifier;
        script.Components.Uxscript.Contexts[0].ContextModifierInt = number;
        script.Components.Uxscript.Contexts[0].ContextModifierInt2 = secondNumber;
        using var game = new PlayerGame(("e_first", script));
        game.Player.Tuning.ActiveUxScriptSeries.Add("");
        Assert.Equal(starts, ServiceLocator.UXScripts.HasUpcomingScript(UxScriptContext.LobbyScreenContext, 5, "cards", 6));
        Assert.False(ServiceLocator.UXScripts.HasUpcomingScript(UxScriptContext.AlbumEventContext, 5, "cards", 6));
    }

    [Fact]
    public void The_tutorial_with_the_earliest_unlock_starts_first()
    {
        // The late script comes first in the game's list and has the lower id, and both are
        // unlocked after 5 matches. Only the number of matches required, 1 against 4, can put the
        // early one first.
        var (early, late) = (Script(Second), Script(First));
        early.Components.Uxscript.Requirements = After(1);
        late.Components.Uxscript.Requirements = After(4);
        using var game = new PlayerGame(("e_first", late), ("e_second", early));
        game.Player.Tuning.ActiveUxScriptSeries.Add("");
        game.Player.PlayerStats = new() { GamesPlayed = 5 };
        Assert.Same(early.Components.Uxscript, ServiceLocator.UXScripts.Peek(UxScriptContext.LobbyScreenContext));

        static RequirementSet After(int matches) => new()
        {
            Unlock = { new Requirement { RequirementType = RequirementType.GamesCompletedRequirement, CheckType = RequirementCheckType.GreaterThanOrEqualTo, CheckAmount = matches } },
        };
    }

    [Fact]
    public void Completing_a_tutorial_twice_grants_its_rewards_once()
    {
        var script = Script(First);
        script.Components.Uxscript.CompletionGrants.Add(PlayerGame.Grant(PlayerGame.Coins, 10));
        script.Components.Uxscript.OnCompleteFlags.Add("led");
        // The id 999 belongs to no template here. It must not make the command fail, hence the
        // check for panic at the end.
        script.Components.Uxscript.OnCompleteOtherUxScriptsToCompleteEtids.Add([Second, 999]);
        using var game = new PlayerGame(("e_first", script), ("e_second", Script(Second)));

        CompleteFTUEScriptCommand.Create(script).Enqueue();
        CompleteFTUEScriptCommand.Create(script).Enqueue();

        // One grant of 10 coins leads to 110, whereas a second would make it 120. The flag must
        // likewise be 1 after both commands.
        Assert.Equal((110, 1, true), (game.Have(PlayerGame.Coins), game.Player.GetFlag("led", 0), game.Player.IsUXScriptComplete(Second)));
        Assert.False(MainGame.Instance.IsPanicked);
    }

    /// <summary>
    /// The event's name must match in case, but the button's id need not: "PLAY" fits "play". A
    /// blank criterion accepts the button as well.
    /// </summary>
    [Theory]
    [InlineData("ButtonClicked", "PLAY", true)]
    [InlineData("buttonclicked", "play", false)]
    [InlineData("ButtonClicked", "", true)]
    [InlineData("ButtonClicked", "shop", false)]
    [InlineData("ScreenShown", "play", false)]
    public void A_tutorial_event_matches_by_name_and_subject(string name, string criteria, bool fits) =>
        Assert.Equal(fits, On(name, criteria).Match(new ViewEvent { ButtonClicked = new() { ButtonId = "play" } }));

    /// <summary>
    /// Two fives and a one are required. Their order doesn't matter, but a missing five or an
    /// additional 2 fails.
    /// </summary>
    [Theory]
    [InlineData(new[] { 5, 1, 5 }, true)]
    [InlineData(new[] { 1, 5 }, false)]
    [InlineData(new[] { 5, 1, 5, 2 }, false)]
    public void Selected_dice_must_match_the_required_faces_exactly(int[] dice, bool fits)
    {
        var criterion = On("SelectedDice");
        criterion.Events[0].YatzySelectedDice = new() { RequiredDice = { [5] = 2, [1] = 1 } };
        Assert.Equal(fits, criterion.Match(new ViewEvent { SelectedDice = new() { Dice = { dice } } }));
    }
}
