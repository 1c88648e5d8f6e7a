namespace Studio.Game;

/// <summary>The common part of the executors: the queue, the choice of the next step, and the end of a run. The first failure ends it.</summary>
public abstract class BaseDependencyExecutor : IDependencyExecutor
{
    private readonly List<BaseDependencyAction> _queue = [];
    private readonly HashSet<Type> _completed = [];
    private readonly List<BaseDependencyAction> _actionsInProgress = [];
    private DependencyExecutionResults? _resultInProgress;
    private Action<BaseDependencyAction, DependencyExecutionResults>? _progressCallback;
    private bool _allCompleted;

    /// <summary>True if the run is over or the game restarts. Steps that are still waiting for an answer then do nothing more.</summary>
    public bool HasEnded => _allCompleted;

    protected abstract Logger Log { get; }

    /// <summary>The running steps, in the order in which they began.</summary>
    protected IReadOnlyList<BaseDependencyAction> ActionsInProgress => _actionsInProgress;

    protected IReadOnlyList<BaseDependencyAction> Queue => _queue;

    /// <summary>Whether another step may begin while others are running.</summary>
    protected virtual bool CanStartMore => true;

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

    public void GiveUp() => _allCompleted = true;

    public void Update()
    {
        if (_resultInProgress is null || _allCompleted)
        {
            return;
        }

        double now = GameApp.Current.Clock.RealTime;
        if (_actionsInProgress.Find(action => now - action.StartedAt > TimeOut(action)) is { } late)
        {
            OnFailed(
                late,
                late.GetDescription() + " timed out",
                BaseDependencyAction.DefaultErrorHeaderKey,
                BaseDependencyAction.DefaultErrorBodyKey,
                PanicSolution.Restart);
        }
        else if (CanStartMore)
        {
            StartNext();
        }
    }

    public virtual void OnCompleted(BaseDependencyAction action)
    {
        var result = _resultInProgress!;
        _actionsInProgress.Remove(action);
        action.CompleteTime = GameApp.Current.Clock.UtcNow;
        result.SuccessfulActions.Add(action);
        _completed.Add(action.GetType());
        Report(action);
        if (_queue.Count == 0 && _actionsInProgress.Count == 0)
        {
            End();
        }
    }

    public void OnFailed(BaseDependencyAction action, string message, string header, string body, PanicSolution solution)
    {
        ReportFailure(action, message);
        Stats.Count(StatsAction.load_step_failed, (StatsProp.action, action.GetType().FullName), (StatsProp.message, message));
        if (!_allCompleted)
        {
            _allCompleted = true;
            _resultInProgress!.Fail(action, message, header, body, solution);
        }
    }

    protected virtual double TimeOut(BaseDependencyAction action) => action.TimeOutSeconds;

    /// <summary>Runs a step's work. The step itself reports its result.</summary>
    protected abstract Task Begin(BaseDependencyAction action);

    /// <summary>Completes the run successfully, unless it has already ended.</summary>
    protected void End()
    {
        if (_resultInProgress is { } result && !_allCompleted)
        {
            _allCompleted = true;
            result.End();
        }
    }

    protected void Start(BaseDependencyAction action)
    {
        _queue.Remove(action);
        _actionsInProgress.Add(action);
        _progressCallback?.Invoke(action, _resultInProgress!);
        action.StartedAt = GameApp.Current.Clock.RealTime;
        action.StartTime = GameApp.Current.Clock.UtcNow;
        Begin(action).WrapErrors();
    }

    /// <summary>Reports to the log, the trace and the statistics how long a step took.</summary>
    protected virtual void Report(BaseDependencyAction action)
    {
        string name = action.GetType().FullName!;
        double milliseconds = (action.CompleteTime - action.StartTime).TotalMilliseconds;
        Log.Info($"{name} completed after {milliseconds} ms {_resultInProgress!.PercentageComplete}");
        Trace.Log($"Init Complete - {name} Took {milliseconds} ms ");
        Stats.Count(StatsAction.load_step_complete, (StatsProp.action, name));
    }

    /// <summary>Writes to the log and the trace why a step failed.</summary>
    protected virtual void ReportFailure(BaseDependencyAction action, string message)
    {
        Log.Error($"{action.GetType().FullName} Failed {message}");
        Trace.Log($"Init FAILED - {action.GetType().FullName} - {message}");
    }

    private void StartNext()
    {
        if (_queue.Find(action => action.GetDependencies()?.TrueForAll(type => _completed.Contains(type)) != false) is { } next)
        {
            Start(next);
        }
        else if (_actionsInProgress.Count == 0)
        {
            const string Message = "Failed to find a new action to execute";
            _allCompleted = true;
            _resultInProgress!.Fail(
                null, Message, BaseDependencyAction.DefaultErrorHeaderKey, BaseDependencyAction.DefaultErrorBodyKey, PanicSolution.Restart);
            throw new InvalidOperationException(Message + ", likely an error with wiring of actions");
        }
    }
}
