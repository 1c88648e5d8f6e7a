/*
 * Keeps the dice on the tray and the player's selection, and draws the selection in the active
 * board row. A tap passes OnTrayDiceClicked, which checks for other work and the tutorial, and
 * ToggleDiceSelected, which flips the die, redraws row and markers, and updates buttons, bonus
 * offer, hint and turn score. The selection has no list of its own: it lives in IsSelected of the
 * tray dice and is read through GetSelectedDiceValues. Dice on the board are separate objects,
 * matched to the tray by face.
 */
using System.Collections;
using Studio.Engine;

namespace Studio.Game;

// Selecting dice on the tray. Selected dice are shown in the board's active row.
public sealed partial class GameScreenView
{
    public List<RectTransform> DiceTrayCells = [];
    public List<GameBoardRow> GameBoardRows = [];

    /// <summary>
    /// One die per tray cell, at the same index; created on first use and reused for later throws
    /// until ClearTrayDice.
    /// </summary>
    private readonly List<GameDice> _trayGameDice = [];
    private Routine? _waitThenHighlight;

    /// <summary>
    /// Stopping at the first hidden die is enough, since SetupTrayDice shows the first
    /// Turn.Dice.Count dice and hides the rest.
    /// </summary>
    internal IEnumerable<GameDice> ShownTrayDice => _trayGameDice.TakeWhile(die => die.SceneObject.ActiveSelf);

    private GameBoardRow ActiveRow => GameBoardRows[Turn.ActiveBoardRowIndex];

    /// <summary>
    /// Sorted, so that equal faces lie side by side as PlaceScoreIndicators needs them.
    /// </summary>
    internal List<int> GetSelectedDiceValues() => [.. ShownTrayDice.Where(die => die.IsSelected).Select(die => die.DiceValue).Order()];

    internal void SetupTrayDice()
    {
        EndFlights();
        for (int i = 0; i < DiceTrayCells.Count; i++)
        {
            DiceTrayCells[i].SceneObject.SetActive(i < Turn.Dice.Count);
            if (i >= _trayGameDice.Count)
            {
                _trayGameDice.Add(App.Layouts.Create<GameDice>("UI/MatchScreen/GameDice", DiceTrayCells[i].SceneObject));
            }

            _trayGameDice[i].SceneObject.SetActive(i < Turn.Dice.Count);
            if (i < Turn.Dice.Count)
            {
                _trayGameDice[i].OwnerId = GameState.Player.Id;
                _trayGameDice[i].Setup(Turn.Dice[i], OnTrayDiceClicked);
            }
        }
    }

    internal void ClearTrayDice()
    {
        EndFlights();
        _trayGameDice.ForEach(die => die.Live()?.SceneObject.Destroy());
        _trayGameDice.Clear();
    }

    internal void ClearBoard()
    {
        EndFlights();
        GameBoardRows.ForEach(row => row.Clear());
        // The markers of the opponent's combinations are not in this pool and stay; the recap
        // removes them itself.
        ClearBoardScoreIndicators();
    }

    internal void SetupActiveBoard()
    {
        ClearBoard();
        for (int i = 0; i < Turn.ActiveBoardState.Rows.Count; i++)
        {
            SetupBoardRow(GameBoardRows[i], Turn.ActiveBoardState.Rows[i].Dice, isPlayer: true, clickable: false);
        }
    }

    /// <summary>
    /// A total is worked out for a player's row with dice; an empty row or one of the opponent gets
    /// null.
    /// </summary>
    internal void SetupBoardRow(GameBoardRow row, IReadOnlyList<int> dice, bool isPlayer, bool clickable) =>
        row.Setup(
            dice, isPlayer ? GameState.Player.Id : Visit!.Match.OpponentId, isPlayer && dice.Count > 0 ? Zomper.GetTotalScore(Zomper.GetScoresForDice(dice, out _)) : null, clickable ? OnBoardDiceClicked : null);

    private void UpdateActiveRow()
    {
        var selected = GetSelectedDiceValues();
        SetupBoardRow(ActiveRow, selected, isPlayer: true, clickable: true);
        // Pooled markers stay active until they are cleared, so those of the last selection would
        // remain on the row.
        ClearBoardScoreIndicators();
        PlaceScoreIndicators(Zomper.GetScoresForDice(selected, out _), selected, ActiveRow, isOpponent: false);
    }

    private void OnTrayDiceClicked(GameDice die)
    {
        if (Visit is not { Work: TableWork.None or TableWork.ChoosingReRoll } visit || !visit.Tutorial.IsWaitingFor("select-dice"))
        {
            return;
        }

        // The check above lets through either no work or the choice of a re-roll, so on a busy
        // table the tap picks a die to re-roll.
        if (visit.IsBusy)
        {
            visit.ReRoll.Pick(die);
            return;
        }

        ToggleDiceSelected(die);
    }

