namespace Studio.Game;

/// <summary>The solo challenge among the cards and matches of the home screen, and in the events' tab.</summary>
public sealed class SoloChallengeCarouselView : LiveCarouselItem
{
    /// <summary>What kind of goal it is.</summary>
    public StateSwitch Kind = null!;
    public TextLabel ObjectiveLabel = null!;
    public Chip Timer = null!;

    /// <summary>The gems that reaching the goal brings.</summary>
    public Chip? Prize;

    /// <summary>"Play", "Continue" or "Done".</summary>
    public StateSwitch Call = null!;

    /// <summary>The goal is told in a few words, for lack of room.</summary>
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
