namespace Studio.Game;

/// <summary>Runs the steps one after the other. Exceptions of a step are only logged, so it then fails by its timeout.</summary>
public sealed class DependencyExecutor : BaseDependencyExecutor
{
    private static readonly Logger _log = Logger.For<DependencyExecutor>();

    protected override Logger Log => _log;

    protected override bool CanStartMore => ActionsInProgress.Count == 0;

    protected override Task Begin(BaseDependencyAction action) => action.Execute();
}
