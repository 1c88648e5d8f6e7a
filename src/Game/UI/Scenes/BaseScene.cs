using Studio.Engine;

namespace Studio.Game;

/// <summary>A game scene: it owns screens, makes them when they are first needed, and shows one at a time.</summary>
public abstract class BaseScene : Component
{
    private readonly Logger _log;
    private Task _change = Task.CompletedTask;

    /// <summary>Where the player wanted to go last, and how often he wanted to go anywhere.</summary>
    private (string Screen, int Number) _wish = ("", 0);

    protected BaseScene() => _log = Logger.For(GetType());

    /// <summary>The screens in their order; the layout lists them.</summary>
    public List<ScreenViewInfo> ScreenViews = [];

    /// <summary>Takes all touches while it is active.</summary>
    public SceneObject ClickCatch = null!;

    public bool InputEnabled => !ClickCatch.ActiveSelf;

    public void ToggleInput(bool on) => ClickCatch.Live()?.SetActive(!on);

    /// <summary>Runs when another scene takes this one's place.</summary>
    public virtual Task<bool> CleanUp() => Task.FromResult(false);

    /// <summary>Makes the scene ready, before it is seen.</summary>
    public virtual Task<bool> Setup(BaseSceneArguments? arguments)
    {
        ToggleInput(true);
        ScreenViews.ForEach(info => InitScreenView(info).WrapErrors());
        return Task.FromResult(false);
    }

    public virtual void OnEscapePressed() => ServiceLocator.UI.BeginPromptQuit().WrapErrors();

    /// <summary>Runs when the scene comes into view.</summary>
    public virtual Task<bool> OnDisplayed() => Task.FromResult(false);

    /// <summary>Runs when the player goes back from a screen that came from nowhere.</summary>
    public virtual Task HandleBackToNullScene() => Task.CompletedTask;

    public ScreenViewInfo? GetSubScreenViewInfo(string id) => ScreenViews.Find(info => info.Id == id);

    /// <summary>The screen that is shown, if any.</summary>
    public ScreenView? GetActiveScreenView() => ScreenViews.Select(info => info.ScreenView).FirstOrDefault(view => view.Exists() && view.IsActive);

    /// <summary>A screen by its name, made now if it was never needed before. Whoever still asks when the scene has gone goes no further.</summary>
    public async Task<ScreenView?> GetScreenView(string id)
    {
        ThrowIfGone();
        if (GetSubScreenViewInfo(id) is not { } info)
        {
            _log.Error($"{GetType().Name} no screen with id {id}");
            return null;
        }

        if (info.ScreenView.Exists())
        {
            return info.ScreenView;
        }

        if (info.AssetPath.Length == 0)
        {
            _log.Error($"{GetType().Name} missing Screen View or Asset Path");
            return null;
        }

        info.ScreenView = await ServiceLocator.AssetManager.CreateAsset<ScreenView>(info.AssetPath);
        if (info.ScreenView is not { } made)
        {
            _log.Error($"{GetType().Name} failed to load ScreenView at path {info.AssetPath}");
            return null;
        }

        made.SceneObject.SetParent(info.Container?.SceneObject ?? SceneObject);
        // Touches are caught above all screens.
        ClickCatch.MoveToFront();
        await InitScreenView(info);
        return made;
    }

    public async Task InitScreenView(ScreenViewInfo info)
    {
        if (info.ScreenView.Exists())
        {
            info.ScreenView.Init(this, info.Id);
            await info.ScreenView.Hide(back: false, immediate: true, TransitionType.Swipe);
        }
    }

    /// <summary>Shows a screen by its name unless another one is just coming.</summary>
    public void ShowScreen(string id, object? args = null, bool immediate = false, bool back = false, string overrideBackScreenId = "")
    {
        if (InputEnabled)
        {
            BeginShowScreenAsync(id, args, immediate, back, TransitionType.Swipe, overrideBackScreenId).WrapErrors();
        }
    }

    /// <summary>Makes a screen ready, and shows it. Null when there is none, or when the player has gone elsewhere before it was ready.</summary>
    public virtual async Task<ScreenView?> BeginShowScreenAsync(string id, object? args, bool immediate, bool back, TransitionType transitionType, string overrideBackScreenId = "")
    {
        // To stay where one is, as lessons want it, is no wish to go.
        int wish = GetActiveScreenView()?.Id == id ? _wish.Number : NoteWish(id);
        if (await GetScreenView(id) is not { } view)
        {
            return null;
        }

        var before = GetActiveScreenView();
        try
        {
            if (wish == _wish.Number)
            {
                await view.Setup(args);
            }

            if (wish != _wish.Number)
            {
                if (_wish.Screen != id && !view.IsActive)
                {
                    view.CleanUp();
                }

                return null;
            }

            return await ShowScreenAsync(view, immediate, back, overrideBackScreenId, transitionType);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _log.Error($"The screen {id} fails: {e.Message}");
            await TakeBack(view, before);
            throw;
        }
    }

    /// <summary>The screen before one that has failed stays, or comes back. Where there was none, <see cref="ShowInstead"/> decides.</summary>
    private async Task TakeBack(ScreenView failed, ScreenView? before)
    {
        if (IsDestroyed || failed.State == ScreenState.Shown || (GetActiveScreenView() is { } shown && shown != failed))
        {
            return;
        }

        ToggleInput(true);
        failed.Live()?.SceneObject.SetActive(false);
        if ((before == failed ? failed.FromView : before).Live() is { } last)
        {
            await TakeTurn(() => last.Show(null, back: true, immediate: true, TransitionType.Swipe, ""));
        }
        else
        {
            await ShowInstead(failed);
        }
    }

    /// <summary>The scene's first screen has failed: by default the game asks the player to start it anew.</summary>
    protected virtual Task ShowInstead(ScreenView failed)
    {
        ServiceLocator.SimulationManager.Panic($"The screen {failed.Id} can't be shown");
        return Task.CompletedTask;
    }

    public async Task<ScreenView> ShowScreenAsync(ScreenView screenView, bool immediate, bool back, string overrideBackScreenId, TransitionType transitionType)
    {
        await TakeTurn(async () =>
        {
            var current = GetActiveScreenView();
            if (current == screenView)
            {
                screenView.Appear(back);
                screenView.OnShown(back);
                return;
            }

            await Task.WhenAll(
                current?.Hide(back, immediate, transitionType) ?? Task.CompletedTask,
                screenView.Show(current, back, immediate, transitionType, overrideBackScreenId));
        });
        return screenView;
    }

    /// <summary>The player goes to a screen: others that are still being made ready come no more.</summary>
    internal int NoteWish(string id)
    {
        _wish = (id, _wish.Number + 1);
        return _wish.Number;
    }

    private void ThrowIfGone()
    {
        if (IsDestroyed)
        {
            throw new OperationCanceledException($"{GetType().Name} has gone.");
        }
    }

    /// <summary>Screens change one after the other, so that of two which come at once only the later one stays.</summary>
    internal async Task TakeTurn(Func<Task> change)
    {
        var before = _change;
        var turn = new TaskCompletionSource();
        _change = turn.Task;
        try
        {
            await before;
            ThrowIfGone();
            await change();
        }
        finally
        {
            turn.SetResult();
        }
    }
}
