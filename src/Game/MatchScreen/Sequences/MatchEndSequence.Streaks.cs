using System.Collections;

namespace Studio.Game;

// Wins in a row: the ladder, and until it opens the offer to keep a streak that this match has broken.
public sealed partial class MatchEndSequence
{
    private const int ShortestStreakToKeep = 2;

    private bool _hasOfferedStreak;

    internal bool HasStreakLadder => WinStreakLadderDialog.ShouldShow(Summary);

    internal IEnumerator ShowStreakLadder()
    {
        yield return _appeared;
        yield return App.Waits.Milliseconds(200);
        yield return WinStreakLadderDialog.Display(Summary.outcome == MatchEndSummary.Outcome.Won, Summary.WinStreak, Summary.StreakPrize);
    }

    /// <summary>Asks once, whichever way the player then takes.</summary>
    private async Task OfferToKeepStreak()
    {
        if (!_hasOfferedStreak
            && !Summary.isViewingResolvedMatch
            && Summary.outcome == MatchEndSummary.Outcome.Lost
            && Match.IsClassicMatch
            && GameState.Player.PlayerStats is { CurrentWinStreak: < 1, PrevWinStreak: >= ShortestStreakToKeep and var streak }
            && Feature.IsUnlocked(KnownETs.FeatureKeepStreak)
            && !Feature.IsUnlocked(KnownETs.FeatureWinStreakLadder))
        {
            _hasOfferedStreak = true;
            await KeepStreakDialog.Display(streak);
        }
    }
}
