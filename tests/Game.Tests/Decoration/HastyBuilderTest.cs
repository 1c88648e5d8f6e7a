/*
 * Checks that building stays correct when taps or commands come faster than the animations. The
 * first two tests open a prepared scene, leave the world by its tabs and return, because
 * outstanding rewards and new bricks have to be noticed on return. The last two skip the buttons
 * and enqueue commands directly, so the commands themselves must refuse what isn't paid for or
 * finished.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Players who build faster than the game can animate.</summary>
public sealed class HastyBuilderTest : IDisposable
{
    private readonly ScreenGame _game = new();

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static int Bricks => GameState.Player.GetResourceValue(KnownETs.ResourceDecorate, GameTime.Now, includeExpiring: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_reward_for_a_completed_world_is_paid_on_return_if_the_player_leaves_early()
    {
        _game.Open(WorldScenes.WorldLastPiece);
        int gems = Gems;
        _game.TapTogether("BuildNow");
        // Short enough to leave before the completion is celebrated.
        _game.Run(0.4);
        _game.TapTogether("HomeTabButton");
        _game.Run(4);
        // Neither gems nor a dialog may appear while the player is elsewhere, so the reward is
        // still due.
        Assert.Equal((gems, null), (Gems, _game.Top));

        _game.Tap("DecorationTabButton");
        _game.WaitUntil(() => _game.Top is DecorationCompletedDialog);
        Assert.Equal(gems + 10, Gems);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void New_bricks_can_be_used_as_soon_as_the_player_returns_to_the_world()
    {
        _game.Open(WorldScenes.WorldTooDear);
        Assert.Null(_game.Find("BuildNow"));
        _game.Tap("HomeTabButton");
        // Granted while the world is not shown, so the button has to appear on return.
        _game.Do(() => GameState.Player.GrantResource(KnownETs.ResourceDecorate, 40, GameTime.Now, new GrantContext(GrantContextType.Admin)));
        _game.Tap("DecorationTabButton");
        _game.Tap("BuildNow");
        _game.Run(3);
        Assert.Equal((9, 10), DecorationWorlds.GetProgress(DecorationWorlds.Current.TaskWorldEtid));
    }

    [Fact]
    public async Task Building_two_pieces_at_once_with_bricks_for_one_completes_only_one()
    {
        _ = _game.Open(WorldScenes.WorldEmpty);
        var next = _game.Do(() => ServiceLocator.Task.GetActiveTasksInGroup(DecorationWorlds.GroupOf(DecorationWorlds.Current.TaskWorldEtid)));

        // Both commands are enqueued before either is awaited, so the second meets a player whose
        // bricks are already spent.
        await _game.Do(() => Task.WhenAll(next.Select(task => CompleteTaskCommand.Create(task, force: false).Enqueue())));

        Assert.Equal(next[0], Assert.Single(GameState.Player.CompletedTasks));
        // A negative amount would mean that both parts were paid for.
        Assert.InRange(Bricks, 0, 1);
    }

    [Fact]
    public async Task An_unfinished_world_pays_no_reward()
    {
        int gems = Gems;
        Assert.Empty((await _game.Do(() => DecorationWorldCompletedCommand.Create(DecorationWorlds.Current.TaskWorldEtid).Enqueue())).Given);
        Assert.Equal((gems, 0), (Gems, GameState.Player.CompletedDecorationWorlds.Count));
    }
}
