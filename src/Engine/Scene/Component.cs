namespace Studio.Engine;

/// <summary>A behaviour or a look that a scene object carries.</summary>
public abstract class Component : EngineObject
{
    private SceneObject? _owner;
    private bool _enabled = true;

    /// <summary>The object that carries this component.</summary>
    public SceneObject SceneObject => !IsDestroyed && _owner is { } owner ? owner : throw new DestroyedObjectException(Path);

    public RectTransform Transform => SceneObject.Transform;

    /// <summary>The app whose scene the object lives in.</summary>
    public EngineApp App => SceneObject.Scene?.App ?? throw new InvalidOperationException($"'{Path}' is in no scene.");

    /// <summary>Switches this component alone on or off.</summary>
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

    /// <summary>True while the component is enabled on an object that is active with all its parents.</summary>
    public bool IsActiveAndEnabled => !IsDestroyed && _enabled && _owner is { ActiveInHierarchy: true };

    /// <summary>Where the object stands, for log lines: names from the root, and this type.</summary>
    public string Path => $"{_owner?.Path ?? "?"}:{GetType().Name}";

    internal bool IsAwake { get; set; }

    internal bool IsRunning { get; set; }

    internal bool IsStarted { get; set; }

    internal void Attach(SceneObject owner) => _owner = owner;

    internal SceneObject? OwnerOrNull => _owner;

    internal void CopyEnabled(Component source) => _enabled = source._enabled;

    /// <summary>Runs once, inside the call that makes the object active for the first time.</summary>
    protected internal virtual void Awake() { }

    protected internal virtual void OnEnable() { }

    /// <summary>Runs once, after the creating step and before the first update.</summary>
    protected internal virtual void Start() { }

    protected internal virtual void Update() { }

    protected internal virtual void LateUpdate() { }

    protected internal virtual void OnDisable() { }

    /// <summary>Runs once, also where the object was never active: what was set up may hold something all the same.</summary>
    protected internal virtual void OnDestroy() { }

    /// <summary>The app went to the background (true) or came back (false).</summary>
    protected internal virtual void OnAppPause(bool paused) { }

    protected internal virtual void OnAppQuit() { }

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class => SceneObject.GetComponentInChildren<T>(includeInactive);

    public T? GetComponentInParent<T>() where T : class => SceneObject.GetComponentInParent<T>();

    /// <summary>Sets a field and, when its value is new, has the object hear of it.</summary>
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
