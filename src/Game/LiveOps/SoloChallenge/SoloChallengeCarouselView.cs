namespace Studio.Game;

/// <summary>The solo challenge among the cards and matches of the home screen, and in the events' tab.</summary>
public sealed class SoloChallengeCarouselView : CarouselScrollerItem
{
    private const double SecondsBetweenLooks = 0.5;

    /// <summary>What kind of goal it is.</summary>
    public StateSwitch Kind = null!;
    public TextLabel ObjectiveLabel = null!;
    public Chip Timer = null!;

    /// <summary>"Play", "Continue" or "Done".</summary>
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
        _nextLook = App.Clock.RealTime + SecondsBetweenLooks;
        if (data is null || SoloChallengeManager.Objective is not { } objective)
        {
            return;
        }

        Kind.State = objective.Type.ToString();
        ObjectiveLabel.Text = SoloChallengeManager.Describe(objective);
        Call.State = SoloChallengeManager.HasMatch ? "Continue" : SoloChallengeManager.IsCompletedToday ? "Done" : "Play";
        Countdown.Begin(Timer.Label, SoloChallengeManager.NextGoalAt);
    }

    private Task OnClicked() => SoloChallengeDialog.Display();
}
