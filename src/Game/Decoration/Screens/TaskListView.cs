using Studio.Engine;

namespace Studio.Game;

/// <summary>The pieces that can be built next, with a row for each chain of tasks. A tap builds one.</summary>
public sealed class TaskListView : Component
{
    public TaskListItemView ItemViewTemplate = null!;

    private readonly List<TaskListItemView> _rows = [];
    private readonly OneAtATime _taps = new();

    /// <summary>Ignores taps, for example while a new piece appears.</summary>
    public bool DisableCompletingTasks { get; set; }

    /// <summary>Called when the player has tapped a task that is too expensive.</summary>
    public Action? OnRefused { get; set; }

    /// <summary>Shows the next task of each chain, or its last one if all are completed.</summary>
    public void Setup(string taskGroupId)
    {
        var tasks = ServiceLocator.Task;
        var shown = tasks.GetTaskChains(taskGroupId).Select(chain => chain.Find(task => !tasks.IsTaskComplete(task)) is > 0 and var next ? next : chain[^1])
            .OrderBy(task => ET.Get(task)!.Components.Task.Presentation.DisplayOrder).ToList();
        _rows.ShowEach(ItemViewTemplate, shown, (row, task) => row.Setup(task, Choose));
    }

    /// <summary>Completes a task if the player can pay for it.</summary>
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
