using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A short presentation over the table, such as the opening of a match or its end. It lives as long as the screen; each showing
/// tells its end by a callback, a promise, or both.
/// </summary>
public abstract class SequenceBehaviour : Component
{
    private Action<object?>? _onFinished;
    private TaskCompletionSource<bool>? _onFinishPromise;

    public bool IsShowing { get; private set; }

    /// <summary>Called once, with the screen.</summary>
    public virtual void Init() { }

    public virtual void Show(Action? finished) => Show(_ => finished?.Invoke());

    /// <param name="finished">Called by <see cref="Hide(object?)"/> with what that was given.</param>
    public virtual void Show(Action<object?> finished)
    {
        _onFinished = finished;
        ResetUI();
        IsShowing = true;
    }

    /// <summary>Makes the promise that the showing ends with. Who shows something waits for it by <see cref="WaitForPromise"/>.</summary>
    public virtual Task ShowAsync()
    {
        _onFinishPromise = new TaskCompletionSource<bool>();
        return Task.CompletedTask;
    }

    public virtual Task WaitForPromise() => _onFinishPromise?.Task ?? Task.CompletedTask;

    public virtual void Hide() => Hide(null);

    public virtual void Hide(object? data)
    {
        IsShowing = false;
        _onFinished?.Invoke(data);
        _onFinishPromise?.TrySetResult(true);
    }

    /// <summary>Puts everything back to how it is before a showing.</summary>
    public virtual void ResetUI() { }

    /// <summary>Breaks a showing off, without telling anyone.</summary>
    public virtual void CleanUp()
    {
        _onFinished = null;
        _onFinishPromise = null;
        IsShowing = false;
        this.Live()?.StopRoutines();
    }

    /// <summary>Whether the back key leads away while this shows.</summary>
    public virtual bool OnEscapeClicked() => false;

    /// <param name="group">What fades; it takes no touches meanwhile.</param>
    /// <param name="duration">In seconds.</param>
    /// <param name="setActive">Switches the object on before it fades in, and off after it has faded out.</param>
    public static async Task FadeAsync(CanvasGroup group, bool fadeIn, float duration, bool setActive)
    {
        if (setActive)
        {
            group.SceneObject.SetActive(true);
        }

        group.Alpha = fadeIn ? 0 : 1;
        SetTouchable(group, false);
        await group.FadeTo(fadeIn ? 1 : 0, duration).Ended;
        if (!group.Exists())
        {
            return;
        }

        SetTouchable(group, fadeIn);
        if (setActive && !fadeIn)
        {
            group.SceneObject.SetActive(false);
        }
    }

    public static void Fade(CanvasGroup group, bool fadeIn, float duration, bool setActive) =>
        FadeAsync(group, fadeIn, duration, setActive).WrapErrors();

    /// <summary>Shows something over the table for so many seconds. Ends when the table can be seen again.</summary>
    protected async Task ShowFor(CanvasGroup banner, double seconds)
    {
        const float FadeSeconds = 0.2f;
        Fade(banner, fadeIn: true, FadeSeconds, setActive: true);
        await App.Waits.Seconds(seconds);
        if (banner.Exists())
        {
            await FadeAsync(banner, fadeIn: false, FadeSeconds, setActive: true);
        }
    }

    protected static void SetVisibility(CanvasGroup group, bool isVisible)
    {
        group.KillTweens();
        group.Alpha = isVisible ? 1 : 0;
        SetTouchable(group, isVisible);
        group.SceneObject.SetActive(isVisible);
    }

    private static void SetTouchable(CanvasGroup group, bool value) => group.BlocksTouches = group.IsInteractable = value;
}
