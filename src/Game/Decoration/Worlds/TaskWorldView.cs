using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the current state of a world, and animates each new piece.</summary>
public sealed class TaskWorldView : Component
{
    private static readonly Logger _log = Logger.For<TaskWorldView>();

    public SceneObject WorldContainer = null!;

    private TaskWorldComponent _world = new();
    private TaskWorldController? _controller;

    /// <summary>Raised with the task whose marker was tapped.</summary>
    public event Action<int>? MarkerClicked;

    /// <summary>Whether the markers can be tapped.</summary>
    public bool WorldInteractable
    {
        get => _controller.Live()?.Interactable == true;
        set
        {
            if (_controller.Live() is { } controller)
            {
                controller.Interactable = value;
            }
        }
    }

    /// <summary>Shows a world for building, with a marker for each piece that can be built next.</summary>
    public async Task Setup(int worldEtid)
    {
        if (await Load(worldEtid) is { } controller)
        {
            await PlaceMarkers(controller, ServiceLocator.Task.GetActiveTasksInGroup(_world.TaskGroupId), animateIn: false);
            await PlaceThings(controller);
        }
    }

    /// <summary>Shows a world without markers.</summary>
    public async Task SetupPreview(int worldEtid)
    {
        if (await Load(worldEtid) is { } controller)
        {
            await PlaceThings(controller);
        }
    }

    /// <summary>
    /// Animates a completed task: removes its marker and obsolete objects, then adds the new piece and the markers of the tasks that it has unlocked.
    /// </summary>
    public async Task HandleTaskCompleted(int completedTaskEtid, IReadOnlyList<int> newTaskEtids)
    {
        if (_controller.Live() is not { } controller || ET.Get(completedTaskEtid)?.Components.Task.GroupId != _world.TaskGroupId)
        {
            return;
        }

        await controller.RemoveTaskFromWorld(completedTaskEtid);
        if (FindMarker(completedTaskEtid) is { } task)
        {
            await Task.WhenAll(task.RemoveObjects.Select(thing => controller.RemoveItemFromWorld(thing.Id, thing.AnimDelay)));
            await Task.WhenAll(task.AddObjects.Select(added => FindThing(added.Id) is { } thing && controller.Exists()
                ? controller.AddItemToWorld(thing, animateIn: true, added.AnimDelay)
                : Task.CompletedTask));
        }

        if (controller.Exists())
        {
            controller.UpdateWorldTasks();
            await PlaceMarkers(controller, newTaskEtids, animateIn: true);
        }
    }

    /// <summary>Updates which tasks the player can pay for.</summary>
    public void UpdateWorldTasks() => _controller.Live()?.UpdateWorldTasks();

    private async Task<TaskWorldController?> Load(int worldEtid)
    {
        _controller.Live()?.SceneObject.Destroy();
        _controller = null;
        _world = ET.Get(worldEtid)!.Components.TaskWorld;
        if (await ServiceLocator.AssetManager.CreateAsset<TaskWorldController>(_world.Prefab) is not { } controller)
        {
            return null;
        }

        _controller = controller;
        UIUtils.SetParent(controller.SceneObject, WorldContainer, setOffsets: true);
        controller.Init(_world);
        controller.MarkerClicked += task => MarkerClicked?.Invoke(task);
        return controller;
    }

    /// <summary>Objects that no task builds are there from the start. Objects that a completed task has removed stay hidden.</summary>
    private Task PlaceThings(TaskWorldController controller)
    {
        var done = _world.TaskMarkerParams.Where(task => ServiceLocator.Task.IsTaskComplete(task.TaskEtid)).ToList();
        var shown = _world.TaskObjectParams.Select(thing => thing.Id).Except(_world.TaskMarkerParams.SelectMany(task => task.AddObjects).Select(thing => thing.Id))
            .Union(done.SelectMany(task => task.AddObjects).Select(thing => thing.Id))
            .Except(done.SelectMany(task => task.RemoveObjects).Select(thing => thing.Id)).ToHashSet();
        return Task.WhenAll(_world.TaskObjectParams.Where(thing => shown.Contains(thing.Id)).Select(thing => controller.AddItemToWorld(thing, animateIn: false, 0)));
    }

    private Task PlaceMarkers(TaskWorldController controller, IEnumerable<int> tasks, bool animateIn) => Task.WhenAll(tasks.Select(FindMarker)
        .Select(task => task is null ? Task.CompletedTask : controller.AddTaskToWorld(task, FindThing(task.AddObjects.FirstOrDefault()?.Id ?? 0), animateIn)));

    private TaskWorldObjectParams? FindThing(int id) => _world.TaskObjectParams.FirstOrDefault(thing => thing.Id == id);

    private TaskWorldMarkerObjectParams? FindMarker(int taskEtid)
    {
        var marker = _world.TaskMarkerParams.FirstOrDefault(task => task.TaskEtid == taskEtid);
        if (marker is null)
        {
            _log.Error($"There is not WorldTask for the task {ET.GetName(taskEtid)}");
        }

        return marker;
    }
}
