namespace Studio.Game;

/// <summary>A roll without a scoring die: the points are lost, or the roll is taken back.</summary>
internal sealed class BustChoice(MatchVisit visit) : TablePart(visit)
{
    /// <summary>The word is just coming.</summary>
    public bool IsTelling { get; private set; }

    /// <summary>While the player thought about it, the match has ended, or has told that it had the turn before.</summary>
    private bool IsTurnOver => Handler.IsMatchComplete || Handler.IsTurnTaken || Turn.Status == PlayerTurnStatus.RoundOver;

    public async Task HandleZomper()
    {
        int points = Turn.GetActiveTurnScore(Table.GetSelectedDiceValues());
        await PlayZomperOverlay();
        if (IsTurnOver)
        {
            return;
        }

        // Whoever leaves now finds the same question when he comes back.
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

    /// <summary>The dice lie again as before the roll, with those picked that were.</summary>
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
