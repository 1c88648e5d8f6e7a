using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

public static class MatchScenes
{
    /// <summary>The player's first roll is still to come.</summary>
    public static Task FirstRoll() => Open(PlayerTurnStatus.StartTurn);

    /// <summary>Two rows lie on the board, and three dice on the tray.</summary>
    public static Task Rolled() => Open(PlayerTurnStatus.TurnStarted, turn =>
    {
        turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 1 } });
        turn.Boards[0].Rows.Add(new RoundBoardRowState { Dice = { 5, 5 } });
        turn.Dice.Add([1, 5, 3]);
    });

    public static async Task Picked()
    {
        await Open(PlayerTurnStatus.TurnStarted, turn => turn.Dice.Add([4, 1, 4, 4, 5, 3]));
        await Touch.Wait(0.5);
    }

    private static async Task Open(PlayerTurnStatus status, Action<PlayerTurnState>? prepare = null)
    {
        var zomper = ServiceLocator.Zomper;
        string id = (await zomper.CreateLocalMatch(LocalMatchType.Bot, "", 0, -1, "fox", "Mia", 0, "classic"))!;
        var turn = zomper.GetPlayerTurnState(id, GameState.Player);
        turn.Status = status;
        prepare?.Invoke(turn);
        var screen = EngineApp.Current.Layouts.Create<GameScreenView>("UI/MatchScreen/GameScreenView", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, "Game");
        await screen.Setup(new GameScreenView.Args(id, false));
        screen.OnShowing(back: false);
        screen.OnShown(back: false);
    }
}
