/*
 * Checks the order in which queued animations play, using coroutines that note their start and end
 * in a shared list.
 */
using System.Collections;
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class EnumeratorQueueTest : IDisposable
{
    private readonly ScreenGame _game = new();
    private readonly List<string> _played = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Queued_animations_run_by_priority_and_those_of_equal_priority_run_together()
    {
        _game.Game.Do(() =>
        {
            EnumeratorQueue.StartEnumarator(Play("add 1"), EnumeratorQueue.AddTaskPriority);
            EnumeratorQueue.StartEnumarator(Play("remove"), EnumeratorQueue.RemoveTaskPriority);
            EnumeratorQueue.StartEnumarator(Play("add 2"), EnumeratorQueue.AddTaskPriority);
        });
        _game.Run(1);
        // "remove" was added second but must end before the others start. The two of equal
        // priority overlap: both start before either ends.
        Assert.Equal(["remove", "remove ends", "add 1", "add 2", "add 1 ends", "add 2 ends"], _played);
        // The queue has run empty by now and must start again for a new animation.
        _game.Game.Do(() => EnumeratorQueue.StartEnumarator(Play("later"), EnumeratorQueue.FinalPriority));
        _game.Run(1);
        Assert.Equal("later ends", _played[^1]);
    }

    private IEnumerator Play(string name)
    {
        _played.Add(name);
        yield return Wait.Seconds(0.1);
        _played.Add(name + " ends");
    }
}
