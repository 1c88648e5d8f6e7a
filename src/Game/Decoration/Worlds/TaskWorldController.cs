using Studio.Engine;

namespace Studio.Game;

/// <summary>The root of a world. It contains a slot for each object, the objects themselves, and the markers of the next tasks.</summary>
public sealed class TaskWorldController : Component
{
    /// <summary>Contains all objects.</summary>
    public SceneObject Container = null!;

    private readonly Dictionary<int, TaskWorldMarkerObject> _markers = [];
    private readonly Dictionary<int, TaskWorldObject> _objects = [];
    private readonly Dictionary<int, SceneObject> _places = [];

    /// <summary>Raised with the task whose marker was tapped.</summary>
    public event Action<int>? MarkerClicked;

    /// <summary>Whether the markers can be tapped.</summary>
    public bool Interactable { get; set; }

    /// <summary>Creates a slot for each object, in drawing order.</summary>
    public void Init(TaskWorldComponent world)
    {
        Interactable = true;
        foreach (var thing in world.TaskObjectParams)
        {
            var place = new SceneObject($"placeholder_{thing.Id}");
            place.SetParent(Container);
            place.Transform.Stretch();
            _places.TryAdd(thing.Id, place);
        }

        foreach (var thing in world.TaskObjectParams)
        {
            _places[thing.Id].SiblingIndex = thing.SiblingIndex;
        }
    }

    /// <summary>Adds a task's marker at the position of the object that it builds.</summary>
    public async Task AddTaskToWorld(TaskWorldMarkerObjectParams task, TaskWorldObjectParams? thing, bool animateIn)
    {
        if (task.TaskPrefab.Length == 0 || _markers.ContainsKey(task.TaskEtid) || await ServiceLocator.AssetManager.CreateAsset<TaskWorldMarkerObject>(task.TaskPrefab) is not { } marker)
        {
            return;
        }

        _markers[task.TaskEtid] = marker;
        marker.SceneObject.SetParent(Container);
        if (thing is not null && await ServiceLocator.AssetManager.LoadAsset<SceneObject>(thing.Prefab) is { Transform: var place })
        {
            marker.Transform.AnchorMin = place.AnchorMin;
            marker.Transform.AnchorMax = place.AnchorMax;
            marker.Transform.OffsetMin = place.OffsetMin;
            marker.Transform.OffsetMax = place.OffsetMax;
        }

        marker.Setup(task.TaskEtid);
        if (animateIn)
        {
            await marker.Show(0);
        }
    }

    public async Task RemoveTaskFromWorld(int taskEtid)
    {
        if (_markers.Remove(taskEtid, out var marker))
        {
            await marker.Hide(0);
            marker.Live()?.SceneObject.Destroy();
        }
    }

    public async Task AddItemToWorld(TaskWorldObjectParams thing, bool animateIn, float animDelay)
    {
        if (_objects.ContainsKey(thing.Id) || await ServiceLocator.AssetManager.CreateAsset<TaskWorldObject>(thing.Prefab) is not { } made)
        {
            return;
        }

        _objects[thing.Id] = made;
        made.SceneObject.SetParent(_places[thing.Id]);
        if (animateIn)
        {
            await made.Show(animDelay);
        }
    }

    public async Task RemoveItemFromWorld(int id, float animDelay)
    {
        if (_objects.Remove(id, out var thing))
        {
            await thing.Hide(animDelay);
            thing.Live()?.SceneObject.Destroy();
        }
    }

    /// <summary>Updates which tasks the player can pay for.</summary>
    public void UpdateWorldTasks()
    {
        foreach (var marker in _markers.Values)
        {
            marker.UpdateUI();
        }
    }

    internal void ClickMarker(int taskEtid)
    {
        if (Interactable)
        {
            MarkerClicked?.Invoke(taskEtid);
        }
    }
}
