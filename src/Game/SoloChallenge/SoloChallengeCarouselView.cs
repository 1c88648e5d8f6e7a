namespace Studio.Game;

/// <summary>The solo challenge's card on the home screen and in the events tab.</summary>
public sealed class SoloChallengeCarouselView : LiveCarouselItem
{
    /// <summary>The kind of goal.</summary>
    public StateSwitch Kind = null!;
    public TextLabel ObjectiveLabel = null!;
    public Chip Timer = null!;

    /// <summary>The reward in gems for reaching the goal.</summary>
    public Chip? Prize;

    /// <summary>"Play", "Continue" or "Done".</summary>
    public StateSwitch Call = null!;

    /// <summary>Whether to use a shorter description of the goal, for lack of space.</summary>
    public bool IsShort;

    protected override void Render()
    {
        if (SoloChallengeManager.Objective is not { } objective)
        {
            return;
        }

        Kind.State = objective.Type.ToString();
        ObjectiveLabel.Text = IsShort ? SoloChallengeManager.DescribeShortly(objective) : SoloChallengeManager.Describe(objective);
        Call.State = SoloChallengeManager.HasMatch ? "Continue" : SoloChallengeManager.IsCompletedToday ? "Done" : "Play";
        if (Prize is not null)
        {
            Prize.Text = StringUtils.FormatNumber(SoloChallengeManager.GetRewardGrants().Where(grant => grant.GrantSubjectId == KnownETs.Gems).Sum(grant => grant.GrantAmount));
        }

        Countdown.Begin(Timer.Label, SoloChallengeManager.NextGoalAt);
    }

    private Task OnClicked() => SoloChallengeDialog.Display();
}
