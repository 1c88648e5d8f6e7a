using System.Collections;

namespace Studio.Game;

// What the match has brought on the board of the day.
public sealed partial class MatchEndSequence
{
    public EventHUDScore BoardScore = null!;

    internal bool HasBoardScore => FindBoardScore() is not null;

    /// <summary>Nobody waits for it: the rewards come meanwhile.</summary>
    internal IEnumerator ShowBoardScore()
    {
        if (FindBoardScore() is var (before, now))
        {
            BoardScore.Receive(before, now, PlayerScoreLabel.Transform.Position).WrapErrors();
        }

        yield break;
    }

    private (DailyBoardStand Before, EventLeaderboardMember Now)? FindBoardScore() =>
        ServiceLocator.DailyLeaderboardManager is { BeforeMatch: { } before } boards && before.MatchId == Summary.matchId && !before.Board.Event.HasEnded
        && boards.FindMe(before.Board) is { } now && now.Score > before.Score
            ? (before, now)
            : null;
}
