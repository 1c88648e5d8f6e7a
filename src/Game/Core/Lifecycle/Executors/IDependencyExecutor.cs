namespace Studio.Game;

/// <summary>Runs the steps of one start, each as soon as its dependencies have completed.</summary>
public interface IDependencyExecutor
{
    bool HasEnded { get; }

    /// <summary>Adds a step to the queue. If several steps are ready, the first one in the queue begins first.</summary>
    void AddDependency(BaseDependencyAction action);

    /// <summary>Starts the run with the next <see cref="Update"/>. The task completes after the last step or the first failure.</summary>
    Task<DependencyExecutionResults> Execute(Action<BaseDependencyAction, DependencyExecutionResults>? progressCallback);

    void OnCompleted(BaseDependencyAction action);

    void OnFailed(BaseDependencyAction action, string message, string header, string body, PanicSolution solution);

    /// <summary>Ends the run without a result.</summary>
    void GiveUp();

    /// <summary>Continues the run. Must be called every frame.</summary>
    void Update();
}
