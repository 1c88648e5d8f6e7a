namespace Studio.Game.Tests;

/// <summary>The ways on from the end of a match, in the whole game.</summary>
public sealed class AfterTheMatchTest : IDisposable
{
    private readonly StartedGame _game = new();

    private static ScreenView? Screen => ServiceLocator.UI.ActiveScene?.GetActiveScreenView();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_finished_match_leads_to_the_next_one_and_home()
    {
        _game.StartFirstMatch();
        _game.WinMatch();
        _game.Tap("CollectButton");
        _game.Tap("ClaimButton");
        _game.Tap("PlayButton");
        _game.WaitUntil(() => Screen is GameScreenView { MatchIntroSequence.IsShowing: true }, 20, "No new match opens");
        Assert.False(_game.Table.MatchEndSequence.IsShowing);
        Assert.False(_game.Table.MatchEndSequence.Container.ActiveSelf);
        _game.Tap("RollFirstButton");
        _game.WaitUntil(() => GameState.Player.PlayerTurnStates.Values.Any(turn => turn.Status == PlayerTurnStatus.TurnStarted), 20, "The first roll does not come");

        _game.WinMatch();
        _game.Tap("CollectButton");
        _game.Tap("HomeButton");
        _game.WaitUntil(() => Screen is { State: ScreenState.Shown } and not GameScreenView, 20, "The way home leads nowhere");
        Assert.Empty(_game.Errors);
    }
}
