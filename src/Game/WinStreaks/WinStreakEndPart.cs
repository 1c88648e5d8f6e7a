using System.Collections;

namespace Studio.Game;

/// <summary>Shows the win streak's ladder at the end of a match. Before the ladder is unlocked, offers to restore a lost streak instead.</summary>
internal sealed class WinStreakEndPart : MatchEndPart
{
    private bool _hasOfferedStreak;

    public override bool IsDue => WinStreakLadderDialog.ShouldShow(Summary);

    public override IEnumerable<Grant> Prizes => Summary.Brought.StreakPrize;

    public override IEnumerator Show()
    {
        yield return WinStreakLadderDialog.Display(Summary.outcome == MatchEndSummary.Outcome.Won, Summary.Brought.WinStreak, Summary.Brought.StreakPrize);
    }

    /// <summary>Offers to restore the streak, only once, whichever button the player leaves by.</summary>
    public override async Task BeforeLeaving()
    {
        if (!_hasOfferedStreak
            && !Summary.isViewingResolvedMatch
            && Summary.outcome == MatchEndSummary.Outcome.Lost
            && End.Match.IsClassicMatch
            && GameState.Player.PlayerStats is { CurrentWinStreak: < 1, PrevWinStreak: >= WinStreakLadderManager.ShortestStreak and var streak }
            && Summary.Brought.WinStreak == streak
            && Feature.IsUnlocked(KnownETs.FeatureKeepStreak)
            && !Feature.IsUnlocked(KnownETs.FeatureWinStreakLadder))
        {
            _hasOfferedStreak = true;
            await KeepStreakDialog.Display(streak);
        }
    }
}
