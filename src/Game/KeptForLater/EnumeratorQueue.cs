using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Plays sequences of the user interface in groups. The group with the lowest number is played first, all at the same time, and the next group starts
/// when all of them have ended.
/// </summary>
public sealed class EnumeratorQueue
{
    public const int RemoveTaskPriority = 1;
    public const int TaskObjectPriority = 2;
    public const int AddTaskPriority = 5;
    public const int TutorialPriority = 6;
    public const int FinalPriority = 999;

    private readonly SortedDictionary<int, List<IEnumerator>> _waiting = [];
    private Routine? _run;

    /// <summary>Runs the sequences. It exists as long as the game's scene.</summary>
    private static SceneBindings Runner => SceneBindings.Instance ?? throw new InvalidOperationException("The game has no scene yet.");

    private static EnumeratorQueue Current => GameApp.Current.Services.Own<EnumeratorQueue>();

    /// <summary>Adds a sequence to the queue.</summary>
    public static void StartEnumarator(IEnumerator enumerator, int priority)
    {
        var queue = Current;
        bool isRunning = queue._run?.IsRunning == true;
        if (!isRunning)
        {
            // Sequences left over from before a restart belong to a scene that no longer exists.
            queue._waiting.Clear();
        }

        if (!queue._waiting.TryGetValue(priority, out var group))
        {
            queue._waiting[priority] = group = [];
        }

        group.Add(enumerator);
        if (!isRunning)
        {
            queue._run = Runner.StartRoutine(queue.Run());
        }
    }

    private IEnumerator Run()
    {
        // Wait, so that all sequences added in the same frame are sorted into their groups.
        yield return Wait.EndOfFrame;
        while (_waiting.Count > 0)
        {
            yield return null;
            var (priority, group) = _waiting.First();
            _waiting.Remove(priority);
            foreach (var routine in group.Select(Runner.StartRoutine).ToArray())
            {
                yield return routine;
            }
        }
    }
}
