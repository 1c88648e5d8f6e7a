using Studio.Engine;

namespace Studio.Game;

/// <summary>Base class of the screens in a game scene. Each remembers the screen that the back key leads to.</summary>
public abstract partial class ScreenView : Component
{
    /// <summary>Cancelled when the player leaves the screen, and renewed each time it is shown.</summary>
    private CancellationTokenSource _visit = new();

    /// <summary>The game scene that owns the screen.</summary>
    public BaseScene Scene { get; private set; } = null!;

    /// <summary>The screen's name within its scene.</summary>
    public string Id { get; private set; } = "";

    /// <summary>The screen that the back key leads to, or null.</summary>
    public ScreenView? FromView { get; private set; }

    public ScreenState State { get; private set; } = ScreenState.Hidden;

    public bool IsActive => SceneObject.ActiveSelf;

    /// <summary>
    /// True if prompts may open without being asked for: the screen is fully shown, and no dialog, loading screen or tutorial is active. Check it
    /// again after each await.
    /// </summary>
    public bool CanSpeak =>
        !IsDestroyed && State == ScreenState.Shown && !ServiceLocator.UI.IsDialogOpen && LoadingScreen.Instance is null && !ServiceLocator.UXScripts.IsScriptActive;

    /// <summary>True if notifications may slide in above the screen.</summary>
    public virtual bool IsCalm => CanSpeak;

    public virtual void Init(BaseScene scene, string id)
    {
        Scene = scene;
        Id = id;
        SceneObject.GetOrAddComponent<DrawnHeight>();
        State = ScreenState.Hidden;
    }

    public virtual void CleanUp() => Unsubscribe();

    /// <summary>Subscribes to events. Can be called repeatedly, because it first removes earlier subscriptions.</summary>
    public virtual void Subscribe() => Unsubscribe();

    public virtual void Unsubscribe() { }

    /// <summary>Fills the screen before it is shown.</summary>
    public virtual Task Setup(object? args)
    {
        Subscribe();
        return Task.CompletedTask;
    }

    public virtual void OnShowing(bool back)
    {
        _visit.Cancel();
        _visit = new();
        State = ScreenState.Showing;
        Subscribe();
    }

    public virtual void OnShown(bool back)
    {
        ScreenShownViewEvent.Raise(Id);
        State = ScreenState.Shown;
    }

    public virtual void OnHidding(bool back)
    {
        CleanUp();
        State = ScreenState.Hidding;
        _visit.Cancel();
    }

    public virtual void OnHidden(bool back) => State = ScreenState.Hidden;

    public virtual void Back() => Back(TransitionType.Swipe);

    public virtual void Back(TransitionType transitionType)
    {
        if (Scene.InputEnabled)
        {
            BackAsync(immediate: false, transitionType).WrapErrors();
        }
    }

    /// <summary>Handles the back key. Returns false if the scene should handle it instead.</summary>
    public virtual bool OnEscapePressed()
    {
        Back();
        return true;
    }

    /// <summary>Shows another screen of the scene. Ignored during a screen transition.</summary>
    public void ShowScreen(string id, object? args = null, bool immediate = false, bool back = false, TransitionType transitionType = TransitionType.Swipe)
    {
        if (Scene.InputEnabled)
        {
            Scene.BeginShowScreenAsync(id, args, immediate, back, transitionType).WrapErrors();
        }
    }

    /// <summary>Shows the screen. Called by the scene, together with <see cref="Hide"/> of the previous screen.</summary>
    public async Task Show(ScreenView? fromView, bool back, bool immediate, TransitionType transitionType, string overrideBackScreenId)
    {
        if (!back)
        {
            FromView = fromView;
        }

        if (overrideBackScreenId.Length > 0)
        {
            FromView = await Scene.GetScreenView(overrideBackScreenId);
        }

        SceneObject.SetActive(true);
        Appear(back);
        Scene.ToggleInput(false);
        await Transition(true, back, immediate, transitionType);
        Scene.ToggleInput(true);
        if (IsDestroyed)
        {
            return;
        }

        OnShown(back);
    }

    /// <summary>Called when the screen appears. The banner advert can be shown or hidden at this moment.</summary>
    internal void Appear(bool back)
    {
        OnShowing(back);
        MainAdBanner.Instance?.Settle();
    }

    public async Task Hide(bool back, bool immediate, TransitionType transitionType)
    {
        OnHidding(back);
        Scene.ToggleInput(false);
        await Transition(false, back, immediate, transitionType);
        Scene.ToggleInput(true);
        if (IsDestroyed)
        {
            return;
        }

        SceneObject.SetActive(false);
        OnHidden(back);
    }

    public async Task BackAsync(bool immediate, TransitionType transitionType)
    {
        Scene.ToggleInput(false);
        Scene.NoteWish(FromView.Live()?.Id ?? "");
        if (FromView.Live() is { } from)
        {
            await Scene.TakeTurn(() => Task.WhenAll(Hide(back: true, immediate: false, transitionType), from.Show(null, back: true, immediate, transitionType, "")));
        }
        else
        {
            await Task.WhenAll(Hide(back: true, immediate: false, transitionType), Scene.HandleBackToNullScene());
        }

        Scene.ToggleInput(true);
    }

    /// <summary>Awaits a task. Returns true if the player has left the screen in the meantime, in which case the caller should stop.</summary>
    public async Task<bool> RunTask(Task task)
    {
        var visit = _visit;
        await task;
        return _visit != visit || State is ScreenState.Hidding or ScreenState.Hidden;
    }

    /// <summary>Awaits a task while the player is on the screen. Throws an <see cref="OperationCanceledException"/> if they leave first.</summary>
    protected async Task<T> WhileHere<T>(Task<T> task)
    {
        await WhileHere((Task)task);
        return await task;
    }

    /// <inheritdoc cref="WhileHere{T}"/>
    protected internal async Task WhileHere(Task task)
    {
        var visit = _visit.Token;
        await task.WaitAsync(visit);
        visit.ThrowIfCancellationRequested();
    }

    /// <summary>Hides the banner advert until the player leaves, because the screen needs the space.</summary>
    protected internal void SuppressBanner() => MainAdBanner.SuppressUntil(_visit.Token);

    /// <summary>Waits for a number of seconds. Throws an <see cref="OperationCanceledException"/> if the player leaves first.</summary>
    protected Task Wait(double seconds) => WhileHere(GameApp.Current.Waits.Seconds(seconds));

    protected override void OnDestroy()
    {
        // Cancelling resumes waiting methods immediately, when parts of the screen have already been destroyed. They must see the right state.
        State = ScreenState.Hidden;
        _visit.Cancel();
        CleanUp();
    }
}
