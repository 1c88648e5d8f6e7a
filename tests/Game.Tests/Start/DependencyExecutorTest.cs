/*
 * Drives the executors of the startup steps by hand, with each Update call standing for one frame.
 * Run adds the steps, starts the shared executor and notes in _begun the order in which they
 * begin, while the tests end steps themselves through OnComplete or OnFailed. Tests move the clock
 * of _app forward, so a timeout needs no real waiting.
 */
namespace Studio.Game.Tests;

public sealed class DependencyExecutorTest : IDisposable
{
    private readonly GameApp _app = new();
    private readonly List<string> _begun = [];
    private readonly ParallelDependencyExecutor _executor = new();

    public void Dispose() => _app.Dispose();

    [Fact]
    public async Task One_startup_step_begins_per_frame_once_its_dependencies_are_complete()
    {
        var (a, b, c) = (new A(), new B(), new C());
        var results = Run(a, b, c);
        _executor.Update();
        Assert.Equal(["A"], _begun);
        _executor.Update();
        // This frame begins nothing, because C began in the previous one and B still waits for A.
        _executor.Update();
        Assert.Equal(["A", "C"], _begun);
        a.OnComplete();
        _executor.Update();
        Assert.Equal(["A", "C", "B"], _begun);
        c.OnComplete();
        b.OnComplete();
        // The last completion ends the run by itself, without another Update.
        Assert.True((await results).ExecutionSucceeded);
        Assert.Equal([a, c, b], (await results).SuccessfulActions);
    }

    [Theory]
    [InlineData(30, false)]
    [InlineData(30.1, true)]
    public async Task A_startup_step_that_times_out_fails_the_start(double seconds, bool fails)
    {
        // Patient has no time limit, so only A can time out.
        var results = Run(new A(), new Patient());
        _executor.Update();
        _executor.Update();
        // The jump of the date must not count: with 30 seconds the start is still running
        // afterwards, and only the extra 0.1 seconds from Advance exceed the limit.
        _app.Clock.SetUtcNow(_app.Clock.UtcNow.AddYears(1));
        _app.Advance(seconds);
        _executor.Update();
        Assert.Equal(fails, results.IsCompleted);
        // The results are awaited only if the start fails, because otherwise their task is still
        // open and the test would hang.
        Assert.True(!fails || (await results).FailureMessage == "A_name timed out");
    }

    [Fact]
    public async Task A_simulated_load_without_steps_runs_until_it_is_ended()
    {
        var load = new FakeDependencyExecutor();
        var results = load.Execute(null);
        for (int frame = 0; frame < 100; frame++)
        {
            load.Update();
            _app.Advance(1);
        }

        Assert.False(results.IsCompleted);
        // The delay is in milliseconds: the load still runs after 0.1 seconds and is complete
        // after 0.2.
        var end = load.EndFakeLoad(200);
        _app.Advance(0.1);
        Assert.False(results.IsCompleted);
        _app.Advance(0.1);
        await end;
        Assert.True((await results).ExecutionSucceeded);
    }

    [Fact]
    public async Task The_first_failure_is_reported_regardless_of_later_results()
    {
        var (a, c) = (new A(), new C());
        var results = Run(a, c);
        // Each frame begins one step, so it takes two until both can fail.
        _executor.Update();
        _executor.Update();
        c.OnFailed("first", PanicSolution.Update);
        a.OnFailed("second", PanicSolution.Restart);
        a.OnComplete();
        var result = await results;
        Assert.Equal((false, "first", PanicSolution.Update), (result.ExecutionSucceeded, result.FailureMessage, result.FailurePanicSolution));
    }

    [Fact]
    public async Task A_startup_step_that_throws_or_lacks_its_dependency_fails_the_start()
    {
        var results = Run(new Thrower());
        _executor.Update();
        Assert.Equal("no dice", (await results).FailureMessage);

        var wired = new ParallelDependencyExecutor();
        wired.AddDependency(new B());
        var failure = wired.Execute(null);
        // A was never added. Update throws to its caller and also ends the task as failed, so that
        // code awaiting the start doesn't hang.
        Assert.Throws<InvalidOperationException>(wired.Update);
        Assert.False((await failure).ExecutionSucceeded);
    }

    private Task<DependencyExecutionResults> Run(params BaseDependencyAction[] steps)
    {
        foreach (var step in steps)
        {
            _executor.AddDependency(step);
        }

        return _executor.Execute((step, _) => _begun.Add(step.GetType().Name));
    }

    private class A : BaseDependencyAction;

    private sealed class B : BaseDependencyAction
    {
        public override List<Type> GetDependencies() => [typeof(A)];
    }

    private sealed class C : BaseDependencyAction;

    private sealed class Patient : BaseDependencyAction
    {
        public override int TimeOutSeconds => Unlimited;
    }

    private sealed class Thrower : BaseDependencyAction
    {
        public override Task Execute() => throw new InvalidOperationException("no dice");
    }
}
