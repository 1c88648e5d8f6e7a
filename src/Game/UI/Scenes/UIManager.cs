using Studio.Engine;

namespace Studio.Game;

/// <summary>The shell of the interface: its layers, the dialogs on them, the game scene, and where the back key goes.</summary>
public sealed partial class UIManager
{
    private static readonly Logger _log = Logger.For<UIManager>();

    private SceneBindings? _bindings;
    private bool _hasEnded;

    /// <summary>False before the game's scene is there, after it has gone, and in a game without any.</summary>
    public bool HasScreen => _bindings.Live() is not null;

    public SceneObject? ActiveBackground { get; private set; }

    /// <summary>Holds all layers.</summary>
    public SceneObject Root => Bindings.UI.Root;

    public SceneObject HUDCanvas => Bindings.UI.HUDCanvas;

    public SceneObject FeatureBarCanvas => Bindings.UI.FeatureBarCanvas;

    public SceneObject SceneCanvas => Bindings.UI.SceneCanvas;

    public SceneObject DialogCanvas => Bindings.UI.DialogCanvas;

    public SceneObject BackgroundCanvas => Bindings.UI.BackgroundCanvas;

    /// <summary>Lies above all dialogs.</summary>
    public SceneObject SystemCanvas => Bindings.UI.SystemCanvas;

    private SceneBindings Bindings => _bindings ?? throw new InvalidOperationException("The game has no screen.");

    /// <summary>Takes over the layers of the game's scene, which must be there.</summary>
    public void Init()
    {
        _bindings = SceneBindings.Instance ?? throw new InvalidOperationException("The game has no scene yet.");
        RememberParents();
        BuildDialogCanvas(0);
    }

    /// <summary>Ends what waits for an answer that nobody will give.</summary>
    public void OnDestroy()
    {
        _hasEnded = true;
        CancelDialogs();
    }

    /// <summary>Whoever still wants to show something after the game's screen has gone goes no further.</summary>
    private void ThrowIfEnded()
    {
        if (_hasEnded)
        {
            throw new OperationCanceledException("The game's screen has gone.");
        }
    }

    public void DisableUI() => Root.SetActive(false);

    public void EnableUI() => Root.SetActive(true);

    public async Task<SceneObject?> AddHUDElement(string path) => AddChild(HUDCanvas, await ServiceLocator.AssetManager.CreateAsset(path));

    /// <param name="dialogCanvasId">The number of a dialog layer, or -1 for a place above all layers there are.</param>
    public async Task<SceneObject?> AddRawToDialogCanvas(string path, int dialogCanvasId) =>
        AddChild(dialogCanvasId == TOP_LAYER ? DialogCanvas : DialogCanvases[dialogCanvasId], await ServiceLocator.AssetManager.CreateAsset(path));

    public async Task<SceneObject?> AddRawToSystemCanvas(string path)
    {
        ThrowIfEnded();
        return AddChild(SystemCanvas, await ServiceLocator.AssetManager.CreateAsset(path));
    }

    /// <summary>Puts another picture behind everything.</summary>
    public async Task<SceneObject?> SetBackground(string backgroundAsset)
    {
        ClearBackground();
        return ActiveBackground = AddChild(BackgroundCanvas, await ServiceLocator.AssetManager.CreateAsset(backgroundAsset));
    }

    public void ClearBackground() => ActiveBackground.Live()?.Destroy();

    private static SceneObject? AddChild(SceneObject parent, SceneObject? child)
    {
        child?.SetParent(parent);
        return child;
    }
}
