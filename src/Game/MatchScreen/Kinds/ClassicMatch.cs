namespace Studio.Game;

/// <summary>An ordinary match, which the lobby lists.</summary>
public sealed class ClassicMatch : CountedMatch
{
    public override bool IsCountedAtHome => true;

    internal override async Task Begin(MatchVisit visit)
    {
        bool recapOpponentsTurn = visit.Handler.GameState.Turns.Count == 1 && GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) > 0;
        visit.Table.MatchScoreboard.UpdateScoreboards(recapOpponentsTurn);
        await ShowIntro(visit);
        foreach (var step in MatchSteps.BeforeFirstTurn)
        {
            await visit.WhileHere(step(visit));
        }

        // If both players request a rematch at the same time, the opponent may play first.
        bool isOthersTurn = !visit.Match.IsLocalMatch && visit.Match.ActivePlayer != GameState.Player.Id;
        await (recapOpponentsTurn || isOthersTurn ? visit.Rounds.BeginPlayerTurnEndSequence(fromSubmit: false) : visit.Rolling.StartTurn());
    }

    /// <summary>The match stays open in the lobby. In one variant of the lobby, leaving gives up the match.</summary>
    internal override async Task<bool> ConfirmLeaving(Match match)
    {
        if (GameState.Player.GetExperimentVariant(ExperimentNames.MainLobbyRedesign, 0) <= 0)
        {
            return true;
        }

        if (!await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Neutral,
            Loc.alize("match_back_concede_title"),
            Loc.alize("match_back_concede_body"),
            Loc.alize("match_back_concede_btn"),
            Loc.alize("match_back_concede_cancel")))
        {
            return false;
        }

        await ServiceLocator.Zomper.ConcedeMatch(match, isEarlyConcede: false, cancelled: false, timedout: false);
        return true;
    }
}
