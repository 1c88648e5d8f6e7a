/*
 * Checks that the debug buttons stay hidden in a release build, and that each ends the match with
 * the right statistics otherwise.
 */
namespace Studio.Game.Tests;

public sealed class DeveloperEndingsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("DebugWinButton", 1)]
    [InlineData("DebugLoseButton", 0)]
    public void Instant_win_and_lose_buttons_work_for_developers_and_are_hidden_from_players(string button, int wins)
    {
        _game.StartToScreen();
        var (id, _) = _game.StartTurn(turn =>
        {
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            turn.Dice.Add([1, 2, 5, 3, 3, 4]);
        });
        _game.OpenMatch(id);
        Assert.False(_game.Table.DebugContainer.ActiveSelf);
        _game.Leave();

        // The setting changes between leaving and reopening the match, so the same turn is seen
        // under both kinds of build.
        _game.Game.Settings = _game.Game.Settings with { IsReleaseBuild = false };
        _game.OpenMatch(id);
        _game.Tap(button);
        _game.WaitUntil(() => _game.Table.MatchEndSequence.IsShowing);
        // Both buttons count one game played, but only the winning one adds a win.
        Assert.Equal((1, wins), (GameState.Player.PlayerStats.GamesPlayed, GameState.Player.PlayerStats.GamesWon));
        Assert.Empty(_game.Errors);
    }
}
