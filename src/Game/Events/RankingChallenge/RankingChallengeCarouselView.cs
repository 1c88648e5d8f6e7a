/*
 * Fills the card from today's event with a countdown, the best score and the call to action; a
 * click opens the challenge's screen.
 */
namespace Studio.Game;

/// <summary>The ranking challenge's card on the home screen.</summary>
public sealed class RankingChallengeCarouselView : LiveCarouselItem
{
    public Chip Timer = null!;
    public Chip Best = null!;

    /// <summary>"Free", "Play", "Done" or "Prize".</summary>
    public StateSwitch Call = null!;

    protected override void Render()
    {
        if (RankingChallengeManager.Today is not { } today)
        {
            return;
        }

        Countdown.Begin(Timer.Label, today.EndsOn, () => OnRefreshNeeded?.Invoke());
        int best = GameEventManager.GetScore(today);
        Best.SafeSetActive(best > 0);
        Best.Text = StringUtils.FormatNumber(best);
        // Pending results come first, so "Prize" hides even a free match. Running, Video and Gems
        // all become "Play".
        Call.State = ServiceLocator.RankingChallenge.Results.Count > 0 ? "Prize"
            : RankingChallengeManager.Entry switch { RankingEntry.Free => "Free", RankingEntry.Over => "Done", _ => "Play" };
    }

    private void OnClicked() => ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.RankingChallengeViewId);
}