    internal void ToggleDiceSelected(GameDice die)
    {
        MoveDice(die, () =>
        {
            die.ToggleSelected();
            UpdateActiveRow();
        });
        UpdateButtons();
        // Follows UpdateButtons because it sets the button state itself and has to have the last
        // word.
        CheckForBonusRoll();
        UpdateHighlightScoringDice();
        CancelMessageAnimation();
        MatchScoreboard.UpdateTurnScore(Turn.GetActiveTurnScore(GetSelectedDiceValues()));
    }

    /// <summary>Selects dice with these faces, to restore an earlier selection.</summary>
    internal void SelectDice(IEnumerable<int> faces)
    {
        // The list is copied, since each toggle changes the tray that a lazy sequence might read.
        // Faces 5, 5 select two dice, because the first is no longer unselected by then; a missing
        // face is skipped.
        foreach (int face in faces.ToList())
        {
            if (ShownTrayDice.FirstOrDefault(die => !die.IsSelected && die.DiceValue == face) is { } die)
            {
                ToggleDiceSelected(die);
            }
        }
    }

    /// <summary>Puts a die back on the tray when it is tapped in the active row.</summary>
    private void OnBoardDiceClicked(GameDice boardDie)
    {
        if (ShownTrayDice.FirstOrDefault(die => die.IsSelected && die.DiceValue == boardDie.DiceValue) is { } die)
        {
            OnTrayDiceClicked(die);
        }
    }

    /// <summary>Offers a bonus roll with six new dice if all dice are selected and score.</summary>
    internal void CheckForBonusRoll()
    {
        var selected = GetSelectedDiceValues();
        Zomper.GetScoresForDice(selected, out bool hasUnscorableDice);
        // Measured against the dice of this throw: with two dice on the tray, two that score are
        // enough.
        if (selected.Count == Turn.Dice.Count && !hasUnscorableDice)
        {
            ButtonStateSwitch.SetState("roll-bonus");
            ButtonContainer.SetActive(true);
            PlayBonusRollOverlayText().WrapErrors();
        }
    }

    /// <summary>Returns the dice on the tray that belong to a combination.</summary>
    internal IEnumerable<GameDice> GetScoringDice()
    {
        // Each face takes a die out of this list, so 5-5-5 yields three different dice and not the
        // same one three times.
        var left = ShownTrayDice.ToList();
        foreach (int face in Zomper.GetScoresForDice(Turn.Dice, out _).SelectMany(score => score.Dice))
        {
            if (left.Find(die => die.DiceValue == face) is { } die)
            {
                left.Remove(die);
                yield return die;
            }
        }
    }

    /// <summary>
    /// Also true when no die scores.
    /// </summary>
    internal bool CheckAllScoringDiceSelected() => GetScoringDice().All(die => die.IsSelected);

    internal void HighlightScoringDice()
    {
        foreach (var die in GetScoringDice())
        {
            die.SetHighlighted(true, reroll: false);
        }
    }

    internal void WiggleScoringDice()
    {
        foreach (var die in GetScoringDice().Where(die => !die.IsSelected))
        {
            die.PlayWiggle();
        }
    }

    internal void AskForScoringDice()
    {
        ShowMessage(Loc.alize("gamescreenview_selectdice"), AboveTrayMessage);
        HighlightScoringDice();
        WiggleScoringDice();
    }

    /// <summary>Wiggles the selected dice that don't belong to any combination.</summary>
    internal void WiggleInvalidRowDice()
    {
        var scoring = Zomper.GetScoresForDice(GetSelectedDiceValues(), out _).SelectMany(score => score.Dice).ToList();
        // Remove does the counting: each scoring face excuses one die. If only the 1 scores, a row
        // of 1 and 3 leaves the 1 still and wiggles the 3. Hidden dice are ruled out first, so
        // that they use up no face.
        foreach (var die in ActiveRow.GameDiceInstances.Where(die => die.SceneObject.ActiveSelf && !scoring.Remove(die.DiceValue)))
        {
            die.PlayWiggle();
        }
    }

    /// <summary>Highlights the scoring dice if the player doesn't select any for a while.</summary>
    internal void UpdateHighlightScoringDice()
    {
        // Each call starts the three seconds anew.
        CancelHighlightScoringDice();
        if (SceneObject.ActiveInHierarchy && Visit is { Tutorial.IsActive: false, IsBusy: false } && !ShownTrayDice.Any(die => die.IsSelected))
        {
            _waitThenHighlight = this.StartRoutine(BeginHighlightScoringDice());
        }
    }

    private IEnumerator BeginHighlightScoringDice()
    {
        yield return Studio.Engine.Wait.Seconds(3);
        _waitThenHighlight = null;
        HighlightScoringDice();
    }

    internal void CancelHighlightScoringDice()
    {
        // Stops the wait alone; dice that are already highlighted stay so.
        _waitThenHighlight?.Stop();
        _waitThenHighlight = null;
    }
}
