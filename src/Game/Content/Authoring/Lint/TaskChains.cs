/*
 * Maps each required task to the task that follows it, then tests each task with requirements
 * against this map and reports the first mistake found. The map must be complete before the second
 * loop, which looks up required ids without checking that they're present.
 */
namespace Studio.Game;

/// <summary>Checks that tasks form chains: each task follows at most one other and is followed by at most one, and there are no cycles.</summary>
public sealed class TaskChains : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        var tasks = content.Templates.Where(t => t.Components.Task != null).ToDictionary(t => t.EntityTemplateId);
        var next = new Dictionary<int, EntityTemplate>();
        foreach (var task in tasks.Values)
        {
            foreach (int required in task.Components.Task.RequiredCompletedTasks)
            {
                // The first follower in content order wins: if task 2 and then task 3 require 1,
                // next[1] stays 2, and task 3 gets the problem.
                next.TryAdd(required, task);
            }
        }

        foreach (var task in tasks.Values.Where(t => t.Components.Task.RequiredCompletedTasks.Count > 0))
        {
            int previous = Previous(task);
            string? mistake =
                next[previous] != task ? $"{Name(previous)} is already followed by {Name(next[previous].EntityTemplateId)}"
                : task.Components.Task.RequiredCompletedTasks.Skip(1).FirstOrDefault(other => next[other] == task) is var other and > 0
                    ? $"The task can't follow {Name(other)}, because it already follows {Name(previous)}"
                : IsInRing(task) ? "The chain of required tasks leads back to this task"
                : null;
            if (mistake != null)
            {
                yield return Problem(content, task, mistake, "components", "task", "required_completed_tasks");
            }
        }

        string Name(int id) => content.Library.IdToName[id];

        int Previous(EntityTemplate task) => task.Components.Task.RequiredCompletedTasks.FirstOrDefault();

        bool IsInRing(EntityTemplate task)
        {
            var seen = new HashSet<int>();
            int at = Previous(task);
            // Follows only the first requirement of each task. The set ends the walk in a ring
            // that this task merely leads to, such as 5 > 6 > 7 > 6.
            while (at != task.EntityTemplateId && seen.Add(at) && tasks.TryGetValue(at, out var before))
            {
                at = Previous(before);
            }

            return at == task.EntityTemplateId;
        }
    }
}
