/*
 * Puts back the dice that MatchPlayerTurnRollCommand or MatchPlayerTurnReRollPowerUpCommand saved
 * in LastDice before changing them.
 */
namespace Studio.Game;

/// <summary>Undoes the last roll. The screen has already charged for it.</summary>
public sealed partial class MatchPlayerTurnUndoLastRollCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<MatchPlayerTurnUndoLastRollCommand>();

    public static PlayerCommand Create(string matchId) => new() { MatchPlayerTurnUndoLastRoll = new() { MatchId = matchId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchPlayerTurnUndoLastRoll command.");
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player);
        // The lists are compared by content. After an undo both are equal, so only one step can be
        // undone.
        if (turn.LastDice.Count == 0 || turn.Dice.Equals(turn.LastDice))
        {
            _log.Warn("There is no roll to undo");
            return PlayerCommandResult.OK();
        }

        turn.TakeBack();
        turn.Dice.Clear();
        turn.Dice.Add(turn.LastDice);
        // Rolling again added a row for the dice set aside, but a reroll adds none. After setting
        // aside a 5 from 1, 2, 3, 4, 5, 5, undo restores all six dice and drops that row.
        if (!turn.LastDiceWasReroll && turn.ActiveBoardState.Rows is { Count: > 0 } rows)
        {
            rows.RemoveAt(rows.Count - 1);
        }

        turn.UndoCount++;
        return PlayerCommandResult.OK();
    }
}
