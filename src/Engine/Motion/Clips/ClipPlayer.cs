namespace Studio.Engine;

/// <summary>
/// Plays named clips on its object and the parts below: its own clips, written in the layout, or the shared ones. Each clip starts from the layout's
/// pose.
/// </summary>
public sealed class ClipPlayer : Component
{
    [TemplateField] private List<Clip> _clips = [];
    private readonly ClipPose _pose = new();
    private readonly Dictionary<string, TaskCompletionSource> _waits = [];
    private ClipTween? _current;

    /// <summary>The clip to play each time the object is activated.</summary>
    public string? Auto;

    /// <summary>Keeps the last clip's pose when the object is deactivated. Otherwise the layout's pose is restored.</summary>
    public bool KeepsPose;

    /// <summary>The player's own clips.</summary>
    public IReadOnlyList<Clip> Clips => _clips;

    /// <summary>The name of the clip that is playing, if any.</summary>
    public string? Playing => _current is { IsAlive: true } ? _current.Clip.Name : null;

    public void Add(Clip clip)
    {
        _clips.RemoveAll(old => old.Name == clip.Name);
        _clips.Add(clip);
    }

    /// <summary>
    /// Returns the clip of that name or, without a name, the one that plays automatically, or else the player's first one. Unknown names get a plain
    /// clip.
    /// </summary>
    public Clip Find(string? name = null)
    {
        name ??= Auto ?? (_clips.Count > 0 ? _clips[0].Name : "");
        return _clips.Find(clip => clip.Name == name) ?? App.Clips.Find(name) ?? App.Clips.Plain with { Name = name };
    }

    /// <summary>Replaces the current clip. Await its <see cref="Tween.Ended"/> to continue when it is over.</summary>
    public Tween Play(string? name = null)
    {
        var clip = Find(name);
        var tracks = clip.Tracks.Select(track => (Track: track, Part: FindPart(track.Part, clip))).Where(t => t.Part is not null).ToArray();
        _current?.Kill();
        _pose.Restore((part, property) => tracks.Any(t => ReferenceEquals(t.Part, part) && t.Track.Property == property));
        var tween = new ClipTween(App.Tweens, this, clip, _pose, tracks!, ClipEvents.Complete(SceneObject, clip, isNamed: name is not null));
        _current = tween;
        tween.ShowFirst();
        if (clip.Next is { } next)
        {
            tween.OnComplete(() => Play(next));
        }

        return tween;
    }

    /// <summary>Plays a clip and waits for its length in whole milliseconds.</summary>
    public Task PlayAndWait(string? name = null)
    {
        Play(name);
        return App.Waits.Milliseconds(Find(name).Milliseconds);
    }

    /// <summary>
    /// Completes at the next event of that name, whether or not it calls a method, or when the player is deactivated. Cancelled when the whole scene
    /// ends.
    /// </summary>
    public Task Event(string name)
    {
        if (!_waits.TryGetValue(name, out var wait))
        {
            _waits[name] = wait = new TaskCompletionSource();
        }

        return wait.Task;
    }

    /// <summary>Stops, and restores the layout's pose.</summary>
    public void Reset()
    {
        _current?.Kill();
        _current = null;
        _pose.Restore();
    }

    internal void Fire(ClipEvent e)
    {
        var target = ClipEvents.FindTarget(SceneObject, e.Method);
        if (_waits.Remove(e.Method, out var wait))
        {
            wait.TrySetResult();
        }
        else if (target is null)
        {
            App.Log.Error($"{Path}: its clip calls the method '{e.Method}', which no class around it has");
        }

        if (target is not null)
        {
            new LayoutCall { Target = target, Method = e.Method, Argument = e.Argument }.Invoke();
        }
    }

    protected internal override void OnEnable()
    {
        if (Auto is not null)
        {
            Play(Auto);
        }
    }

    protected internal override void OnDisable()
    {
        if (!KeepsPose)
        {
            Reset();
        }

        foreach (var wait in _waits.Values)
        {
            wait.End(App.Scene);
        }

        _waits.Clear();
    }

    private SceneObject? FindPart(string? name, Clip clip)
    {
        var part = name is null ? SceneObject : SceneObject.Find(name);
        if (part is null)
        {
            App.Log.Error($"{Path}: the clip '{clip.Name}' animates '{name}', which doesn't exist");
        }

        return part;
    }
}
