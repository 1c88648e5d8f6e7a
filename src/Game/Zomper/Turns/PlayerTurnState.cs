namespace Studio.Game;

/// <summary>The player's turn in one match: the dice on the table, and those set aside in rows. Six of them fill a board.</summary>
public sealed partial class PlayerTurnState
{
    public RoundBoardState ActiveBoardState => Boards[^1];

    /// <summary>The index that the next row of the active board will have.</summary>
    public int ActiveBoardRowIndex => ActiveBoardState.Rows.Count;

    /// <summary>The first roll is made: a restart or a second tap doesn't bring another one.</summary>
    public bool IsFirstRollDone => Status is PlayerTurnStatus.StartTurn or PlayerTurnStatus.TurnStarted && Dice.Count > 0;

    /// <summary>The faces lie on the table, each as often as it is named.</summary>
    public bool HasDice(IEnumerable<int> faces) => faces.GroupBy(f => f).All(g => g.Count() <= Dice.Count(d => d == g.Key));

    /// <summary>What the turn is worth with the dice that are selected now, if any.</summary>
    public int GetActiveTurnScore(IEnumerable<int>? selectedDice)
    {
        static int Total(IEnumerable<int> dice) => ServiceLocator.Zomper.GetTotalScore(ServiceLocator.Zomper.GetScoresForDice(dice, out _));

        return Total(selectedDice ?? []) + Boards.SelectMany(b => b.Rows).Sum(r => Total(r.Dice));
    }

    /// <summary>What the turn is worth when it ends with the dice that are selected now, and all that was set aside, these dice included.</summary>
    public (int Score, List<RoundBoardState> Boards) GetOutcome(IReadOnlyCollection<int> selectedDice)
    {
        var boards = Boards.Select(board => board.Clone()).ToList();
        var banked = ServiceLocator.Zomper.GetScoresForDice(selectedDice, out _).SelectMany(s => s.Dice).Order().ToList();
        if (banked.Count > 0)
        {
            boards[^1].Rows.Add(new RoundBoardRowState { Dice = { banked } });
        }

        return (ServiceLocator.Zomper.GetScoresForDice(Dice, out _).Count > 0 ? GetActiveTurnScore(selectedDice) : 0, boards);
    }

    /// <summary>How many rows have been set aside, which is also the index of the next roll.</summary>
    public int GetRollCount() => Boards.Sum(b => b.Rows.Count);

    /// <summary>Makes the record ready for the next turn.</summary>
    internal void End()
    {
        Status = PlayerTurnStatus.RoundOver;
        TimeRemaining = 0;
        Boards.Clear();
        Boards.Add(new RoundBoardState());
        UndoCount = 0;
        LastDice.Clear();
        LastSelectedDice.Clear();
        TakeBack();
        UsedTurnRv = false;
    }

    /// <summary>The player goes on with a turn that was banked, as long as the match has not taken it.</summary>
    internal void TakeBack()
    {
        BankedDice.Clear();
        IsBanked = false;
    }
}
