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
    public void Whoever_leaves_while_the_last_piece_lands_finds_the_reward_on_coming_back()
    {
        _game.Open(WorldScenes.WorldLastPiece);
        int gems = Gems;
        _game.TapTogether("BuildNow");
        _game.Run(0.4);
        _game.TapTogether("HomeTabButton");
        _game.Run(4);
        Assert.Equal((gems, null), (Gems, _game.Top));

        _game.Tap("DecorationTabButton");
        _game.WaitUntil(() => _game.Top is DecorationCompletedDialog);
        Assert.Equal(gems + 10, Gems);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Bricks_that_came_meanwhile_can_be_used_at_once()
    {
        _game.Open(WorldScenes.WorldTooDear);
        Assert.Null(_game.Find("BuildNow"));
        _game.Tap("HomeTabButton");
        _game.Do(() => GameState.Player.GrantResource(KnownETs.ResourceDecorate, 40, GameTime.Now, new GrantContext(GrantContextType.Admin)));
        _game.Tap("DecorationTabButton");
        _game.Tap("BuildNow");
        _game.Run(3);
        Assert.Equal((9, 10), DecorationWorlds.GetProgress(DecorationWorlds.Current.TaskWorldEtid));
    }

    [Fact]
    public async Task Bricks_for_one_piece_build_one_of_two()
    {
        _ = _game.Open(WorldScenes.WorldEmpty);
        var next = _game.Do(() => ServiceLocator.Task.GetActiveTasksInGroup(DecorationWorlds.GroupOf(DecorationWorlds.Current.TaskWorldEtid)));

        await _game.Do(() => Task.WhenAll(next.Select(task => CompleteTaskCommand.Create(task, force: false).Enqueue())));

        Assert.Equal(next[0], Assert.Single(GameState.Player.CompletedTasks));
        Assert.InRange(Bricks, 0, 1);
    }

    [Fact]
    public async Task A_world_without_its_pieces_pays_nothing()
    {
        int gems = Gems;
        Assert.Empty((await _game.Do(() => DecorationWorldCompletedCommand.Create(DecorationWorlds.Current.TaskWorldEtid).Enqueue())).Given);
        Assert.Equal((gems, 0), (Gems, GameState.Player.CompletedDecorationWorlds.Count));
    }
}
