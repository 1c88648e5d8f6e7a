/*
 * Picks the manager whose kind matches the card, then draws that manager's running or last event.
 * Setup must choose _events before Render or OnClicked can use it. A click hands out waiting
 * prizes first, and opens the event's screen only if there are none.
 */
namespace Studio.Game;

/// <summary>A score event's card on the home screen, with the player's place.</summary>
public sealed class ScoreEventCarouselItem : LiveCarouselItem
{
    /// <summary>"high_score" or "total_score".</summary>
    public StateSwitch Kind = null!;
    public TextLabel NameLabel = null!;
    public TextLabel? RulesLabel;
    public Chip Timer = null!;
    public Chip Place = null!;

    /// <summary>"Free", "Play", "Prize" or "Done".</summary>
    public StateSwitch Call = null!;

    private ScoreEventManager _events = null!;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        if (cellData is CarouselScrollerItemData { Card: { } card })
        {
            _events = ScoreEventManager.All.First(events => events.Kind.Card == card);
            Kind.State = _events.Kind.Name;
            NameLabel.Text = _events.Kind.DisplayName;
            RulesLabel.SafeSetText(Loc.alize($"score_event_{_events.Kind.Name}_rules"));
        }

        base.Setup(cellData);
    }

    protected override void Render()
    {
        var timed = _events.Active;
        Timer.SafeSetActive(timed is not null);
        if (timed is not null)
        {
            Countdown.Begin(Timer.Label, timed.EndsOn, () => OnRefreshNeeded?.Invoke());
        }

        var played = timed ?? _events.Last;
        // Positions count from 0 and places from 1, so position 0 becomes place 1. A missing
        // leaderboard gives -1 + 1 = 0, which hides the chip, as does a score of 0.
        int place = played is not null && GameEventManager.GetScore(played) > 0 ? (played.Leaderboard?.GetMyPosition() ?? -1) + 1 : 0;
        Place.SafeSetActive(place > 0);
        Place.Text = StringUtils.GetOrdinal(place);
        // Waiting prizes come first, even while an event is running, in line with what OnClicked
        // does.
        Call.State = _events.Prizes.Count > 0 ? "Prize" : timed is null ? "Done" : _events.HasFreePlay ? "Free" : "Play";
    }

    private async Task OnClicked()
    {
        if (_events.Prizes.Count > 0)
        {
            await _events.Prizes.HandOut(static () => LobbyScreenView.HasAttention);
            OnRefreshNeeded?.Invoke();
            return;
        }

        if (ServiceLocator.UI.ActiveScene is { } scene)
        {
            scene.ShowScreen(_events.Kind == ScoreEventKind.HighScore ? MainScene.HighScoreEventScreenViewId : MainScene.TotalScoreEventScreenViewId);
        }
    }
}
