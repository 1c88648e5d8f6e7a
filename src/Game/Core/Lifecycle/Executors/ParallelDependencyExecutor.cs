namespace Studio.Game;

/// <summary>The executor of the real start: starts at most one step per frame, and any number of them run side by side.</summary>
public class ParallelDependencyExecutor : IDependencyExecutor
{
    private static readonly Logger _log = Logger.For<ParallelDependencyExecutor>();
    private readonly List<BaseDependencyAction> _queue = [];
    private readonly HashSet<Type> _completed = [];
    private readonly List<BaseDependencyAction> _actionsInProgress = [];
    private DependencyExecutionResults? _resultInProgress;
    private Action<BaseDependencyAction, DependencyExecutionResults>? _progressCallback;
    private bool _allCompleted;

    public void AddDependency(BaseDependencyAction action)
    {
        action.Executor = this;
        _queue.Add(action);
    }

    public Task<DependencyExecutionResults> Execute(Action<BaseDependencyAction, DependencyExecutionResults>? progressCallback)
    {
        _progressCallback = progressCallback;
        _resultInProgress = new DependencyExecutionResults { TasksRequested = _queue.Count };
        return _resultInProgress.Promise.Task;
    }

    public void Update()
    {
        if (_resultInProgress is null || _allCompleted)
        {
            return;
        }

        double now = GameApp.Current.Clock.RealTime;
        if (_actionsInProgress.Find(action => now - action.StartedAt > action.TimeOutSeconds) is { } late)
        {
            OnFailed(
                late,
                late.GetDescription() + " timed out",
                BaseDependencyAction.DefaultErrorHeaderKey,
                BaseDependencyAction.DefaultErrorBodyKey,
                PanicSolution.Restart);
            return;
        }

        if (_queue.Find(action => action.GetDependencies()?.TrueForAll(_completed.Contains) != false) is { } next)
        {
            Start(next, _resultInProgress, now);
        }
        else if (_actionsInProgress.Count == 0)
        {
            _allCompleted = true;
            const string Message = "Failed to find a new action to execute";
            _resultInProgress.Fail(null, Message, BaseDependencyAction.DefaultErrorHeaderKey, BaseDependencyAction.DefaultErrorBodyKey, PanicSolution.Restart);
            throw new InvalidOperationException(Message + ", likely an error with wiring of actions");
        }
    }

    public void OnCompleted(BaseDependencyAction action)
    {
        var result = _resultInProgress!;
        string name = action.GetType().FullName!;
        _actionsInProgress.Remove(action);
        action.CompleteTime = GameApp.Current.Clock.UtcNow;
        result.SuccessfulActions.Add(action);
        double milliseconds = (action.CompleteTime - action.StartTime).TotalMilliseconds;
        _log.Info($"{name} completed after {milliseconds} ms {result.PercentageComplete}");
        Trace.Log($"Init Complete - {name} Took {milliseconds} ms ");
        Stats.Count(StatsAction.load_step_complete, (StatsProp.action, name));
        _completed.Add(action.GetType());
        if (_queue.Count == 0 && _actionsInProgress.Count == 0 && !_allCompleted)
        {
            _allCompleted = true;
            result.End();
        }
    }

    public void OnFailed(BaseDependencyAction action, string message, string header, string body, PanicSolution solution)
    {
        string name = action.GetType().FullName!;
        _log.Error($"{name} Failed {message}");
        Trace.Log($"Init FAILED - {name} - {message}");
        Stats.Count(StatsAction.load_step_failed, (StatsProp.action, name), (StatsProp.message, message));
        if (!_allCompleted)
        {
            _allCompleted = true;
            _resultInProgress!.Fail(action, message, header, body, solution);
        }
    }

    private void Start(BaseDependencyAction action, DependencyExecutionResults result, double now)
    {
        _queue.Remove(action);
        _actionsInProgress.Add(action);
        _progressCallback?.Invoke(action, result);
        action.StartedAt = now;
        action.StartTime = GameApp.Current.Clock.UtcNow;
        Begin(action).WrapErrors();
    }

    private static async Task Begin(BaseDependencyAction action)
    {
        try
        {
            await action.Execute();
        }
        catch (Exception e)
        {
            _log.Error($"Dependency action {action.GetType().Name} threw an exception {e}");
            // Data that can't be read is explained in the player's words; other errors speak to developers.
            string body = e is InvalidDataException ? e.Message : BaseDependencyAction.DefaultErrorBodyKey;
            action.OnFailed(BaseDependencyAction.DefaultErrorHeaderKey, body, e.Message, PanicSolution.Restart);
        }
    }
}
