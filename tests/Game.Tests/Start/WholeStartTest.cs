namespace Studio.Game.Tests;

public sealed class WholeStartTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_start_shows_the_home_scene_without_errors()
    {
        _game.Start();
        Assert.Equal(("", false), (MainGame.Instance.LastPanickMessage, MainGame.Instance.IsPanicked));
        Assert.Equal([], _game.Errors);
        _game.WaitUntil(() => !MainGame.Instance.LoadingScreen.SceneObject.ActiveSelf);
        Assert.NotEmpty(ServiceLocator.UI.SceneCanvas.Children);
    }
}
