using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Covers the screen while the game waits for something. <see cref="Display"/> and <see cref="Hide"/> control the game's single shared loading
/// screen; a view can also have one of its own.
/// </summary>
public class LoadingScreen : Component
{
    public const string AssetPath = "SceneElements/LoadingScreen";

    private const float FadeSeconds = 0.25f;

    public CanvasGroup? LoadingScreenCanvasGroup;
    public Label? LoadingScreenTitle;
    public Label? LoadingScreenBody;

    /// <summary>The game's shared loading screen, or null if it isn't shown.</summary>
    public static LoadingScreen? Instance
    {
        get => GameApp.Current.Services.Get<LoadingScreen>().Live();
        private set => GameApp.Current.Services.Set(value);
    }

    /// <summary>Shows the shared loading screen, or changes its texts if it is already shown. Completes with true once it is visible.</summary>
    public static async Task<bool> Display(string? title = null, string? body = null, string assetPath = AssetPath)
    {
        title = string.IsNullOrEmpty(title) ? Loc.alize("loading_title_generic") : title;
        body = string.IsNullOrEmpty(body) ? Loc.alize("loading_body_generic") : body;
        if (Instance is { } shown)
        {
            shown.SetTexts(title, body);
            return true;
        }

        var made = await ServiceLocator.UI.AddRawToSystemCanvas(assetPath);
        Instance = made?.GetComponent<LoadingScreen>();
        return Instance is { } screen && await screen.DisplayInstance(title, body);
    }

    /// <summary>Covers the screen while a task runs.</summary>
    /// <param name="title">Tells the player what they are waiting for.</param>
    /// <param name="body">A line below the title.</param>
    /// <param name="leadsOn">
    /// Returns true if a dialog follows, such as a celebration. The caller then continues while the screen is still fading out, so that the game
    /// isn't visible in between.
    /// </param>
    public static async Task<T> During<T>(string title, Func<Task<T>> work, string? body = null, Predicate<T>? leadsOn = null)
    {
        await Display(title, body);
        bool isFollowed = false;
        try
        {
            var result = await work();
            isFollowed = leadsOn?.Invoke(result) == true;
            return result;
        }
        finally
        {
            var hidden = Hide();
            if (isFollowed)
            {
                hidden.WrapErrors();
            }
            else
            {
                await hidden;
            }
        }
    }

    public static async Task<bool> Hide()
    {
        if (Instance is { } screen)
        {
            // Cleared first, so that a call to Display during the fade-out creates a new screen.
            Instance = null;
            await screen.HideInstance();
            screen.Live()?.SceneObject.Destroy();
        }

        return true;
    }

    public static void HideImmediate()
    {
        if (Instance is { } screen)
        {
            Instance = null;
            screen.SceneObject.Destroy();
        }
    }

    public Task<bool> DisplayInstance() => DisplayInstance("", "");

    public virtual async Task<bool> DisplayInstance(string title, string body)
    {
        SetTexts(title, body);
        if (LoadingScreenCanvasGroup is { } group)
        {
            group.Alpha = 0;
            group.SceneObject.SetActive(true);
            group.FadeTo(1, FadeSeconds);
        }

        await GameApp.Current.Waits.Milliseconds(500);
        return true;
    }

    public virtual async Task<bool> HideInstance()
    {
        if (LoadingScreenCanvasGroup is { } group)
        {
            await group.FadeTo(0, FadeSeconds).Ended;
            group.Live()?.SceneObject.SetActive(false);
        }

        return true;
    }

    public void HideInstanceImmediate() => LoadingScreenCanvasGroup?.SceneObject.SetActive(false);

    private void SetTexts(string title, string body)
    {
        if (LoadingScreenTitle is not null)
        {
            LoadingScreenTitle.Text = title;
        }

        if (LoadingScreenBody is not null)
        {
            LoadingScreenBody.Text = body;
        }
    }
}
