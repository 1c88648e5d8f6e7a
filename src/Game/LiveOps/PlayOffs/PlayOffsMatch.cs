/*
 * Ties a match to the play-offs. Leaving needs a yes from the player, and the end of the match
 * hands the outcome and both scores to the play-offs manager.
 */
namespace Studio.Game;

/// <summary>A round of the play-offs. It leads back to the bracket.</summary>
public sealed class PlayOffsMatch : MatchKind
{
    public override bool LeadsToLobby => false;

    internal override async Task<bool> ConfirmLeaving(Match match)
    {
        if (!await AskToLeave())
        {
            return false;
        }

        // Reached only after a yes, so a declined dialog leaves the run open.
        await ServiceLocator.PlayOffs.CloseRun();
        return true;
    }

    /// <summary>
    /// There is no flag for a loss: any outcome other than Won or Draw arrives as two false values.
    /// </summary>
    internal override Task HandleMatchEnd(Match match, MatchEndSummary summary) => ServiceLocator.PlayOffs.HandleMatchComplete(
        playerWon: summary.outcome == MatchEndSummary.Outcome.Won,
        draw: summary.outcome == MatchEndSummary.Outcome.Draw,
        summary.playerPerformance.TotalPointsWon,
        summary.opponentPerformance.TotalPointsWon);

    /// <summary>Whoever leaves is out.</summary>
    internal static Task<bool> AskToLeave() => ConfirmDialog.DisplayAsync(
        ConfirmDisposition.Warning,
        Loc.alize("playoffs_exit_title"),
        Loc.alize("playoffs_exit_body"),
        Loc.alize("playoffs_exit_confirm"),
        Loc.alize("playoffs_exit_cancel"));
}
