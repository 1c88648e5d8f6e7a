namespace Studio.Game;

/// <summary>The player's turn in one match: the dice on the table, and those set aside in rows. Six of them fill a board.</summary>
public sealed partial class PlayerTurnState
{
    public RoundBoardState ActiveBoardState => Boards[^1];

    /// <summary>The index that the next row of the active board will have.</summary>
    public int ActiveBoardRowIndex => ActiveBoardState.Rows.Count;

    /// <summary>What the turn is worth with the dice that are selected now, if any.</summary>
    public int GetActiveTurnScore(IEnumerable<int>? selectedDice)
    {
        static int Total(IEnumerable<int> dice) => ServiceLocator.Zomper.GetTotalScore(ServiceLocator.Zomper.GetScoresForDice(dice, out _));

        return Total(selectedDice ?? []) + Boards.SelectMany(b => b.Rows).Sum(r => Total(r.Dice));
    }

    /// <summary>How many rows have been set aside, which is also the index of the next roll.</summary>
    public int GetRollCount() => Boards.Sum(b => b.Rows.Count);
}
