namespace Studio.Game;

/// <summary>Shows the daily tasks and the chest for completing all of them. If the dialog is open at midnight, the new tasks appear.</summary>
public sealed class DailyTasksDialog : BaseDialog<DailyTasksDialogParameters>
{
    private const double BarSeconds = 0.5;

    public TextLabel BodyText = null!;
    public ProgressBar TaskProgress = null!;
    public TextLabel TimerText = null!;

    /// <summary>"claim", "not_claim" or "over".</summary>
    public StateSwitch TaskClaimState = null!;

    /// <summary>The content of the chest.</summary>
    public List<RewardLineItem> ChestRewards = [];

    public List<AchievementUI> DailyUis = [];

    private readonly OneAtATime _taps = new();

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new DailyTasksDialogParameters().Open();

    protected override void Show()
    {
        FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureDailyTasks);
        var rewards = ET.Get(KnownETs.DailyTaskAchievementGroup)!.Components.AchievementGroup.GroupCompleteRewards;
        RewardLineItem.RenderAll(ChestRewards, rewards.OfUse(GameState.Player, GameTime.Now));

        AchievementWatch.Until(Closing, OnChanged);
        Render();
    }

    private void OnChanged()
    {
        if (!_taps.IsBusy)
        {
            Render();
        }
    }

    private void Render()
    {
        var tasks = ShowProgress();
        DailyUis.ShowEach(tasks.Tasks, (row, task) => row.Setup(new(task, OnClaimDailyTask, OnAction)));

        TaskClaimState.State = tasks.IsChestDue ? "claim" : tasks.IsOver ? "over" : "not_claim";
        Countdown.Begin(TimerText, tasks.End, key: "tasks_next", sheet: LocalizationSheet.Achievements);
        BodyText.Text = Loc.alize(
            LocalizationSheet.Achievements, tasks.IsChestDue ? "tasks_ready" : tasks.IsOver ? "tasks_over" : tasks.Done > 0 ? "tasks_some" : "tasks_body");
    }

    private DailyTasks ShowProgress()
    {
        var tasks = DailyTasks.Get();
        TaskProgress.GlideTo(tasks.Done, tasks.Tasks.Count);
        return tasks;
    }

    private Task OnClaimDailyTask(AchievementUI row) => Begin(async () =>
    {
        await WhileOpen(row.BeginClaim(null));
        ShowProgress();
        await Wait(BarSeconds);
    });

    private Task OnClaimGroupClicked() => Begin(() => WhileOpen(DailyTasks.OpenChest()));

    /// <summary>Runs one action at a time, and ignores taps in the meantime.</summary>
    private Task Begin(Func<Task> claim) => _taps.Run(async () =>
    {
        await claim();
        Render();
    });

    private Task OnAction(string action) => AchievementsUI.Follow(action);
}
