/*
 * Draws the card from the state of the ranking challenge when it is bound, and then about twice a
 * second. Setup and Update both go through Render, which also sets the time of the next look.
 */
namespace Studio.Game;

/// <summary>The ranking challenge among the cards of the home screen.</summary>
public sealed class RankingChallengeCarouselView : CarouselScrollerItem
{
    private const double SecondsBetweenLooks = 0.5;

    public Chip Timer = null!;
    public Chip Best = null!;

    /// <summary>"Free", "Play", "Done" or "Result".</summary>
    public StateSwitch Call = null!;

    private double _nextLook;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        Render();
    }

    protected override void Update()
    {
        if (App.Clock.RealTime >= _nextLook)
        {
            Render();
        }
    }

    private void Render()
    {
        // Set before the early return, so that a card without data or without a challenge today
        // also waits half a second instead of trying again in each frame.
        _nextLook = App.Clock.RealTime + SecondsBetweenLooks;
        if (data is null || RankingChallengeManager.Today is not { } today)
        {
            return;
        }

        Countdown.Begin(Timer.Label, today.EndsOn, () => OnRefreshNeeded?.Invoke());
        int best = GameEventManager.GetScore(today);
        Best.SafeSetActive(best > 0);
        Best.Text = StringUtils.FormatNumber(best);
        // Waiting results come before the entry state: with one result and a free entry the card
        // says "Result", not "Free".
        Call.State = ServiceLocator.RankingChallenge.Results.Count > 0 ? "Result"
            : RankingChallengeManager.Entry switch { RankingEntry.Free => "Free", RankingEntry.Over => "Done", _ => "Play" };
    }

    private void OnClicked() => ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.RankingChallengeViewId);
}
