using System.Collections;

namespace Studio.Game;

// What the match has brought on the board of the day, and in the event of the week.
public sealed partial class MatchEndSequence
{
    public EventHUDScore BoardScore = null!;

    internal bool HasBoardScore => FindGains().Count > 0;

    /// <summary>Shows the score on a board, while the rewards come.</summary>
    internal IEnumerator ShowBoardScore()
    {
        BoardScore.Receive(FindGains(), PlayerScoreLabel.Transform.Position).WrapErrors();
        yield break;
    }

    private List<EventGain> FindGains() =>
        [.. new[] { ServiceLocator.DailyLeaderboardManager.FindGain(Summary), WeekEventManager.FindGain(Summary) }.OfType<EventGain>()];
}
