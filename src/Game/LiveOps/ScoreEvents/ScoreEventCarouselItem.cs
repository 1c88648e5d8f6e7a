/*
 * Serves both kinds of score event with one class: the card's type picks the manager, and what is
 * shown comes from there. Setup fills in the kind, name and rules, while Render, which the base
 * class repeats, updates the timer, place and call. A click hands out waiting prizes first and
 * opens the event's screen only when there are none.
 */
namespace Studio.Game;

/// <summary>A score event among the cards of the home screen, with the player's place in it.</summary>
public sealed class ScoreEventCarouselItem : LiveCarouselItem
{
    /// <summary>"high_score" or "total_score".</summary>
    public StateSwitch Kind = null!;
    public TextLabel NameLabel = null!;
    public TextLabel? RulesLabel;
    public Chip Timer = null!;
    public Chip Place = null!;

    /// <summary>"Free", "Play" or "Prize".</summary>
    public StateSwitch Call = null!;

    /// <summary>
    /// Needs data to be set. Render may rely on that, since the base class skips it without data.
    /// </summary>
    private ScoreEventManager Events =>
        ScoreEventManager.Of((CarouselItemType)data!.type == CarouselItemType.HighScoreEvent ? ScoreEventKind.HighScore : ScoreEventKind.TotalScore);

    public override void Setup(BaseScrollerCellData? cellData)
    {
        // This already runs Render when there is data, so Render must not depend on the texts set
        // below.
        base.Setup(cellData);
        if (data is not null)
        {
            Kind.State = Events.Kind.Name;
            NameLabel.Text = Loc.alize($"score_event_{Events.Kind.Name}");
            RulesLabel.SafeSetText(Loc.alize($"score_event_{Events.Kind.Name}_rules"));
        }
    }

    protected override void Render()
    {
        var timed = Events.Active;
        Timer.SafeSetActive(timed is not null);
        if (timed is not null)
        {
            Countdown.Begin(Timer.Label, timed.EndsOn, () => OnRefreshNeeded?.Invoke());
        }

        // Positions count from 0, so position 2 becomes place 3. Without an event, points or a
        // board the result is 0 (for a missing board, -1 + 1), which hides the chip.
        int place = timed is not null && GameEventManager.GetScore(timed) > 0 ? (timed.Leaderboard?.GetMyPosition() ?? -1) + 1 : 0;
        Place.SafeSetActive(place > 0);
        Place.Text = StringUtils.GetOrdinal(place);
        Call.State = Events.Prizes.Count > 0 ? "Prize" : Events.HasFreePlay ? "Free" : "Play";
    }

    private async Task OnClicked()
    {
        if (Events.Prizes.Count > 0)
        {
            await Events.Prizes.HandOut();
            OnRefreshNeeded?.Invoke();
            return;
        }

        if (ServiceLocator.UI.ActiveScene is { } scene)
        {
            scene.ShowScreen(Events.Kind == ScoreEventKind.HighScore ? MainScene.HighScoreEventScreenViewId : MainScene.TotalScoreEventScreenViewId);
        }
    }
}
