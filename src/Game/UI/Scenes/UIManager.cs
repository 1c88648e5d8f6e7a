using Studio.Engine;

namespace Studio.Game;

/// <summary>Manages the interface: its layers, the dialogs, the game scene and the back key.</summary>
public sealed partial class UIManager
{
    private static readonly Logger _log = Logger.For<UIManager>();

    private SceneBindings? _bindings;
    private bool _hasEnded;

    /// <summary>True while the game's root scene exists. Always false in a game without a screen.</summary>
    public bool HasScreen => _bindings.Live() is not null;

    public SceneObject? ActiveBackground { get; private set; }

    /// <summary>The parent of all layers.</summary>
    public SceneObject Root => Bindings.UI.Root;

    public SceneObject HUDCanvas => Bindings.UI.HUDCanvas;

    public SceneObject FeatureBarCanvas => Bindings.UI.FeatureBarCanvas;

    public SceneObject SceneCanvas => Bindings.UI.SceneCanvas;

    public SceneObject DialogCanvas => Bindings.UI.DialogCanvas;

    public SceneObject BackgroundCanvas => Bindings.UI.BackgroundCanvas;

    /// <summary>The layer above all dialogs.</summary>
    public SceneObject SystemCanvas => Bindings.UI.SystemCanvas;

    private SceneBindings Bindings => _bindings ?? throw new InvalidOperationException("The game runs without a screen.");

    /// <summary>Initialises the layers. The game's root scene must exist.</summary>
    public void Init()
    {
        _bindings = SceneBindings.Instance ?? throw new InvalidOperationException("The game has no scene yet.");
        RememberParents();
        BuildDialogCanvas(0);
    }

    /// <summary>Cancels all dialogs that are waiting for an answer.</summary>
    public void OnDestroy()
    {
        _hasEnded = true;
        CancelDialogs();
    }

    /// <summary>Throws an <see cref="OperationCanceledException"/> if the interface has been destroyed.</summary>
    private void ThrowIfEnded()
    {
        if (_hasEnded)
        {
            throw new OperationCanceledException("The game's screen was closed.");
        }
    }

    public void DisableUI() => Root.SetActive(false);

    public void EnableUI() => Root.SetActive(true);

    public async Task<SceneObject?> AddHUDElement(string path) => AddChild(HUDCanvas, await ServiceLocator.AssetManager.CreateAsset(path));

    /// <param name="dialogCanvasId">The number of a dialog layer, or -1 to place the object above all existing layers.</param>
    public async Task<SceneObject?> AddRawToDialogCanvas(string path, int dialogCanvasId) =>
        AddChild(dialogCanvasId == TOP_LAYER ? DialogCanvas : DialogCanvases[dialogCanvasId], await ServiceLocator.AssetManager.CreateAsset(path));

    public async Task<SceneObject?> AddRawToSystemCanvas(string path)
    {
        ThrowIfEnded();
        return AddChild(SystemCanvas, await ServiceLocator.AssetManager.CreateAsset(path));
    }

    /// <summary>Replaces the background.</summary>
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
