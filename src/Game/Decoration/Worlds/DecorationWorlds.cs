namespace Studio.Game;

/// <summary>The worlds that the player builds, one after the other.</summary>
public static class DecorationWorlds
{
    public static IReadOnlyList<DecorationWorldTuning> Sequence => GameState.Player.Tuning.DecorationWorldSequence;

    /// <summary>The first world that is not complete; once all are, it is the last one.</summary>
    public static DecorationWorldTuning Current => Sequence.FirstOrDefault(world => !IsComplete(world.TaskWorldEtid)) ?? Sequence[^1];

    public static bool AreAllComplete => Sequence.All(world => IsComplete(world.TaskWorldEtid));

    /// <summary>How much waits for the player: pieces that can be built now, or the reward of a finished world.</summary>
    public static int News => IsRewardDue(Current.TaskWorldEtid) ? 1 : ServiceLocator.Task.CountTasksCompletedByItem(KnownETs.ResourceDecorate, GroupOf(Current.TaskWorldEtid));

    /// <summary>The world is built, and was rewarded.</summary>
    public static bool IsComplete(int worldEtid) => GameState.Player.CompletedDecorationWorlds.Contains(worldEtid);

    /// <summary>The last piece of the world is built, but nobody has rewarded that yet.</summary>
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

    /// <summary>What the current world is made of.</summary>
    public static IEnumerable<string> FindLayouts()
    {
        var world = ET.Get(Current.TaskWorldEtid)!.Components.TaskWorld;
        return world.TaskObjectParams.Select(thing => thing.Prefab).Prepend(world.Prefab);
    }

    public static string GroupOf(int worldEtid) => ET.Get(worldEtid)!.Components.TaskWorld.TaskGroupId;

    public static string NameOf(int worldEtid) => Loc.alize(NameKey(GroupOf(worldEtid)));

    public static string NameKey(string groupId) => "world_" + groupId;
}
