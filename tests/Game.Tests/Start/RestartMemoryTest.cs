using System.Runtime.CompilerServices;
using Studio.Gallery;

namespace Studio.Game.Tests;

public sealed class RestartMemoryTest : IDisposable
{
    /// <summary>The time after which the old connection to the services is closed, because it is no longer used.</summary>
    private const double LineSeconds = 100;

    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>Uncollected match rewards used to keep the whole old game in memory.</summary>
    [Fact]
    public void The_old_game_is_released_from_memory_after_a_restart()
    {
        _game.StartAtHome(matches: 42);
        _game.WinMatch();
        var old = FindParts();
        Restart();
        _game.GoHome();
        _game.Run(LineSeconds);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        _game.Run(1);
        GC.Collect();
        Assert.Equal(0, ResourceWidgets.Current!.OnTheWay(KnownETs.Gems));
        Assert.Empty(old.Where(part => part.IsAlive).Select(part => part.Target!.GetType().Name));
    }

    /// <summary>Card packs have a counter that is hidden until there is a reward for it.</summary>
    [Fact]
    public void A_closed_card_pack_dialog_is_released_from_memory()
    {
        using var screen = new ScreenGame();
        var dialog = OpenPack(screen);
        GC.Collect();
        Assert.Null(dialog.Target);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference OpenPack(ScreenGame game)
    {
        game.Open(AlbumScenes.PackClosed);
        game.Run(1);
        var dialog = new WeakReference(game.Find<CardPackDialog>());
        game.Do(() => game.Find<CardPackDialog>().Close());
        game.Run(5);
        return dialog;
    }

    /// <summary>In a method of its own, so that no local variable keeps any of the objects alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private List<WeakReference> FindParts() =>
        [new(GameState.Player), new(ServiceLocator.UI), new(ServiceLocator.Social), new(ServiceLocator.GlobalEntityTemplateManager), new(_game.Table)];

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void Restart()
    {
        _game.Do(MainGame.Instance.Restart);
        _game.Run(0.1);
        _game.WaitForLoad();
    }
}
