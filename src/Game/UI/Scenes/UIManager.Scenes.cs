using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>One game scene is shown at a time; another one replaces it behind a curtain.</summary>
public sealed partial class UIManager
{
    public const string MainScene = "MainScene";

    private const float CrossFadeSeconds = 1;

    private SemaphoreSlim _sceneLoads = new(1, 1);

    /// <summary>Called when the curtain is closed, before the scene changes.</summary>
    public Action? OnCrossFadeHalfComplete { get; set; }

    public BaseScene? ActiveScene { get; private set; }

    /// <summary>The screen that the scene shows; null while there is none.</summary>
    public ScreenView? ActiveScreen => ActiveScene?.GetActiveScreenView();

    /// <summary>Shows another game scene; loads that come meanwhile wait for this one.</summary>
    public async Task<BaseScene> LoadScene(string sceneName, BaseSceneArguments? args, bool doFade)
    {
        var turn = _sceneLoads;
        // The player has chosen to leave: a second tap or back key must not load a scene again.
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
            // No curtain stays closed over a scene that could not be changed.
            transition.Live()?.Remove();
            ActiveScene?.ToggleInput(true);
            throw;
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>Lets the next load begin although one may be stuck.</summary>
    public void CancelSceneLoads() => _sceneLoads = new SemaphoreSlim(1, 1);

    /// <summary>Whether the active scene is the one of that name.</summary>
    public bool IsSceneActive(string sceneName) => ActiveScene.Exists() && ActiveScene.SceneObject.Name.StartsWith(sceneName, StringComparison.Ordinal);
}
