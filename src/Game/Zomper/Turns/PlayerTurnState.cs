namespace Studio.Game;

/// <summary>The player's turn in one match: the dice on the table, and the rows of dice that were set aside. Six dice fill a board.</summary>
public sealed partial class PlayerTurnState
{
    public RoundBoardState ActiveBoardState => Boards[^1];

    /// <summary>The index of the active board's next row.</summary>
    public int ActiveBoardRowIndex => ActiveBoardState.Rows.Count;

    /// <summary>True if the turn's first roll has been made. It must not be repeated after a restart or a double tap.</summary>
    public bool IsFirstRollDone => Status is PlayerTurnStatus.StartTurn or PlayerTurnStatus.TurnStarted && Dice.Count > 0;

    /// <summary>True if all of these faces are on the table. A face that is passed twice needs two dice.</summary>
    public bool HasDice(IEnumerable<int> faces) => faces.GroupBy(f => f).All(g => g.Count() <= Dice.Count(d => d == g.Key));

    /// <summary>Returns the turn's current score, including the selected dice.</summary>
    public int GetActiveTurnScore(IEnumerable<int>? selectedDice)
    {
        static int Total(IEnumerable<int> dice) => ServiceLocator.Zomper.GetTotalScore(ServiceLocator.Zomper.GetScoresForDice(dice, out _));

        return Total(selectedDice ?? []) + Boards.SelectMany(b => b.Rows).Sum(r => Total(r.Dice));
    }

    /// <summary>Returns the score and all dice that are set aside if the turn ends now with the selected dice.</summary>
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

    /// <summary>Returns the number of rows that have been set aside, which is also the index of the next roll.</summary>
    public int GetRollCount() => Boards.Sum(b => b.Rows.Count);

    /// <summary>Resets the state for the next turn.</summary>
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

    /// <summary>Lets the player continue a banked turn that the match hasn't received yet.</summary>
    internal void TakeBack()
    {
        BankedDice.Clear();
        IsBanked = false;
    }
}
