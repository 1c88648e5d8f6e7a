using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A short presentation above the table, such as the intro or the end of a match. The object exists as long as the screen. Each run reports its end
/// by a callback, a task, or both.
/// </summary>
public abstract class SequenceBehaviour : Component
{
    private Action<object?>? _onFinished;
    private TaskCompletionSource<bool>? _onFinishPromise;

    public bool IsShowing { get; private set; }

    /// <summary>Called once, when the screen is initialised.</summary>
    public virtual void Init() { }

    public virtual void Show(Action? finished) => Show(_ => finished?.Invoke());

    /// <param name="finished">Called with the argument of <see cref="Hide(object?)"/> when the sequence ends.</param>
    public virtual void Show(Action<object?> finished)
    {
        _onFinished = finished;
        ResetUI();
        IsShowing = true;
    }

    /// <summary>Creates the task that completes when the sequence ends. Callers await it with <see cref="WaitForPromise"/>.</summary>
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

    /// <summary>Resets everything to the state before the sequence.</summary>
    public virtual void ResetUI() { }

    /// <summary>Stops the sequence without notifying anyone.</summary>
    public virtual void CleanUp()
    {
        _onFinished = null;
        _onFinishPromise = null;
        IsShowing = false;
        this.Live()?.StopRoutines();
    }

    /// <summary>Returns true if the back key may leave the screen while this sequence is shown.</summary>
    public virtual bool OnEscapeClicked() => false;

    /// <param name="group">The group to fade. It ignores touches meanwhile.</param>
    /// <param name="duration">In seconds.</param>
    /// <param name="setActive">True to activate the object before fading in, and to deactivate it after fading out.</param>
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

    /// <summary>Shows a banner above the table for a given time. Completes when the banner has disappeared.</summary>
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
