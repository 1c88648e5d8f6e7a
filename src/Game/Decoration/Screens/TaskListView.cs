using Studio.Engine;

namespace Studio.Game;

/// <summary>What can be built next: a row for each chain of tasks. A tap on one builds it.</summary>
public sealed class TaskListView : Component
{
    public TaskListItemView ItemViewTemplate = null!;

    private readonly List<TaskListItemView> _rows = [];
    private readonly OneAtATime _taps = new();

    /// <summary>Taps do nothing, as while a new piece comes.</summary>
    public bool DisableCompletingTasks { get; set; }

    /// <summary>Called when the player has tapped what is too dear.</summary>
    public Action? OnRefused { get; set; }

    /// <summary>Shows the next task of each chain, or its last one when all are complete.</summary>
    public void Setup(string taskGroupId)
    {
        var tasks = ServiceLocator.Task;
        var shown = tasks.GetTaskChains(taskGroupId).Select(chain => chain.Find(task => !tasks.IsTaskComplete(task)) is > 0 and var next ? next : chain[^1])
            .OrderBy(task => ET.Get(task)!.Components.Task.Presentation.DisplayOrder).ToList();
        _rows.ShowEach(ItemViewTemplate, shown, (row, task) => row.Setup(task, Choose));
    }

    /// <summary>Builds what a task brings, if the player can pay for it.</summary>
    public void Choose(int taskEtid)
    {
        if (DisableCompletingTasks || _taps.IsBusy || !ServiceLocator.Task.IsTaskActive(taskEtid))
        {
            return;
        }

        if (ServiceLocator.Task.CanTaskBeCompleted(taskEtid))
        {
            _taps.Run(() => ServiceLocator.Task.CompleteTask(taskEtid, force: false)).WrapErrors();
        }
        else
        {
            _rows.Find(row => row.TaskEtid == taskEtid)?.Refuse();
            OnRefused?.Invoke();
        }
    }
}
