namespace Studio.Game;

// A season's end that the player has not seen, because the game was closed after the match.
public sealed partial class LobbyScreenView
{
    private static Task ShowPendingSeasonEnd(ZomperSeasonsState state) =>
        ZomperSeasonsSeasonCompletedDialog.Display(state.PendingSeasonOutcome, state.CurrentDivision);
}
