namespace Studio.Game;

/// <summary>The executor of the real start: at most one step begins per frame, and any number of them run side by side.</summary>
public sealed class ParallelDependencyExecutor : BaseDependencyExecutor
{
    private static readonly Logger _log = Logger.For<ParallelDependencyExecutor>();

    protected override Logger Log => _log;

    protected override async Task Begin(BaseDependencyAction action)
    {
        try
        {
            await action.Execute();
        }
        catch (OperationCanceledException) when (HasEnded)
        {
            // The game starts anew, and nobody waits for this step.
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
