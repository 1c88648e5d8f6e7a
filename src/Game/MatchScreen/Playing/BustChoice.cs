namespace Studio.Game;

/// <summary>Handles a roll without scoring dice: the player loses the turn's points, or undoes the roll.</summary>
internal sealed class BustChoice(MatchVisit visit) : TablePart(visit)
{
    /// <summary>True while the bust is being announced.</summary>
    public bool IsTelling { get; private set; }

    /// <summary>True if the turn ended while the player was deciding: the match is over, or the service had already received the turn.</summary>
    private bool IsTurnOver => Handler.IsMatchComplete || Handler.IsTurnTaken || Turn.Status == PlayerTurnStatus.RoundOver;

    public async Task HandleZomper()
    {
        int points = Turn.GetActiveTurnScore(Table.GetSelectedDiceValues());
        await PlayZomperOverlay();
        if (IsTurnOver)
        {
            return;
        }

        // If the player leaves now, the same question is asked again later.
        int cups = Handler.GetCurrentLeagueCupsRewarded(Turn.Boards);
        var payment = await Visit.WhileHere(
            Table.ZomperPanel.Ask(Visit.Kind.DescribeBust(Visit.Match, points), cups, Visit.Tutorial.IsMain, () => Handler.MatchTuning.GetUndoPrice(points, Turn.UndoCount)));
        if (IsTurnOver)
        {
            return;
        }

        Table.ZomperPanel.Close();
        if (payment is null)
        {
            Visit.Banking.SubmitTurn();
            return;
        }

        await HandleUndo(payment);
        Visit.Tutorial.TryProgress("undo");
    }

    public async Task ShowOpponentsZomper()
    {
        await PlayZomperOverlay(Loc.alize("zomper_opponent", "name", Visit.Match.OpponentDisplayName));
        Table.ZomperPanel.Close();
    }

    private async Task PlayZomperOverlay(string opponentText = "")
    {
        IsTelling = true;
        await Visit.WhileHere(Table.ZomperPanel.Play(opponentText));
        IsTelling = false;
    }

    /// <summary>Restores the dice and the selection from before the roll.</summary>
    private async Task HandleUndo(PlayerCommand[] payment)
    {
        await Visit.WhileHere(PlayerCommand.EnqueueTogether([.. payment, MatchPlayerTurnUndoLastRollCommand.Create(Visit.MatchId)]));
        Table.SetupTrayDice();
        Table.SetupActiveBoard();
        Visit.Rolling.HandleAfterRoll();
        Table.MatchScoreboard.UpdateTurnScore(Turn.GetActiveTurnScore(null));
        Table.SelectDice(Turn.LastSelectedDice);
    }
}
