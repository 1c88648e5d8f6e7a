using Studio.Engine;

namespace Studio.Game;

/// <summary>A card with the progress of the daily tasks, which updates itself. A tap shows the tasks, or opens their chest if it is due.</summary>
public sealed class DailyTasksCard : Component
{
    public ProgressBar TaskProgress = null!;
    public TextLabel TimeLeftText = null!;

    /// <summary>"view", "claim" or "over".</summary>
    public StateSwitch ButtonSwitch = null!;

    public SceneObject BadgeContainer = null!;
    public TextLabel BadgeLabel = null!;

    private readonly Pulse _looks = new(0.5);
    private readonly OneAtATime _taps = new();

    /// <summary>Called when the chest has been opened and there is nothing left to do today.</summary>
    public Action? OnOver { get; set; }

    public void Render()
    {
        var tasks = DailyTasks.Get();
        TaskProgress.GlideTo(tasks.Done, tasks.Tasks.Count);
        Countdown.Begin(TimeLeftText, tasks.End);
        ButtonSwitch.State = tasks.IsChestDue ? "claim" : tasks.IsOver ? "over" : "view";
        BadgeContainer.SetActive(tasks.WaitingCount > 0);
        BadgeLabel.Text = StringUtils.FormatNumber(tasks.WaitingCount);
    }

    protected override void Update()
    {
        if (_looks.Beats())
        {
            Render();
        }
    }

    private Task OnClicked() => _taps.Run(async () =>
    {
        await (DailyTasks.Get().IsChestDue ? DailyTasks.OpenChest() : DailyTasksDialog.Display());
        if (!IsDestroyed)
        {
            Render();
            if (DailyTasks.Get().IsOver)
            {
                OnOver?.Invoke();
            }
        }
    });
}
