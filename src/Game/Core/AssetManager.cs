using Studio.Engine;

namespace Studio.Game;

/// <summary>Finds the app's layouts and pictures by path, and creates objects from layouts. The engine caches what it has read.</summary>
public sealed class AssetManager
{
    private const string Root = "UI/";
    private static readonly Logger _log = Logger.For<AssetManager>();

    private static EngineApp App => GameApp.Current.Engine ?? throw new InvalidOperationException("This game runs without a screen.");

    /// <summary>Returns true if this version of the game has the layout. Content may also name layouts of older or newer versions.</summary>
    public bool HasLayout(string path) => path.Length > 0 && Layout(path) is not null;

    /// <summary>Returns the layout's template, a component of it, or a picture. Logs an error and returns null if there is none.</summary>
    public Task<T?> LoadAsset<T>(string path, string? bundleId = null, bool shouldCache = true) where T : class =>
        Task.FromResult(Load<T>(path, bundleId));

    /// <summary>Returns the template that copies of a layout are made from, such as the rows of a list.</summary>
    public T LoadTemplate<T>(string path) where T : class =>
        Load<T>(path, null) ?? throw new FileNotFoundException($"There is no {typeof(T).Name} at {path}");

    /// <summary>
    /// Creates an object at the root of the scene and returns it, or its component of the given type. Returns null if there is no such layout.
    /// </summary>
    public Task<T?> CreateAsset<T>(string path, string? bundleId = null, bool shouldCache = true) where T : class
    {
        try
        {
            return Task.FromResult(CreateAssetSync<T>(path, bundleId, shouldCache));
        }
        catch (InvalidCastException e)
        {
            return Task.FromException<T?>(e);
        }
    }

    /// <inheritdoc cref="CreateAsset{T}(string, string?, bool)"/>
    public Task<SceneObject?> CreateAsset(string path, string? bundleId = null, bool shouldCache = true) => CreateAsset<SceneObject>(path, bundleId, shouldCache);

    public Task<SceneObject?> CreateAsset(AssetRef asset, bool shouldCache = true) => CreateAsset(asset.Path, asset.BundleId, shouldCache);

    /// <inheritdoc cref="CreateAsset{T}(string, string?, bool)"/>
    public T? CreateAssetSync<T>(string path, string? bundleId = null, bool shouldCache = true) where T : class
    {
        if (Load<SceneObject>(path, bundleId) is not { } template)
        {
            return null;
        }

        // Checks the template first, so that no object is created if the layout has the wrong type.
        return As<T>(template, path) is null
            ? throw new InvalidCastException($"The asset at {path} is not a {typeof(T).Name}")
            : As<T>(template.Clone(null, App.Scene), path);
    }

    /// <inheritdoc cref="CreateAsset{T}(string, string?, bool)"/>
    public SceneObject? CreateAssetSync(string path, string? bundleId = null, bool shouldCache = true) => CreateAssetSync<SceneObject>(path, bundleId, shouldCache);

    public SceneObject? CreateAssetSync(AssetRef asset, bool shouldCache = true) => CreateAssetSync(asset.Path, asset.BundleId, shouldCache);

    /// <summary>
    /// Creates a part of a screen or dialog whose layout is chosen by content. Returns null if this version has no such layout; the rest is still
    /// shown.
    /// </summary>
    public T? CreatePart<T>(string path, SceneObject parent) where T : Component
    {
        var made = CreateAssetSync<T>(path);
        made?.SceneObject.SetParent(parent);
        return made;
    }

    private static T? Load<T>(string path, string? bundleId) where T : class
    {
        if (!string.IsNullOrEmpty(bundleId))
        {
            _log.Error($"Bundled assets not supported yet for path {path} bundle{bundleId}");
            return null;
        }

        if (Layout(path) is { } template)
        {
            return As<T>(template, path);
        }

        object? picture = typeof(T).IsAssignableFrom(typeof(Sprite)) ? App.Sprites.Find(path) : null;
        if (picture is null)
        {
            _log.Error($"Failed to load asset at path {path}");
        }

        return (T?)picture;
    }

    /// <summary>
    /// Finds a layout below the UI folder, whether or not the path begins with it. Other layouts are found by file name: dialogs in the folder of
    /// their feature, and layouts that the content of other versions names by another path.
    /// </summary>
    private static SceneObject? Layout(string path)
    {
        string inside = path.StartsWith(Root, StringComparison.Ordinal) ? path : Root + path;
        return App.Layouts.Exists(inside) ? App.Layouts.Template(inside)
            : path.StartsWith(Root, StringComparison.Ordinal) && App.Layouts.FindByName(path[(path.LastIndexOf('/') + 1)..]) is { } elsewhere ? App.Layouts.Template(elsewhere)
            : null;
    }

    private static T? As<T>(SceneObject node, string path) where T : class
    {
        object? found = node as T ?? node.GetComponent<T>();
        if (found is null)
        {
            _log.Error($"Failed cast asset at path {path} - asset was {node.GetType().Name} and cannot be cast to {typeof(T).FullName}");
        }

        return (T?)found;
    }
}
