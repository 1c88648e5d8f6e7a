namespace Studio.Engine;

/// <summary>The app's modules beside its scene.</summary>
public sealed partial class EngineApp
{
    public AssetFolder Assets { get; } = AssetFolder.Default;

    public SpriteStore Sprites { get; } = SpriteStore.Default;

    /// <summary>The fonts of all texts. The game replaces them by those for the player's language.</summary>
    public FontLibrary Fonts { get; set; } = FontLibrary.Default;

    public StyleSheet Styles { get; private set; } = null!;

    public LayoutStore Layouts { get; private set; } = null!;

    public Routines Routines { get; private set; } = null!;

    public Tweens Tweens { get; private set; } = null!;

    public ClipLibrary Clips { get; private set; } = null!;

    public AudioMixer Audio { get; private set; } = null!;

    /// <summary>Returns the text for a key in the player's language. The game replaces this default.</summary>
    public Func<string, string> Localize { get; set; } = static key => key;

    /// <summary>Clears the caches of styles, layouts and clips, so that new objects use changed files.</summary>
    public void ReloadLooks()
    {
        StyleSheets.Forget();
        Styles = ReadStyles();
        Layouts = MakeLayouts(Layouts.Types);
        Clips.Forget();
    }

    private void InitModules()
    {
        Styles = ReadStyles();
        Layouts = MakeLayouts(new LayoutTypes());
        Routines = new Routines(this);
        Tweens = new Tweens(this);
        Clips = new ClipLibrary(Assets, Log);
        Audio = new AudioMixer(SoundStore.Default, Log);
        if (!Host.IsHeadless)
        {
            Audio.Open();
        }

        Ticked += () => Audio.Tick(Clock.RealDeltaTime);
        PauseChanged += isPaused => Audio.IsPaused = isPaused;
        HostEventReceived += e =>
        {
            if (e.Kind == HostEventKind.AudioDeviceChanged)
            {
                Audio.RefreshDevice();
            }
        };
    }

    private LayoutStore MakeLayouts(LayoutTypes types) => new(this, Assets, new ValueReader(Styles, Sprites)) { Types = types };

    private StyleSheet ReadStyles()
    {
        foreach (var problem in StyleSheets.Default.Problems)
        {
            Log.Error(problem.ToString());
        }

        return StyleSheets.Default;
    }

    private void DisposeModules()
    {
        // Native drawing must not go on while the process ends.
        _warmUp?.Join();
        DisposeDrawing();
    }
}
