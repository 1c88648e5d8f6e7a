/*
 * Tests navigation on a small scene with the screens A, B and C, whose set-up can be slowed down
 * or made to fail, and scene changes, the back key and blurring on the real UI manager. Show and
 * Back start a transition and wait for its end. Tests that interrupt a transition call ShowScreen
 * directly and pass the time themselves. Several tests end by navigating once more, to prove that
 * nothing stays locked.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>How a game scene shows one screen at a time, and where the back key leads.</summary>
public sealed class ScenesTest : IDisposable
{
    private readonly ScreenGame _game = new();
    private readonly TestScene _scene;

    public ScenesTest()
    {
        // Builds the scene in code, with the click catcher and screens it would otherwise get from
        // a layout. It is then set up without a screen, so each test starts with nothing shown.
        _scene = _game.Game.Do(() =>
        {
            var node = new SceneObject("Scene");
            node.SetParent(_game.UI.SceneCanvas);
            node.Transform.Stretch();
            var scene = node.AddComponent<TestScene>();
            scene.ClickCatch = new SceneObject("ClickCatch");
            scene.ClickCatch.SetParent(node);
            foreach (string id in new[] { "A", "B", "C" })
            {
                var screen = new SceneObject(id);
                screen.SetParent(node);
                screen.Transform.Stretch();
                scene.ScreenViews.Add(new ScreenViewInfo { Id = id, ScreenView = screen.AddComponent<TestScreen>() });
            }

            return scene;
        });
        _game.Game.Do(() => _scene.Setup(null).WrapErrors());
    }

    private string? Shown => _scene.GetActiveScreenView()?.Id;

    /// <summary>
    /// The ids of the screens reported as shown, in order, including those reached by going back.
    /// </summary>
    private IEnumerable<string> Heard => _game.Events.Where(e => e.ScreenShown is not null).Select(e => e.ScreenShown.ScreenId);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Back_returns_through_the_previous_screens_in_reverse_order()
    {
        Assert.Null(Shown);
        Show("A");
        Show("B");
        Show("C");
        Back();
        Assert.Equal("B", Shown);
        Back();
        Assert.Equal("A", Shown);
        // Going back from the first screen leaves none. This adds nothing to the list below, which
        // therefore ends with A.
        Back();
        Assert.Null(Shown);
        Assert.Equal(["A", "B", "C", "B", "A"], Heard);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void No_other_screen_can_open_during_a_screen_transition()
    {
        Show("A");
        _game.Game.Do(() => _scene.ShowScreen("B"));
        // 0.1 seconds is too short for the transition to end, so input must still be locked.
        _game.Run(0.1);
        Assert.False(_scene.InputEnabled);
        // The request for C is dropped, not queued: B is still the active screen when the half
        // second inside Show has passed.
        Show("C");
        Assert.Equal("B", Shown);
        Assert.True(_scene.InputEnabled);
        var (a, b) = (Screen("A"), Screen("B"));
        // An x of 0 means that B has arrived at its place.
        Assert.Equal((false, 0), (a.IsActive, b.Transform.AnchoredPosition.X));
    }

    [Fact]
    public void Requesting_two_screens_at_once_leaves_only_one_visible()
    {
        Show("A");
        // B would be ready first, at 0.1 seconds, but C was requested last and has to win. The 1.5
        // seconds below outlast both set-ups and the transition.
        Screen("B").SetupSeconds = 0.1;
        Screen("C").SetupSeconds = 0.2;
        _game.Game.Do(() =>
        {
            _scene.ShowScreen("B");
            _scene.ShowScreen("C");
        });
        _game.Run(1.5);
        Assert.Equal(["C"], _scene.ScreenViews.Where(info => info.ScreenView!.IsActive).Select(info => info.Id));
        Assert.Equal((true, 0, ScreenState.Shown), (_scene.InputEnabled, Screen("C").Transform.AnchoredPosition.X, Screen("C").State));
        Assert.Equal(ScreenState.Hidden, Screen("B").State);
    }

    [Theory]
    [InlineData(false, "C")]
    [InlineData(true, "A")]
    public void A_slow_screen_does_not_appear_after_the_player_has_navigated_elsewhere(bool goesBack, string expected)
    {
        Show("A");
        Show("C");
        // The set-up of B takes 5 seconds and the player leaves after 1, so it finishes during the
        // 6 seconds below, when its result is no longer wanted.
        Screen("B").SetupSeconds = 5;
        _game.Game.Do(() => _scene.ShowScreen("B"));
        _game.Run(1);
        if (goesBack)
        {
            Back();
        }
        else
        {
            // This ends on C, where the player was when B was requested. Comparing the current
            // screen with the earlier one would therefore not reveal that the request is outdated.
            Show("A");
            Show("C");
        }

        _game.Run(6);
        Assert.Equal((expected, ScreenState.Hidden), (Shown, Screen("B").State));
        // The abandoned attempt must not keep B from opening later.
        Screen("B").SetupSeconds = 0;
        Show("B");
        Assert.Equal("B", Shown);
    }

    [Fact]
    public async Task Showing_a_screen_again_marks_its_running_tasks_as_outdated()
    {
        Show("A");
        // RunTask yields true if the screen was shown again or hidden in the meantime. The first
        // task ends at 0.1 seconds, before A is shown again at 0.2, and is still current; the
        // second ends at 1 second and is outdated.
        var (early, late) = _game.Game.Do(() => (Screen("A").RunTask(_game.Game.Waits.Seconds(0.1)), Screen("A").RunTask(_game.Game.Waits.Seconds(1))));
        _game.Run(0.2);
        Show("A");
        _game.Run(1);
        Assert.False(await early);
        Assert.True(await late);
    }

    [Fact]
    public async Task Destroying_a_scene_hides_its_screen_and_marks_running_tasks_as_outdated()
    {
        Show("A");
        var screen = Screen("A");
        var running = _game.Game.Do(() => screen.RunTask(_game.Game.Waits.Seconds(1)));
        // The task still has a second to go, so it ends on a screen whose scene is gone and must
        // report true.
        _game.Game.Do(() => _scene.SceneObject.Destroy());
        _game.Run(1.5);
        Assert.Equal((ScreenState.Hidden, true), (screen.State, await running));
    }

    [Fact]
    public void Opening_an_unknown_screen_logs_an_error_and_keeps_the_current_one()
    {
        Show("A");
        Show("X");
        Assert.Equal("A", Shown);
        Assert.Equal("TestScene no screen with id X", Assert.Single(_game.Errors));
    }

    /// <summary>
    /// A screen can fail before it is ready, in Setup, or later, when it is about to appear. Either
    /// way A must stay in place with input enabled.
    /// </summary>
    [Theory]
    [InlineData(nameof(TestScreen.Setup))]
    [InlineData(nameof(TestScreen.OnShowing))]
    public void The_current_screen_stays_when_the_next_one_fails_to_open(string step)
    {
        Show("A");
        ((TestScreen)_scene.GetSubScreenViewInfo("B")!.ScreenView!).FailsIn = step;
        Show("B");
        Assert.Equal(("A", ScreenState.Shown, true), (Shown, _scene.GetActiveScreenView()!.State, _scene.InputEnabled));
        Show("C");
        // Going back from C leads to A, which shows that the failed B left no entry in the
        // history.
        Back();
        Assert.Equal("A", Shown);
    }

    [Fact]
    public async Task A_new_scene_replaces_the_current_one_behind_a_fade()
    {
        GameState.Player.HasSetupAccount = true;
        GameState.Player.Flags[MatchTutorials.MainFlag] = -1;
        var first = _game.Game.Do(() => _game.UI.LoadScene(UIManager.MainScene, null, doFade: true));
        _game.Run(0.1);
        Assert.Equal("Lobby", (await first).GetActiveScreenView()?.Id);
        var second = _game.Game.Do(() => _game.UI.LoadScene(UIManager.MainScene, null, doFade: true));
        // Requested while the second scene is still loading, so a failing load meets a running
        // transition.
        var missing = _game.Game.Do(() => _game.UI.LoadScene("NoSuchScene", null, doFade: true));
        _game.Run(0.4);
        // After 0.4 seconds the first scene is still the active one, and the canvas of the fade
        // exists.
        Assert.Same(await first, _game.UI.ActiveScene);
        Assert.NotNull(_game.Engine.Scene.FindByName("TransitionCanvas"));
        _game.Run(3);
        Assert.True((await first).IsDestroyed);
        Assert.Same(await second, _game.UI.ActiveScene);
        await Assert.ThrowsAsync<FileNotFoundException>(() => missing);
        // The fade canvas must also be gone after a load that failed; otherwise it would stay over
        // the game.
        Assert.Null(_game.Engine.Scene.FindByName("TransitionCanvas"));
    }

    [Fact]
    public void The_back_key_closes_an_open_dialog_before_it_asks_to_quit()
    {
        GameState.Player.HasSetupAccount = true;
        GameState.Player.Flags[MatchTutorials.MainFlag] = -1;
        _game.Open(() => _game.UI.LoadScene(UIManager.MainScene, null, doFade: false));
        _game.Game.Do(HomeTabContent.EndNewGameTutorial);
        _game.Open(() => AlertDialog.Display("Hello", ""));
        // The first press closes the alert and must not open the question as well, so nothing is
        // on top afterwards. The second press finds no dialog and asks whether to quit.
        _game.PressBack();
        _game.Run(0.5);
        Assert.Null(_game.Top);
        _game.PressBack();
        _game.Run(0.5);
        var prompt = Assert.IsType<ConfirmDialog>(_game.Top);
        _game.Tap(prompt.RedButton);
        Assert.True(_game.Engine.IsQuitting);
    }

    [Fact]
    public void Pressing_back_twice_leaves_the_decoration_scene_only_once()
    {
        GameState.Player.HasSetupAccount = true;
        GameState.Player.Flags[MatchTutorials.MainFlag] = -1;
        GameState.Player.Flags["decorate_tutorial"] = 1;
        _game.Open(DecorationScene.Load);
        _game.Run(3);
        // No dialog may be open here, because it would take the first press for itself.
        Assert.Null(_game.Top);
        _game.PressBack();
        _game.PressBack();
        _game.WaitUntil(() => _game.UI.ActiveScene is MainScene);
        var home = _game.UI.ActiveScene;
        // Time for a second change of scene to show itself. Comparing the instance is needed, as
        // another main scene would look the same.
        _game.Run(5);
        Assert.Same(home, _game.UI.ActiveScene);
        Assert.True(home!.InputEnabled);
    }

    [Fact]
    public void Removing_the_blur_restores_the_original_scene_hierarchy()
    {
        var root = _game.UI.Root;
        // The paths are stored as an array before blurring, so the later comparison covers the
        // order of the nodes as well as their parents.
        string[] before = [.. root.Subtree().Select(node => node.Path)];
        _game.Game.Do(_game.UI.BlurAll);
        Assert.True(_game.UI.BackgroundCanvas.GetComponent<Blur>()!.Enabled);
        _game.Run(0.5);
        _game.Game.Do(_game.UI.UnBlurAll);
        _game.Run(0.5);
        Assert.Equal(before, root.Subtree().Select(node => node.Path));
        Assert.False(_game.UI.BackgroundCanvas.GetComponent<Blur>()!.Enabled);
    }

    private TestScreen Screen(string id) => (TestScreen)_scene.GetSubScreenViewInfo(id)!.ScreenView!;

    /// <summary>
    /// Half a second is enough for screens without a set-up time to finish their transition, so the
    /// caller sees the final state.
    /// </summary>
    private void Show(string id)
    {
        _game.Game.Do(() => _scene.ShowScreen(id));
        _game.Run(0.5);
    }

    /// <summary>
    /// Needs an active screen, and acts on the screen itself rather than through the back key.
    /// </summary>
    private void Back()
    {
        _game.Game.Do(() => _scene.GetActiveScreenView()!.Back());
        _game.Run(0.5);
    }

    private sealed class TestScene : BaseScene;

    private sealed class TestScreen : ScreenView
    {
        /// <summary>
        /// Seconds that Setup waits at its end, which keeps the screen in its opening phase for
        /// that long.
        /// </summary>
        public double SetupSeconds { get; set; }

        /// <summary>
        /// The name of the method that is to fail. The assertion in that method then throws, as an
        /// error in a real screen would.
        /// </summary>
        public string FailsIn { get; set; } = "";

        public override void OnShowing(bool back)
        {
            base.OnShowing(back);
            Assert.NotEqual(nameof(OnShowing), FailsIn);
        }

        public override async Task Setup(object? args)
        {
            Assert.NotEqual(nameof(Setup), FailsIn);
            await base.Setup(args);
            // The wait runs on the game's clock, so it passes with Run and takes no real time of
            // that length.
            await GameApp.Current.Waits.Seconds(SetupSeconds);
        }
    }
}
