namespace Studio.Game;

/// <summary>
/// Simulates a start: its steps do nothing but wait for a moment. Without steps, it runs until <see cref="EndFakeLoad"/> is called.
/// </summary>
public sealed class FakeDependencyExecutor : BaseDependencyExecutor
{
    private static readonly Logger _log = Logger.For<FakeDependencyExecutor>();
    private int _fakeMillisPerTask = 50;

    protected override Logger Log => _log;

    /// <summary>Whether another step can begin. Without steps, the executor waits for <see cref="EndFakeLoad"/>.</summary>
    protected override bool CanStartMore => Queue.Count > 0;

    public override void OnCompleted(BaseDependencyAction action)
    {
        if (ActionsInProgress.Contains(action))
        {
            base.OnCompleted(action);
        }
    }

    /// <summary>Completes all steps at once after a delay.</summary>
    public async Task EndFakeLoad(int delayMillis)
    {
        await GameApp.Current.Waits.Milliseconds(delayMillis);
        _fakeMillisPerTask = 0;
        foreach (var action in ActionsInProgress.ToList())
        {
            action.OnComplete();
        }

        foreach (var action in Queue.ToList())
        {
            Start(action);
        }

        if (ActionsInProgress.Count == 0)
        {
            End();
        }
    }

    protected override double TimeOut(BaseDependencyAction action) => double.PositiveInfinity;

    protected override async Task Begin(BaseDependencyAction action)
    {
        await GameApp.Current.Waits.Milliseconds(_fakeMillisPerTask);
        OnCompleted(action);
    }

    protected override void Report(BaseDependencyAction action)
    {
    }

    protected override void ReportFailure(BaseDependencyAction action, string message)
    {
    }
}
