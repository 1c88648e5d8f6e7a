using System.Reflection;

namespace Studio.Game.Tests;

public sealed class WholeStartTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_start_fills_every_service_slot_and_shows_the_home_scene()
    {
        _game.Start();
        Assert.Equal(("", false), (MainGame.Instance.LastPanickMessage, MainGame.Instance.IsPanicked));
        Assert.Equal([], _game.Errors);
        var slots = typeof(ServiceLocator).GetProperties(BindingFlags.Public | BindingFlags.Static);
        // Word levels have a manager only when a game brings one.
        Assert.Equal([nameof(ServiceLocator.LevelData)], slots.Where(slot => slot.GetValue(null) is null).Select(slot => slot.Name));
        _game.WaitUntil(() => !MainGame.Instance.LoadingScreen.SceneObject.ActiveSelf);
        Assert.NotEmpty(ServiceLocator.UI.SceneCanvas.Children);
    }
}
