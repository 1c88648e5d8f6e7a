/*
 * Tests the loading screen, of which one instance is reused while it is visible, and the panic
 * popup, whose buttons depend on the problem and the kind of build. Both run inside a ScreenGame,
 * whose Do executes calls in the game and whose Run lets time pass for the animations.
 */
namespace Studio.Game.Tests;

public sealed class LoadingScreenTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_loading_screen_is_shown_once_with_the_latest_texts_until_it_is_hidden()
    {
        var shown = _game.Game.Do(() => LoadingScreen.Display("", null));
        _game.Run(0.6);
        Assert.True(shown.IsCompletedSuccessfully);
        var screen = _game.Game.Do(() => LoadingScreen.Instance!);
        // These texts are not passed by the caller above; they are the screen's own defaults.
        Assert.Equal(("One moment", "Rolling…"), (screen.LoadingScreenTitle!.Text, screen.LoadingScreenBody!.Text));
        // While a screen is visible, Display completes at once and changes the texts of that same
        // instance.
        Assert.True(_game.Game.Do(() => LoadingScreen.Display("New", "Texts")).IsCompletedSuccessfully);
        Assert.Equal("New", screen.LoadingScreenTitle.Text);

        // If a loading screen is displayed while the last one is closing, it is a new one.
        _game.Game.Do(() => LoadingScreen.Hide().WrapErrors());
        // No time passes between hiding and displaying, so the old screen is still closing. A
        // second later it must be destroyed, with its successor as the sole child of the canvas.
        _game.Game.Do(() => LoadingScreen.Display().WrapErrors());
        _game.Run(1);
        Assert.True(screen.IsDestroyed);
        Assert.Single(_game.UI.SystemCanvas.Children);
        _game.Game.Do(LoadingScreen.HideImmediate);
        Assert.Empty(_game.UI.SystemCanvas.Children);
        // Hiding when no screen is left completes at once and logs no error.
        Assert.True(_game.Game.Do(LoadingScreen.Hide).IsCompletedSuccessfully);
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Deleting the user blob is offered for Restart in a build that is not a release, and in no
    /// other row. AppDown and None share the same primary action, Restart.
    /// </summary>
    [Theory]
    [InlineData(PanicSolution.Update, true, PanicAction.GoToStore, PanicAction.None)]
    [InlineData(PanicSolution.Restart, true, PanicAction.Restart, PanicAction.None)]
    [InlineData(PanicSolution.Restart, false, PanicAction.Restart, PanicAction.DeleteUserBlob)]
    [InlineData(PanicSolution.AppDown, false, PanicAction.Restart, PanicAction.None)]
    [InlineData(PanicSolution.None, false, PanicAction.Restart, PanicAction.None)]
    public void The_panic_popup_offers_the_actions_that_match_the_problem(PanicSolution solution, bool isRelease, PanicAction primary, PanicAction secondary)
    {
        // Set before the popup is made, because Show picks the actions for the current kind of
        // build.
        _game.Game.Settings = _game.Game.Settings with { IsReleaseBuild = isRelease };
        var popup = _game.Open(() =>
        {
            var made = _game.Engine.Layouts.Create<PanicPopup>("UI/Widgets/PanicPopup");
            made.Show("Oops", "body", "message", solution);
            return made;
        });
        Assert.Equal((primary, secondary), (popup.PrimaryAction, popup.SecondaryAction));
        // The header gains an exclamation mark, and the visible body is the third argument of
        // Show, not the second.
        Assert.Equal(("Oops!", "message"), (popup.HeaderText.Text, popup.BodyText.Text));
        // The close button and the secondary button exclude each other: exactly one of them is
        // active.
        Assert.Equal(secondary == PanicAction.None, popup.CloseButtonGO.ActiveSelf);
        Assert.Equal(secondary != PanicAction.None, popup.SecondaryButtonGO.ActiveSelf);
    }
}
