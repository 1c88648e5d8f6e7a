using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the remaining duels and lives after a duel. Its buttons lead to the next duel, to the prize, or back to the journey.</summary>
public sealed class DuelJourneyEndPanel : Component
{
    public CanvasGroup Group = null!;
    public DuelJourneyHearts Hearts = null!;
    public TextLabel NewsLabel = null!;

    /// <summary>Copied for each duel. Its states are "complete" and "incomplete".</summary>
    public StateSwitch StepTemplate = null!;
    public Picture BossFigure = null!;

    /// <summary>"next", "lives", "claim" or "over".</summary>
    public StateSwitch Ways = null!;
    public TextLabel NextLabel = null!;

    private readonly List<StateSwitch> _steps = [];
    private MatchEndSequence _end = null!;
    private MatchEndSummary _summary = null!;
    private bool _hasLost;

    /// <summary>True once a button has been tapped. If the player taps two at the same time, only the first one counts.</summary>
    private bool _isLeaving;

    private static DuelJourneyManager Manager => ServiceLocator.DuelJourney;

    public void Setup(MatchEndSummary summary, MatchEndSequence end)
    {
        (_end, _summary, _isLeaving) = (end, summary, false);
        var journey = FindJourney();
        _hasLost = journey is not null && summary.outcome == MatchEndSummary.Outcome.Lost;
        Hearts.SafeSetActive(journey is not null);
        StepTemplate.SceneObject.Parent!.SetActive(journey is not null);
        Ways.State = FindWay(journey);
        if (journey is null)
        {
            NewsLabel.Text = Loc.alize("duel_journey_end_over");
            return;
        }

        var state = Manager.State;
        var boss = DuelJourneyManager.GetBoss(journey);
        int levels = Manager.GetLevels(journey).Count;
        BossFigure.Sprite = UIUtils.FindPicture(boss.ViewIcon);
        ShowSteps(state.Progress, levels);
        Hearts.Show(state);
        NextLabel.Text = Loc.alize(summary.outcome != MatchEndSummary.Outcome.Won ? "duel_journey_end_again" : state.Progress == levels - 1 ? "duel_journey_end_boss" : "duel_journey_end_next");
        NewsLabel.Text = Loc.alize(
            Ways.State switch
            {
                "over" => "duel_journey_end_over",
                "claim" => "duel_journey_end_boss_beaten",
                "lives" => "duel_journey_out_of_lives",
                _ => summary.outcome switch
                {
                    MatchEndSummary.Outcome.Won => "duel_journey_end_won",
                    MatchEndSummary.Outcome.Draw => "duel_journey_end_draw",
                    _ => "duel_journey_end_lost",
                },
            },
            "name",
            Loc.Named(boss.Name));
    }

    /// <summary>Animates the loss of a heart after a lost duel.</summary>
    public void ShowLoss()
    {
        if (_hasLost)
        {
            Hearts.Lose(Manager.State.LivesLeft);
            ServiceLocator.Sound.PlayClip("LoseHeart");
        }
    }

    /// <summary>Returns the journey that the duel belongs to, or null if another one has replaced it.</summary>
    private EventInstance? FindJourney() => Manager.Journey is { } current && current.UniqueId == _end.Match.LocalMatch!.EventId ? current : null;

    private static string FindWay(EventInstance? journey) => journey is null ? "over" : Manager.Phase switch
    {
        DuelJourneyPhase.Won => "claim",
        DuelJourneyPhase.Ready => "next",
        DuelJourneyPhase.OutOfLives => "lives",
        _ => "over",
    };

    private void ShowSteps(int progress, int levels)
    {
        while (_steps.Count < levels)
        {
            _steps.Add(StepTemplate.SceneObject.Clone(StepTemplate.SceneObject.Parent).GetComponent<StateSwitch>()!);
        }

        for (int i = 0; i < _steps.Count; i++)
        {
            _steps[i].SafeSetActive(i < levels);
            _steps[i].State = i < progress ? "complete" : "incomplete";
        }

        BossFigure.SceneObject.MoveToFront();
    }

    private async Task OnNextClicked()
    {
        if (_isLeaving)
        {
            return;
        }

        if (FindWay(FindJourney()) != Ways.State)
        {
            // The journey has ended while the panel was open.
            Setup(_summary, _end);
            return;
        }

        _isLeaving = true;
        if (Manager.Phase == DuelJourneyPhase.OutOfLives && !await DuelJourneyOutOfLivesDialog.Display())
        {
            _end.Hide();
        }
        else
        {
            // If no duel could be started, the player must still be able to leave.
            _isLeaving = await Manager.Play();
        }
    }

    private async Task OnClaimClicked()
    {
        await Manager.ClaimPrize();
        _end.Hide();
    }

    private void OnMapClicked()
    {
        if (!_isLeaving)
        {
            _isLeaving = true;
            _end.Hide();
        }
    }
}
