using Studio.Engine;

namespace Studio.Game;

/// <summary>A chain of tasks: its next task with the price, and the chain's progress.</summary>
public sealed class TaskListItemView : Component
{
    /// <summary>"locked", "active" if the player can pay, or "completed" at the chain's end.</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>The price, once for each state that shows it.</summary>
    public List<TextLabel> CostLabel = [];
    public Picture TaskIcon = null!;
    public TextLabel NameLabel = null!;

    /// <summary>The dot for a task of the chain: "complete" or "empty".</summary>
    public StateSwitch TabTemplate = null!;
    public ClipPlayer Motion = null!;

    private readonly List<StateSwitch> _tabs = [];
    private Action<int> _onClicked = null!;

    public int TaskEtid { get; private set; }

    /// <param name="onClicked">Called with the task when the row is tapped.</param>
    public void Setup(int taskEtid, Action<int> onClicked)
    {
        _onClicked = onClicked;
        var tasks = ServiceLocator.Task;
        if (TaskEtid != 0 && TaskEtid != taskEtid)
        {
            Motion.Play("turn");
        }

        TaskEtid = taskEtid;
        var task = ET.Get(taskEtid)!.Components.Task;
        UIUtils.SetSprite(TaskIcon, task.Presentation.IconAsset).WrapErrors();
        NameLabel.Text = Loc.alize(task.Presentation.Name);
        CostLabel.SafeSetText(StringUtils.FormatNumber(task.GetCosts(GameState.Player).Select(cost => cost.Amount).FirstOrDefault()));
        bool isComplete = tasks.IsTaskComplete(taskEtid);
        StateSwitch.SetState(isComplete ? "completed" : tasks.CanTaskBeCompleted(taskEtid) ? "active" : "locked");
        _tabs.ShowEach(TabTemplate, isComplete ? [] : tasks.GetTaskChain(taskEtid), (tab, task) => tab.SetState(tasks.IsTaskComplete(task) ? "complete" : "empty"));
    }

    /// <summary>Shakes the row, because the player can't pay for the task yet.</summary>
    public void Refuse() => Motion.Play("shake");

    private void OnClick() => _onClicked(TaskEtid);
}
