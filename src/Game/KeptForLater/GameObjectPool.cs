using Studio.Engine;

namespace Studio.Game;

/// <summary>Reuses copies of an object, instead of creating and destroying them.</summary>
public sealed class GameObjectPool
{
    private static readonly Logger _log = Logger.For<GameObjectPool>();
    private readonly List<GameObjectPoolItem> _poolItems = [];
    private readonly SceneObject _objectPrefab;
    private readonly SceneObject _parent;
    private readonly PoolBehaviour _poolBehaviour;

    /// <param name="initialSize">The number of copies that are created at the start.</param>
    /// <param name="parent">The parent of unused copies.</param>
    /// <param name="poolBehaviour">How unused copies are hidden.</param>
    public GameObjectPool(SceneObject objectPrefab, int initialSize, SceneObject parent, PoolBehaviour poolBehaviour = PoolBehaviour.SceneObject)
    {
        _objectPrefab = objectPrefab;
        _parent = parent;
        _poolBehaviour = poolBehaviour;
        for (int i = 0; i < initialSize; i++)
        {
            Make();
        }
    }

    /// <summary>Creates an inactive object as the parent of unused copies.</summary>
    public static SceneObject CreatePoolContainer(SceneObject parent, string name)
    {
        var container = new SceneObject(name);
        container.SetActive(false);
        container.SetParent(parent, keepWorldPlace: true);
        return container;
    }

    /// <summary>Returns a copy to its pool.</summary>
    public static void ReturnObjectToPool(SceneObject copy)
    {
        if (copy.GetComponent<GameObjectPoolItem>() is { Pool: { } pool } item)
        {
            pool.ReturnObjectToPool(item);
        }
        else
        {
            _log.Warn($"[ObjectPool] ReturnToPool: The gameObject {copy.Name} does not belong to any pool.");
        }
    }

    public static void ReturnChildObjectsToPool(SceneObject parent)
    {
        foreach (var child in parent.Children.Reverse().ToList())
        {
            ReturnObjectToPool(child);
        }
    }

    /// <summary>Returns the first unused copy, or a new one.</summary>
    public SceneObject GetObject(SceneObject? targetParent = null) => GetObject(targetParent, out _);

    public SceneObject GetObject(SceneObject? targetParent, out bool instantiated)
    {
        var waiting = _poolItems.Find(item => item.IsInPool);
        instantiated = waiting is null;
        var item = waiting ?? Make();
        Show(item, true);
        if (targetParent is not null)
        {
            item.SceneObject.SetParent(targetParent);
        }

        return item.SceneObject;
    }

    public T? GetObject<T>(SceneObject? targetParent = null) where T : class => GetObject(targetParent).GetComponent<T>();

    public void ReturnObjectToPool(GameObjectPoolItem item)
    {
        item.SceneObject.SetParent(_parent);
        Show(item, false);
    }

    public void ReturnAllObjectsToPool() => _poolItems.ForEach(ReturnObjectToPool);

    /// <summary>Releases all copies from the pool. The objects themselves aren't destroyed.</summary>
    public void DestroyAllObjects()
    {
        _poolItems.ForEach(item => item.SceneObject.Destroy(item));
        _poolItems.Clear();
    }

    private GameObjectPoolItem Make()
    {
        var item = _objectPrefab.Clone(_parent).GetOrAddComponent<GameObjectPoolItem>();
        item.Pool = this;
        _poolItems.Add(item);
        ReturnObjectToPool(item);
        return item;
    }

    private void Show(GameObjectPoolItem item, bool isShown)
    {
        item.IsInPool = !isShown;
        if (_poolBehaviour == PoolBehaviour.SceneObject)
        {
            item.SceneObject.SetActive(isShown);
            return;
        }

        var group = item.SceneObject.GetOrAddComponent<CanvasGroup>();
        group.Alpha = isShown ? 1 : 0;
        group.IsInteractable = group.BlocksTouches = isShown;
    }
}
