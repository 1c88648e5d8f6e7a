namespace Studio.Game;

/// <summary>Runs one step after the other. An error that a step throws is only logged; the step then ends by its time-out.</summary>
public sealed class DependencyExecutor : BaseDependencyExecutor
{
    private static readonly Logger _log = Logger.For<DependencyExecutor>();

    protected override Logger Log => _log;

    protected override bool CanStartMore => ActionsInProgress.Count == 0;

    protected override Task Begin(BaseDependencyAction action) => action.Execute();
}
