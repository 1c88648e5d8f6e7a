/*
 * Checks when the update manager calls registered objects, using a Worker that counts its calls
 * and can run an action during them. Each Advance moves the app's clock and leads to one round of
 * updates, so the counts show who was due in that round.
 */
namespace Studio.Game.Tests;

public class UpdateManagerTest
{
    [Fact]
    public void Each_object_is_updated_at_its_own_interval()
    {
        using var app = new GameApp();
        var slow = new Worker(1);
        var eager = new Worker(0);
        UpdateManager.Instance.Register(slow);
        UpdateManager.Instance.Register(eager);

        app.Advance(1);
        // An interval of 0 means every round, while the slow worker has not run after exactly 1
        // second.
        Assert.Equal((0, 1), (slow.Runs, eager.Runs));
        app.Advance(0.5);
        Assert.Equal((1, 2), (slow.Runs, eager.Runs));
        app.Advance(0.75);
        // Registering again restarts the wait. Otherwise 0.75 + 0.75 = 1.5 seconds would be enough
        // for a second run.
        UpdateManager.Instance.Register(slow);
        app.Advance(0.75);
        Assert.Equal(1, slow.Runs);
    }

    [Fact]
    public void An_object_that_deregisters_during_its_update_is_not_updated_again()
    {
        using var app = new GameApp();
        // The lambda captures the variable and reads it only when the update runs, so it has to be
        // declared before the worker is assigned.
        Worker leaver = null!;
        leaver = new Worker(0, () => UpdateManager.Instance.Deregister(leaver));
        UpdateManager.Instance.Register(leaver);

        app.Advance(1);
        app.Advance(1);

        Assert.Equal(1, leaver.Runs);
    }

    [Fact]
    public void Updates_stop_when_the_game_is_torn_down()
    {
        using var app = new GameApp();
        var restarter = new Worker(0, ServiceLocator.TearDown);
        var next = new Worker(0);
        UpdateManager.Instance.Register(restarter);
        UpdateManager.Instance.Register(next);

        app.Advance(1);
        app.Advance(1);

        // The teardown happens in the middle of a round, and the worker registered after it must
        // be skipped even in that round.
        Assert.Equal((1, 0), (restarter.Runs, next.Runs));
    }

    [Fact]
    public void An_object_that_throws_does_not_prevent_the_others_from_updating()
    {
        using var app = new GameApp();
        var broken = new Worker(1, () => throw new InvalidOperationException("broken"));
        var sound = new Worker(1);
        UpdateManager.Instance.Register(broken);
        UpdateManager.Instance.Register(sound);

        app.Advance(1.5);
        app.Advance(0.5);
        app.Advance(1);

        // The runs are at 1.5 and 3 seconds. If a failure didn't restart the interval, the broken
        // worker would run at 2 seconds too.
        Assert.Equal((2, 2), (broken.Runs, sound.Runs));
    }

    private sealed class Worker(float period, Action? work = null) : IUpdateable
    {
        public int Runs { get; private set; }

        public float UpdateFrequencySeconds => period;

        public void Update()
        {
            // Counted before the action, so that an update that throws is included.
            Runs++;
            work?.Invoke();
        }
    }
}
