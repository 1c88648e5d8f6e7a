/*
 * Checks the helpers for tasks and callbacks, and the cycle count of a graph. The task tests use
 * completion sources, so that each test decides when a task ends and can look at the log or the
 * result before and after.
 */
namespace Studio.Game.Tests;

public class TasksTest
{
    [Fact]
    public void Only_a_failed_task_is_logged()
    {
        using var app = new GameApp();
        var lines = new LogLines();

        ((Task?)null).WrapErrors();
        Task.CompletedTask.WrapErrors();
        Task.FromCanceled(new CancellationToken(true)).WrapErrors();
        var later = new TaskCompletionSource();
        later.Task.WrapErrors();
        // The last task is still pending here, so its later failure must be picked up by a
        // continuation.
        Assert.Empty(lines);
        later.SetException(new InvalidOperationException("lost dice"));

        Assert.Contains("lost dice", Assert.Single(lines));
    }

    [Fact]
    public async Task Cancelling_a_task_returns_whether_it_was_still_pending()
    {
        var pending = new TaskCompletionSource<int>();
        var done = new TaskCompletionSource<int>();
        done.SetResult(4);

        Assert.True(pending.SafeCancelTask());
        Assert.False(done.SafeCancelTask());
        // The helper is an extension method and accepts null, which counts as not pending.
        Assert.False(((TaskCompletionSource<int>?)null).SafeCancelTask());
        Assert.Equal(4, await done.Task);
    }

    [Fact]
    public async Task A_callback_can_be_awaited_as_a_task()
    {
        Assert.Equal(5, await CallbackWrapper.Await<int>(callback => callback(5)));
        Assert.Equal((true, "restored"), await CallbackWrapper.Await<bool, string>(callback => callback(true, "restored")));
    }

    [Fact]
    public void Cycles_through_the_same_nodes_count_once()
    {
        var triangle = new Graph();
        triangle.Add("a", ["b", "c"]);
        triangle.Add("b", ["c"]);
        Assert.Equal(1, triangle.CountCycles());

        var ring = new Graph();
        ring.Add("a", ["b", "d", "c"]);
        ring.Add("c", ["b", "d"]);
        // Edges count in both directions. The cycles are a-b-c, a-c-d and the outer ring a-b-c-d.
        Assert.Equal(3, ring.CountCycles());
    }
}
