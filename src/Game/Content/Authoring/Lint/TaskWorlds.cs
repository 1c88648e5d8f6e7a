/*
 * Makes two separate passes: one over tasks with completion rewards, and one over worlds, whose
 * markers and objects are compared with each other and with the tasks of the same group. A world
 * can have several problems at once, because its checks don't stop at the first mistake. They all
 * point to the component task_world, so the message must say which part is wrong.
 */
namespace Studio.Game;

/// <summary>
/// Checks that each task of a world changes something there, and that nothing else does. Only completed worlds may have rewards, because no screen
/// shows the rewards of single tasks.
/// </summary>
public sealed class TaskWorlds : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(t => t.Components.Task?.CompletionRewards.Count > 0))
        {
            yield return Problem(content, template, "Only completed worlds can have rewards, not their tasks", "components", "task", "completion_rewards");
        }

        foreach (var template in content.Templates.Where(t => t.Components.TaskWorld != null))
        {
            foreach (string mistake in FindMistakes(content, texts, template.Components.TaskWorld))
            {
                yield return Problem(content, template, mistake, "components", "task_world");
            }
        }
    }

    private static IEnumerable<string> FindMistakes(AuthoredContent content, ContentTexts texts, TaskWorldComponent world)
    {
        // Templates without a task give null here, which never equals a group id.
        var tasks = content.Templates.Where(t => t.Components.Task?.GroupId == world.TaskGroupId).Select(t => t.EntityTemplateId).ToList();
        var markers = world.TaskMarkerParams.Select(marker => marker.TaskEtid).ToList();
        var things = world.TaskObjectParams.Select(thing => thing.Id).ToList();
        // Sorting makes the order irrelevant but keeps duplicates: tasks 3 and 7 don't match
        // markers 3, 7 and 7. A group without tasks is reported even if there are no markers
        // either.
        if (tasks.Count == 0 || !tasks.Order().SequenceEqual(markers.Order()))
        {
            yield return $"task_marker_params needs exactly one entry for each task of the group {world.TaskGroupId}";
        }

        // Ids 1, 2 and 2 have only two distinct values among three, so they are reported.
        if (things.Contains(0) || things.Distinct().Count() < things.Count)
        {
            yield return "Each entry of task_object_params needs a unique id above 0";
        }

        if (world.TaskMarkerParams.SelectMany(marker => marker.AddObjects.Concat(marker.RemoveObjects)).Any(thing => !things.Contains(thing.Id)))
        {
            yield return "A task adds or removes an object that isn't in task_object_params";
        }

        if (!texts.Has(nameof(LocalizationSheet.General), DecorationWorlds.NameKey(world.TaskGroupId)))
        {
            yield return $"The sheet General has no text {DecorationWorlds.NameKey(world.TaskGroupId)}";
        }
    }
}
