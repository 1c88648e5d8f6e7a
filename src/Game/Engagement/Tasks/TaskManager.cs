namespace Studio.Game;

/// <summary>Small tasks with rewards. Tasks are not given yet.</summary>
public sealed class TaskManager
{
    private static readonly Logger _log = Logger.For<TaskManager>();

    public void Init() => _log.Info("Tasks are not given yet");
}
