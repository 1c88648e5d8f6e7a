/*
 * Handles a roll that scores nothing. HandleZomper plays the overlay and asks whether to pay for
 * an undo: without a payment the turn is submitted, with one HandleUndo restores the dice. After
 * waits it compares the handler, because the player may have left or the match may have ended.
 */
using Studio.Engine;

namespace Studio.Game;

// A roll without a scoring die.
public sealed partial class GameScreenView
{
    public ZomperPanel ZomperPanel = null!;

    private bool _isZomperAnimPlaying;

    private async Task HandleZomper()
    {
        var handler = _matchHandler!;
        // Read before the overlay, as these are the points at stake, and the undo price depends on
        // them.
        int points = Turn.GetActiveTurnScore(GetSelectedDiceValues());
        await PlayZomperOverlay();
        if (_matchHandler != handler || handler.IsMatchComplete)
        {
            return;
        }

        int cups = handler.GetCurrentLeagueCupsRewarded(Turn.Boards);
        // The price is passed as a function, so each call uses the current UndoCount.
        var payment = await ZomperPanel.Ask(points, cups, IsMainTutorialActive, () => handler.MatchTuning.GetUndoPrice(points, Turn.UndoCount));
        if (_matchHandler != handler || handler.IsMatchComplete)
        {
            // The screen was left: the same question waits there when the player comes back. Or the match has ended meanwhile.
            return;
        }

        ZomperPanel.Close();
        if (payment is null)
        {
            // Worth 0 points, because BeginSubmitTurn finds no scoring die in the roll.
            SubmitTurn();
            return;
        }

        await HandleUndo(payment);
        TryProgressTutorial("undo");
    }

    private async Task ShowOpponentsZomper()
    {
        await PlayZomperOverlay(Loc.alize("zomper_opponent", "name", _matchHandler!.GameMatch.OpponentDisplayName));
        // The panel may have been destroyed during the overlay; Live() then skips the close.
        ZomperPanel.Live()?.Close();
    }

    private async Task PlayZomperOverlay(string opponentText = "")
    {
        _isZomperAnimPlaying = true;
        await ZomperPanel.Play(opponentText);
        _isZomperAnimPlaying = false;
    }

    /// <summary>The dice lie again as before the roll, with those picked that were.</summary>
    private async Task HandleUndo(PlayerCommand[] payment)
    {
        var handler = _matchHandler;
        // Payment and undo go in one batch, so they belong together.
        await PlayerCommand.EnqueueTogether([.. payment, MatchPlayerTurnUndoLastRollCommand.Create(MatchId)]);
        if (_matchHandler != handler)
        {
            return;
        }

        // Tray and board are rebuilt from the restored turn first; the loop below needs the new
        // dice to select them.
        SetupTrayDice();
        SetupActiveBoard();
        HandleAfterRoll();
        MatchScoreboard.UpdateTurnScore(Turn.GetActiveTurnScore(null));
        foreach (int face in Turn.LastSelectedDice.ToList())
        {
            // Dice are matched by face, not by place. Skipping selected ones makes two saved fives
            // pick two different dice.
            if (ShownTrayDice.FirstOrDefault(die => !die.IsSelected && die.DiceValue == face) is { } die)
            {
                ToggleDiceSelected(die);
            }
        }
    }
}
