/*
 * Runs the gallery's window and shows either the scene menu or one scene at a time. Menu choices,
 * keys and changed layouts all end in Show, which clears the old scene before it builds the next.
 * File events only set a flag, and OnTicked reads it in the app's loop, so scenes are not rebuilt
 * from the watcher's threads.
 */
using Studio.Engine;

namespace Studio.Gallery;

/// <summary>
/// A window for viewing scenes. It starts with the list of all scenes. Escape returns to it, Left and Right switch between scenes, and F5 or saving a
/// layout reloads the current one.
/// </summary>
internal sealed class GalleryWindow : IDisposable
{
    private const int Menu = -1;
    private readonly GalleryScene[] _scenes;
    private readonly string _language;
    private readonly SampleExtras _extras;
    private readonly EngineApp _app = new(new SdlHost(new WindowSettings("Gallery")));
    private readonly FileSystemWatcher _watcher;
    /// <summary>
    /// Volatile because the watcher's callbacks set it on other threads. Several events for one
    /// save lead to a single reload if they come before the next tick.
    /// </summary>
    private volatile bool _isChanged;
    private int _shown = Menu;
    private SampleGame? _game;

    private GalleryWindow(GalleryScene[] scenes, string language, SampleExtras extras)
    {
        (_scenes, _language, _extras) = (scenes, language, extras);
        _watcher = new FileSystemWatcher(_app.Assets.Root, "*.xml") { IncludeSubdirectories = true, EnableRaisingEvents = true };
        _watcher.Changed += (_, _) => _isChanged = true;
        _watcher.Created += (_, _) => _isChanged = true;
        _watcher.Renamed += (_, _) => _isChanged = true;
        _app.Ticked += OnTicked;
    }

    public static void Run(GalleryScene[] scenes, string language, SampleExtras extras)
    {
        using var window = new GalleryWindow(scenes, language, extras);
        window.Show(scenes.Length == 1 ? 0 : Menu);
        window._app.Run();
    }

    public void Dispose()
    {
        _watcher.Dispose();
        _game?.Dispose();
        _app.Dispose();
    }

    private void OnTicked()
    {
        var input = _app.Input;
        if (input.WasPressed(Key.Escape) && _shown != Menu)
        {
            Show(Menu);
        }
        else if (input.WasPressed(Key.Right) || input.WasPressed(Key.Left))
        {
            // Left adds one less than the number of scenes, which keeps the index from going
            // negative. With 5 scenes, Left from 0 gives 4 % 5 = 4, and Right from 4 gives 5 % 5 =
            // 0.
            Show((Math.Max(_shown, 0) + (input.WasPressed(Key.Right) ? 1 : _scenes.Length - 1)) % _scenes.Length);
        }
        else if (_isChanged || input.WasPressed(Key.F5))
        {
            Show(_shown);
        }
    }

    private void Show(int index)
    {
        _shown = index;
        // Cleared before the rebuild, so that a file saved during it causes another reload.
        _isChanged = false;
        // Loops over a copy, as destroying a root may change the collection.
        foreach (var root in _app.Scene.Roots.ToArray())
        {
            root.Destroy();
        }

        _game?.Dispose();
        _game = null;
        // Must come before the new scene is built, or it would use the old layouts.
        _app.ReloadLooks();
        if (index == Menu)
        {
            _app.Do(() => SceneMenu.Show(_app, _scenes, Show));
            return;
        }

        Console.WriteLine(_scenes[index].FullName);
        _game = SceneCatalog.Open(_app, _scenes[index], _language, extras: _extras);
    }
}
