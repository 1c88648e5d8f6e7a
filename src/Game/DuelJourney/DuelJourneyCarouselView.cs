/*
 * Fills the card from the duel journey manager on each Render. The manager's phase selects the
 * title, the countdown's target and the state of Call, and a tap opens the journey's screen.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The duel journey's card on the home screen and in the events tab.</summary>
public sealed class DuelJourneyCarouselView : LiveCarouselItem
{
    public Picture Land = null!;
    public Picture Figure = null!;
    public TextLabel NameLabel = null!;
    public Chip Timer = null!;
    public Chip Progress = null!;

    /// <summary>"Play", "Prize" or "Done".</summary>
    public StateSwitch Call = null!;

    private EventInstance? _journey;

    protected override void Render()
    {
        var manager = ServiceLocator.DuelJourney;
        if (manager.Journey is not { } journey)
        {
            return;
        }

        // The pictures are looked up only when the journey instance changes; the rest is refreshed
        // on each call.
        if (journey != _journey)
        {
            _journey = journey;
            var boss = DuelJourneyManager.GetBoss(journey);
            Land.Sprite = UIUtils.FindPicture(boss.Bkg);
            Figure.Sprite = UIUtils.FindPicture(boss.ViewIcon);
        }

        var phase = manager.Phase;
        // A journey that hasn't started is also in phase Over, so HasStarted keeps it from being
        // announced as ended.
        NameLabel.Text = Loc.alize(
            phase switch
            {
                DuelJourneyPhase.Won or DuelJourneyPhase.Claimed => "duel_journey_completed",
                DuelJourneyPhase.Over when journey.HasStarted => "duel_journey_ended",
                _ => "duel_journey_wordmaster",
            },
            "name",
            Loc.Named(DuelJourneyManager.GetBoss(journey).Name));

        bool isDone = phase is DuelJourneyPhase.Claimed or DuelJourneyPhase.Over;
        // Claimed or Over counts down to the next journey's start, if there is one. Otherwise the
        // target is this journey's end, or null for a prize still unclaimed after the end, which
        // hides the timer.
        DateTime? end = isDone ? DuelJourneyManager.Next?.StartsOn : journey.HasEnded ? null : journey.EndsOn;
        Timer.SafeSetActive(end is not null);
        if (end is not null)
        {
            Countdown.Begin(Timer.Label, end.Value, () => OnRefreshNeeded?.Invoke(), isDone ? "duel_journey_next" : null);
        }

        int levels = manager.GetLevels(journey).Count;
        // Capped because saved progress may exceed the ladder's length: 8 wins on 7 levels show
        // 7/7.
        Progress.Text = $"{StringUtils.FormatNumber(Math.Min(manager.State.Progress, levels))}/{StringUtils.FormatNumber(levels)}";
        Call.State = phase == DuelJourneyPhase.Won ? "Prize" : isDone ? "Done" : "Play";
    }

    private void OnClicked() => ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.DuelJourneyScreenViewId);
}
