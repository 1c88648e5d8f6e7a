/*
 * Starts the whole game and checks what the player meets first: a start without errors, and a home
 * screen that answers taps and keeps its offers.
 */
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

    [Fact]
    public void The_home_screen_accepts_taps_and_shows_its_final_offers_as_soon_as_it_appears()
    {
        _game.StartAtHome(matches: 60);
        _game.Do(GameState.Player.LocalMatches.Clear);
        _game.Reopen();
        _game.Start();
        // Half faded is early enough to catch a home screen that can already be seen behind the
        // loading screen but isn't ready.
        _game.WaitUntil(() => MainGame.Instance.LoadingScreen.MainCanvasGroup.Alpha < 0.5f);
        Assert.True(_game.CanReach("NewGameButton"), "Home is seen and doesn't answer");
        string first = FindOffer();
        _game.Run(3);
        Assert.Equal(first, FindOffer());

        // Active siblings and the offer keys go into one string, so a change in either, or in
        // their order, fails the comparison.
        string FindOffer() => _game.Do(() => string.Join(", ", GameState.FeatureBar!.Offers.SceneObject.Parent!.Children.Where(child => child.ActiveSelf).Select(child =>
            $"{child.Name} {string.Join(' ', GameState.FeatureBar.Offers.CurrentLTOButtons.Keys)}")));
    }
}
