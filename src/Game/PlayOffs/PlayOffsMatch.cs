/*
 * Connects a play-offs match to the run kept by PlayOffsManager. The end of a match goes to
 * HandleMatchComplete, which counts it and moves the phase on, while leaving early closes the
 * whole run.
 */
using System.Collections;

namespace Studio.Game;

/// <summary>A match in the play-offs. Afterwards, the player returns to the bracket.</summary>
public sealed class PlayOffsMatch : MatchKind
{
    private static readonly string[] _roundKeys = ["playoffs_bracket_round_of_16", "playoffs_bracket_round_of_8", "playoffs_bracket_semifinal", "playoffs_bracket_final"];

    public override string Mode => PlayOffsManager.PlayOffsMatchId;

    public override bool LeadsToLobby => false;

    public override string LostKey => "play_offs_eliminated";

    public override string DrawKey => "play_offs_drawn";

    public override string GetTitle(Match match) => GetRoundName(ServiceLocator.PlayOffs.GetState().CurrentRound);

    /// <summary>
    /// Rounds count from 0, so 3 is the final. Anything outside 0 to 3 takes the first key instead
    /// of overrunning the array.
    /// </summary>
    internal static string GetRoundName(int round) => Loc.alize(_roundKeys[round is >= 0 and < PlayOffsManager.TotalRounds ? round : 0]);

    /// <summary>Asks for confirmation, since leaving the match ends the run.</summary>
    internal static Task<bool> AskToLeave() => AskToLeave("playoffs_exit");

    internal override async Task<bool> ConfirmLeaving(Match match)
    {
        if (!await AskToLeave())
        {
            return false;
        }

        // CloseRun counts a match that is already over before it resets the run, so a finished
        // result isn't lost by leaving.
        await ServiceLocator.PlayOffs.CloseRun();
        return true;
    }

    internal override Task HandleMatchEnd(Match match, MatchEndSummary summary) => ServiceLocator.PlayOffs.HandleMatchComplete(
        playerWon: summary.outcome == MatchEndSummary.Outcome.Won,
        draw: summary.outcome == MatchEndSummary.Outcome.Draw,
        summary.playerPerformance.TotalPointsWon,
        summary.opponentPerformance.TotalPointsWon);

    /// <summary>Returns to the bracket when the rewards have been collected.</summary>
    internal override IEnumerator ShowWaysOn(MatchEndSequence end)
    {
        if (!end.Summary.HasGrants)
        {
            return end.ShowExits();
        }

        end.Hide();
        // With the exits hidden, an empty sequence ends this step at once.
        return Enumerable.Empty<object>().GetEnumerator();
    }
}
