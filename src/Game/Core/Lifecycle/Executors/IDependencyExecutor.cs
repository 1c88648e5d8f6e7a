namespace Studio.Game;

/// <summary>Runs the steps of one start, each as soon as those it waits for have completed.</summary>
public interface IDependencyExecutor
{
    bool HasEnded { get; }

    /// <summary>Queues a step; among steps that are ready the queue's order decides.</summary>
    void AddDependency(BaseDependencyAction action);

    /// <summary>Begins with the next <see cref="Update"/>. The task ends with the last step, or with the first failure.</summary>
    Task<DependencyExecutionResults> Execute(Action<BaseDependencyAction, DependencyExecutionResults>? progressCallback);

    void OnCompleted(BaseDependencyAction action);

    void OnFailed(BaseDependencyAction action, string message, string header, string body, PanicSolution solution);

    /// <summary>Ends the run without a result.</summary>
    void GiveUp();

    /// <summary>Goes on with the steps. To be called every frame.</summary>
    void Update();
}
