namespace Studio.Engine;

/// <summary>A part of a scene object that gives it a behaviour or a look.</summary>
public abstract class Component : EngineObject
{
    private SceneObject? _owner;
    private bool _enabled = true;

    /// <summary>The object that this component belongs to.</summary>
    public SceneObject SceneObject => !IsDestroyed && _owner is { } owner ? owner : throw new DestroyedObjectException(Path);

    public RectTransform Transform => SceneObject.Transform;

    /// <summary>The app whose scene contains the object.</summary>
    public EngineApp App => SceneObject.Scene?.App ?? throw new InvalidOperationException($"'{Path}' is not in a scene.");

    /// <summary>Enables or disables this component only.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
            {
                return;
            }

            _enabled = value;
            if (_owner is { ActiveInHierarchy: true } owner && IsAwake && !IsDestroyed)
            {
                owner.Scene!.Lifecycle.SetRunning(this, value);
                owner.MarkChanged();
            }
        }
    }

    /// <summary>True while the component is enabled and its object is active in the hierarchy.</summary>
    public bool IsActiveAndEnabled => !IsDestroyed && _enabled && _owner is { ActiveInHierarchy: true };

    /// <summary>The object's path from the root and this component's type, for log messages.</summary>
    public string Path => $"{_owner?.Path ?? "?"}:{GetType().Name}";

    internal bool IsAwake { get; set; }

    internal bool IsRunning { get; set; }

    internal bool IsStarted { get; set; }

    internal void Attach(SceneObject owner) => _owner = owner;

    internal SceneObject? OwnerOrNull => _owner;

    internal void CopyEnabled(Component source) => _enabled = source._enabled;

    /// <summary>Runs once, within the call that first activates the object.</summary>
    protected internal virtual void Awake() { }

    protected internal virtual void OnEnable() { }

    /// <summary>Runs once, after the call that created the component and before its first update.</summary>
    protected internal virtual void Start() { }

    protected internal virtual void Update() { }

    protected internal virtual void LateUpdate() { }

    protected internal virtual void OnDisable() { }

    /// <summary>Runs once, even if the object was never active, because the component may hold resources anyway.</summary>
    protected internal virtual void OnDestroy() { }

    /// <summary>The app went to the background (true) or returned (false).</summary>
    protected internal virtual void OnAppPause(bool paused) { }

    protected internal virtual void OnAppQuit() { }

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class => SceneObject.GetComponentInChildren<T>(includeInactive);

    public T? GetComponentInParent<T>() where T : class => SceneObject.GetComponentInParent<T>();

    /// <summary>Sets a field and, if its value has changed, notifies the object.</summary>
    protected void Set<T>(ref T field, T value, Action<SceneObject> tell)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            if (_owner is not null)
            {
                tell(_owner);
            }
        }
    }
}
