/*
 * Fills a chest through a submitted match turn and kills the game three times, to check that the
 * chest waits at home until it has been opened and is then not shown again.
 */
namespace Studio.Game.Tests;

public sealed class UnseenChestTest
{
    [Fact]
    public void A_chest_filled_by_the_last_turn_opens_at_home_after_the_game_was_killed()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 6);
        var (id, _) = game.StartTurn(turn => turn.Dice.Add([1, 2, 5, 3, 3, 4]));
        game.Do(async () =>
        {
            var handler = new ZomperMatchHandler();
            handler.Init(id);
            await handler.SubmitPlayerTurn(2500, [], 100);
        }).WrapErrors();
        game.Run(1);
        int gems = GameState.Player.GetGems(GameTime.Now);
        // The chest is shown but left unopened, then shown again and opened, and then no longer
        // shown.
        foreach (var (isNew, isOpened) in new[] { (true, false), (true, true), (false, true) })
        {
            game.Kill();
            game.Start();
            game.GoHome(wanted: typeof(ChestOverlayDialog));
            Assert.Equal(isNew, game.Top is ChestOverlayDialog);
            if (isOpened)
            {
                game.GoHome();
            }

            // The flag alone would only be saved some seconds later.
            game.Do(ServiceLocator.SimulationManager.ForceSave);
            game.Run(1);
        }

        // The gems were counted after the turn, so opening the chest must not add any.
        Assert.Equal(gems, GameState.Player.GetGems(GameTime.Now));
        Assert.Empty(game.Errors);
    }
}
