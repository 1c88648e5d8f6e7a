namespace Studio.Game;

/// <summary>The worlds in the order in which the player builds them.</summary>
public static class DecorationWorlds
{
    public static IReadOnlyList<DecorationWorldTuning> Sequence => GameState.Player.Tuning.DecorationWorldSequence;

    /// <summary>The first world that isn't completed, or the last one if all are.</summary>
    public static DecorationWorldTuning Current => Sequence.FirstOrDefault(world => !IsComplete(world.TaskWorldEtid)) ?? Sequence[^1];

    public static bool AreAllComplete => Sequence.All(world => IsComplete(world.TaskWorldEtid));

    /// <summary>The number of pieces that can be built now, or 1 if a finished world's reward is pending.</summary>
    public static int News => IsRewardDue(Current.TaskWorldEtid) ? 1 : ServiceLocator.Task.CountTasksCompletedByItem(KnownETs.ResourceDecorate, GroupOf(Current.TaskWorldEtid));

    /// <summary>Returns true if the world is built and its reward was granted.</summary>
    public static bool IsComplete(int worldEtid) => GameState.Player.CompletedDecorationWorlds.Contains(worldEtid);

    /// <summary>Returns true if the world's last piece is built, but its reward hasn't been granted.</summary>
    public static bool IsRewardDue(int worldEtid)
    {
        var (built, total) = GetProgress(worldEtid);
        return total > 0 && built == total && !IsComplete(worldEtid);
    }

    public static (int Built, int Total) GetProgress(int worldEtid)
    {
        var tasks = ServiceLocator.Task.GetAllTasksInGroup(GroupOf(worldEtid));
        return (tasks.Count(ServiceLocator.Task.IsTaskComplete), tasks.Count);
    }

    /// <summary>Returns the layouts of the current world.</summary>
    public static IEnumerable<string> FindLayouts()
    {
        var world = ET.Get(Current.TaskWorldEtid)!.Components.TaskWorld;
        return world.TaskObjectParams.Select(thing => thing.Prefab).Prepend(world.Prefab);
    }

    public static string GroupOf(int worldEtid) => ET.Get(worldEtid)!.Components.TaskWorld.TaskGroupId;

    public static string NameOf(int worldEtid) => Loc.alize(NameKey(GroupOf(worldEtid)));

    public static string NameKey(string groupId) => "world_" + groupId;
}
