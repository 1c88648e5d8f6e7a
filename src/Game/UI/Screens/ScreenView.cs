using Studio.Engine;

namespace Studio.Game;

/// <summary>A screen of a game scene: it comes in, is shown, and goes, and knows the screen that the back key leads to.</summary>
public abstract partial class ScreenView : Component
{
    /// <summary>Ends when the player leaves the screen, and begins anew with each showing.</summary>
    private CancellationTokenSource _visit = new();

    /// <summary>The game scene that owns the screen.</summary>
    public BaseScene Scene { get; private set; } = null!;

    /// <summary>The screen's name within its scene.</summary>
    public string Id { get; private set; } = "";

    /// <summary>Where the back key leads; null for a screen that came from nowhere.</summary>
    public ScreenView? FromView { get; private set; }

    public ScreenState State { get; private set; } = ScreenState.Hidden;

    public bool IsActive => SceneObject.ActiveSelf;

    /// <summary>
    /// What is told by itself may open now: the player looks at this screen, nothing else speaks to them, not even a lesson, and no match is
    /// being opened. Each wait may change that.
    /// </summary>
    public bool CanSpeak =>
        !IsDestroyed && State == ScreenState.Shown && !ServiceLocator.UI.IsDialogOpen && LoadingScreen.Instance is null && !ServiceLocator.UXScripts.IsScriptActive;

    /// <summary>Nothing is being told here: what slides in above the screen comes now, and makes way for whatever comes then.</summary>
    public virtual bool IsCalm => CanSpeak;

    public virtual void Init(BaseScene scene, string id)
    {
        Scene = scene;
        Id = id;
        SceneObject.GetOrAddComponent<DrawnHeight>();
        State = ScreenState.Hidden;
    }

    public virtual void CleanUp() => Unsubscribe();

    /// <summary>Begins to listen. It may be called again at any time: what was subscribed before goes first.</summary>
    public virtual void Subscribe() => Unsubscribe();

    public virtual void Unsubscribe() { }

    /// <summary>Fills the screen before it comes into view.</summary>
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

    /// <summary>True when the screen has used the back key itself.</summary>
    public virtual bool OnEscapePressed()
    {
        Back();
        return true;
    }

    /// <summary>Shows another screen of the scene unless one is just coming.</summary>
    public void ShowScreen(string id, object? args = null, bool immediate = false, bool back = false, TransitionType transitionType = TransitionType.Swipe)
    {
        if (Scene.InputEnabled)
        {
            Scene.BeginShowScreenAsync(id, args, immediate, back, transitionType).WrapErrors();
        }
    }

    /// <summary>Brings the screen in. The scene calls it, together with <see cref="Hide"/> of the screen that goes.</summary>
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

    /// <summary>The player looks at something new, for which an advert may make room or take it.</summary>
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

    /// <summary>Waits for a task; true when the screen has gone or come anew meanwhile, so that the caller stops.</summary>
    public async Task<bool> RunTask(Task task)
    {
        var visit = _visit;
        await task;
        return _visit != visit || State is ScreenState.Hidding or ScreenState.Hidden;
    }

    /// <summary>Waits for a task as long as the player is here; the method that waits goes no further when they have left.</summary>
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

    /// <summary>The screen needs the room of the banner until the player leaves.</summary>
    protected internal void SuppressBanner() => MainAdBanner.SuppressUntil(_visit.Token);

    /// <summary>Lets so many seconds pass; when the player leaves, the method that waits goes no further.</summary>
    protected Task Wait(double seconds) => WhileHere(GameApp.Current.Waits.Seconds(seconds));

    protected override void OnDestroy()
    {
        // Whoever waits hears of it at once, while the parts of the screen are gone already.
        State = ScreenState.Hidden;
        _visit.Cancel();
        CleanUp();
    }
}
