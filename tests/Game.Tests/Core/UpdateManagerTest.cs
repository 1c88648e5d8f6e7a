namespace Studio.Game.Tests;

public class UpdateManagerTest
{
    [Fact]
    public void Each_runs_when_more_than_its_period_has_passed()
    {
        using var app = new GameApp();
        var slow = new Worker(1);
        var eager = new Worker(0);
        UpdateManager.Instance.Register(slow);
        UpdateManager.Instance.Register(eager);

        app.Advance(1);
        Assert.Equal((0, 1), (slow.Runs, eager.Runs));
        app.Advance(0.5);
        Assert.Equal((1, 2), (slow.Runs, eager.Runs));
        app.Advance(0.75);
        UpdateManager.Instance.Register(slow);
        app.Advance(0.75);
        Assert.Equal(1, slow.Runs);
    }

    [Fact]
    public void One_that_leaves_while_it_runs_stays_away()
    {
        using var app = new GameApp();
        Worker leaver = null!;
        leaver = new Worker(0, () => UpdateManager.Instance.Deregister(leaver));
        UpdateManager.Instance.Register(leaver);

        app.Advance(1);
        app.Advance(1);

        Assert.Equal(1, leaver.Runs);
    }

    [Fact]
    public void Nobody_outlives_the_game()
    {
        using var app = new GameApp();
        var restarter = new Worker(0, ServiceLocator.TearDown);
        var next = new Worker(0);
        UpdateManager.Instance.Register(restarter);
        UpdateManager.Instance.Register(next);

        app.Advance(1);
        app.Advance(1);

        Assert.Equal((1, 0), (restarter.Runs, next.Runs));
    }

    [Fact]
    public void One_that_fails_keeps_no_other_from_running()
    {
        using var app = new GameApp();
        var broken = new Worker(1, () => throw new InvalidOperationException("broken"));
        var sound = new Worker(1);
        UpdateManager.Instance.Register(broken);
        UpdateManager.Instance.Register(sound);

        app.Advance(1.5);
        app.Advance(0.5);
        app.Advance(1);

        Assert.Equal((2, 2), (broken.Runs, sound.Runs));
    }

    private sealed class Worker(float period, Action? work = null) : IUpdateable
    {
        public int Runs { get; private set; }

        public float UpdateFrequencySeconds => period;

        public void Update()
        {
            Runs++;
            work?.Invoke();
        }
    }
}
