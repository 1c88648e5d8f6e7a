namespace Studio.Game;

/// <summary>The tasks with which players build their worlds: their prices, prerequisites and order.</summary>
public sealed class TaskManager
{
    private static readonly Logger _log = Logger.For<TaskManager>();

    private readonly HashSet<int> _running = [];
    private Dictionary<int, TaskComponent> _tasks = [];

    /// <summary>The tasks that each task unlocks.</summary>
    private ILookup<int, int> _followers = Array.Empty<int>().ToLookup(task => task);

    /// <summary>Raised with each completed task and the tasks that it has unlocked.</summary>
    public event Action<int, IReadOnlyList<int>>? OnTaskCompleted;

    /// <summary>Reads the tasks from the content.</summary>
    public void Init()
    {
        _tasks = GameState.Player.GetEntityTemplatesByTag(EntityTag.Task, includeAbstract: false).ToDictionary(et => et.EntityTemplateId, et => et.Components.Task);
        _followers = _tasks.SelectMany(task => task.Value.RequiredCompletedTasks.Select(required => (Required: required, Follower: task.Key)))
            .ToLookup(pair => pair.Required, pair => pair.Follower);
    }

    public bool IsTaskComplete(int taskEtid) => GameState.Player.CompletedTasks.Contains(taskEtid);

    /// <summary>Returns true if a task isn't completed yet, but all its prerequisites are.</summary>
    public bool IsTaskActive(int taskEtid) => _tasks.TryGetValue(taskEtid, out var task) && !IsTaskComplete(taskEtid) && task.RequiredCompletedTasks.All(IsTaskComplete);

    /// <summary>Returns true if a tap can complete the task now.</summary>
    public bool CanTaskBeCompleted(int taskEtid) => !_running.Contains(taskEtid) && IsTaskActive(taskEtid) && _tasks[taskEtid].CanBePaid(GameState.Player, GameTime.Now);

    /// <summary>Pays for a task and completes it. Does nothing if that isn't possible.</summary>
    /// <param name="force">Completes it for free, whatever its prerequisites.</param>
    public async Task CompleteTask(int taskEtid, bool force)
    {
        string? refusal = force ? null
            : IsTaskComplete(taskEtid) ? "Task is already completed"
            : !IsTaskActive(taskEtid) ? "Task is not active"
            : !CanTaskBeCompleted(taskEtid) ? "Task does not have the required items/level to complete"
            : null;
        if (refusal is not null)
        {
            _log.Error($"CompleteTask: {refusal}, taskEtid: {taskEtid} - {ET.GetName(taskEtid)}");
            return;
        }

        if (!_running.Add(taskEtid))
        {
            return;
        }

        try
        {
            await CompleteTaskCommand.Create(taskEtid, force).Enqueue();
        }
        finally
        {
            _running.Remove(taskEtid);
        }

        // The player may have spent the resources on another task meanwhile.
        if (IsTaskComplete(taskEtid))
        {
            OnTaskCompleted?.Invoke(taskEtid, [.. _followers[taskEtid].Where(IsTaskActive)]);
        }
    }

    public List<int> GetAllTasksInGroup(string groupId) => [.. _tasks.Where(pair => pair.Value.GroupId == groupId).Select(pair => pair.Key)];

    public List<int> GetActiveTasksInGroup(string groupId) => [.. GetAllTasksInGroup(groupId).Where(IsTaskActive)];

    /// <summary>Returns the chain of successive tasks to which this one belongs.</summary>
    public List<int> GetTaskChain(int taskEtid)
    {
        int at = taskEtid;
        while (_tasks.TryGetValue(at, out var task) && task.RequiredCompletedTasks.Count > 0)
        {
            at = task.RequiredCompletedTasks[0];
        }

        List<int> chain = [at];
        while (_followers[at].FirstOrDefault() is > 0 and var next)
        {
            chain.Add(at = next);
        }

        return chain;
    }

    /// <summary>Returns all chains of a group.</summary>
    public List<List<int>> GetTaskChains(string groupId)
    {
        var chains = new List<List<int>>();
        foreach (int task in GetAllTasksInGroup(groupId).Where(task => !chains.Exists(chain => chain.Contains(task))))
        {
            chains.Add(GetTaskChain(task));
        }

        return chains;
    }

    /// <summary>Returns how many tasks of a group the player can complete now with this item.</summary>
    public int CountTasksCompletedByItem(int itemEtid, string groupId) =>
        GetActiveTasksInGroup(groupId).Count(task => _tasks[task].Costs(itemEtid) && CanTaskBeCompleted(task));
}
