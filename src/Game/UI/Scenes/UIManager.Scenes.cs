using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Manages the game scenes. One is shown at a time, and replaced behind a <see cref="SceneTransition"/>.</summary>
public sealed partial class UIManager
{
    public const string MainScene = "MainScene";

    private const float CrossFadeSeconds = 1;

    private SemaphoreSlim _sceneLoads = new(1, 1);

    /// <summary>Called when the screen is fully covered, before the scene is replaced.</summary>
    public Action? OnCrossFadeHalfComplete { get; set; }

    public BaseScene? ActiveScene { get; private set; }

    /// <summary>The current scene's visible screen, or null.</summary>
    public ScreenView? ActiveScreen => ActiveScene?.GetActiveScreenView();

    /// <summary>Replaces the current game scene. Simultaneous calls run one after the other.</summary>
    public async Task<BaseScene> LoadScene(string sceneName, BaseSceneArguments? args, bool doFade)
    {
        var turn = _sceneLoads;
        // The player is already leaving, so a second tap or the back key mustn't load another scene.
        ActiveScene?.ToggleInput(false);
        await turn.WaitAsync();
        SceneTransition? transition = null;
        try
        {
            ThrowIfEnded();
            var oldScene = ActiveScene;
            if (oldScene.Exists())
            {
                transition = doFade ? await SceneTransition.CrossFade(CrossFadeSeconds, SKColors.Black) : null;
                OnCrossFadeHalfComplete?.Invoke();
                ThrowIfEnded();
            }

            string path = $"SceneElements/{sceneName}/{sceneName}";
            var scene = await ServiceLocator.AssetManager.CreateAsset<BaseScene>(path) ?? throw new FileNotFoundException($"There is no scene '{path}'.");
            scene.SceneObject.SetParent(SceneCanvas);
            ActiveScene = scene;
            if (oldScene.Exists())
            {
                await Task.WhenAll(scene.Setup(args), oldScene.CleanUp());
                oldScene.Live()?.SceneObject.Destroy();
            }
            else
            {
                await scene.Setup(args);
            }

            await Task.WhenAll(scene.OnDisplayed(), transition?.FadeIn() ?? Task.CompletedTask);
            return scene;
        }
        catch
        {
            // If the scene couldn't be replaced, the cover must not stay on the screen.
            transition.Live()?.Remove();
            ActiveScene?.ToggleInput(true);
            throw;
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>Allows new scene loads, even if an earlier one is stuck.</summary>
    public void CancelSceneLoads() => _sceneLoads = new SemaphoreSlim(1, 1);

    /// <summary>Returns true if the active scene has this name.</summary>
    public bool IsSceneActive(string sceneName) => ActiveScene.Exists() && ActiveScene.SceneObject.Name.StartsWith(sceneName, StringComparison.Ordinal);
}
