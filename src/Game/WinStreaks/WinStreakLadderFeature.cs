/*
 * Ties the win streak's ladder to the end of a match: resolving the match pays the prize, and the
 * end panel notes wins.
 */
namespace Studio.Game;

/// <summary>The ladder of prizes for consecutive wins.</summary>
public sealed class WinStreakLadderFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureWinStreakLadder];

    public override Task AtResolution(Match match, MatchEndSummary summary) => ServiceLocator.WinStreakLadder.PayForMatch(match, summary);

    /// <summary>
    /// Relies on the streak and prize that PayForMatch stores in the summary.
    /// </summary>
    public override MatchEndNote? FindEndNote(MatchEndSummary summary) =>
        summary.Brought.WinStreak >= WinStreakLadderManager.ShortestStreak && WinStreakLadderManager.IsToldInPassing(summary)
            ? new("icons/fire", StringUtils.FormatNumber(summary.Brought.WinStreak))
            : null;
}
