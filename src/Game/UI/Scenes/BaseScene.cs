using Studio.Engine;

namespace Studio.Game;

/// <summary>A game scene. It owns a set of screens, creates each when it is first needed, and shows one at a time.</summary>
public abstract class BaseScene : Component
{
    private readonly Logger _log;
    private Task _change = Task.CompletedTask;

    /// <summary>The screen that was requested last, and the number of requests so far.</summary>
    private (string Screen, int Number) _wish = ("", 0);

    protected BaseScene() => _log = Logger.For(GetType());

    /// <summary>The scene's screens, as listed in its layout.</summary>
    public List<ScreenViewInfo> ScreenViews = [];

    /// <summary>Blocks all touches while it is active.</summary>
    public SceneObject ClickCatch = null!;

    public bool InputEnabled => !ClickCatch.ActiveSelf;

    public void ToggleInput(bool on) => ClickCatch.Live()?.SetActive(!on);

    /// <summary>Called when another scene replaces this one.</summary>
    public virtual Task<bool> CleanUp() => Task.FromResult(false);

    /// <summary>Prepares the scene before it is shown.</summary>
    public virtual Task<bool> Setup(BaseSceneArguments? arguments)
    {
        ToggleInput(true);
        ScreenViews.ForEach(info => InitScreenView(info).WrapErrors());
        return Task.FromResult(false);
    }

    public virtual void OnEscapePressed() => ServiceLocator.UI.BeginPromptQuit().WrapErrors();

    /// <summary>Called when the scene is shown.</summary>
    public virtual Task<bool> OnDisplayed() => Task.FromResult(false);

    /// <summary>Called when the player goes back from a screen that has no previous screen.</summary>
    public virtual Task HandleBackToNullScene() => Task.CompletedTask;

    public ScreenViewInfo? GetSubScreenViewInfo(string id) => ScreenViews.Find(info => info.Id == id);

    /// <summary>The visible screen, or null.</summary>
    public ScreenView? GetActiveScreenView() => ScreenViews.Select(info => info.ScreenView).FirstOrDefault(view => view.Exists() && view.IsActive);

    /// <summary>
    /// Returns a screen by its name, and creates it if necessary. Throws an <see cref="OperationCanceledException"/> if the scene has been destroyed.
    /// </summary>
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
        // Keeps the touch blocker above all screens.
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

    /// <summary>Shows a screen by its name. Ignored during a screen transition.</summary>
    public void ShowScreen(string id, object? args = null, bool immediate = false, bool back = false, string overrideBackScreenId = "")
    {
        if (InputEnabled)
        {
            BeginShowScreenAsync(id, args, immediate, back, TransitionType.Swipe, overrideBackScreenId).WrapErrors();
        }
    }

    /// <summary>Prepares a screen and shows it. Returns null if it doesn't exist, or if another screen has been requested in the meantime.</summary>
    public virtual async Task<ScreenView?> BeginShowScreenAsync(string id, object? args, bool immediate, bool back, TransitionType transitionType, string overrideBackScreenId = "")
    {
        // Requesting the current screen, as tutorials do, doesn't cancel an earlier request for another one.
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
            _log.Error($"The screen {id} failed to open: {e.Message}");
            await TakeBack(view, before);
            throw;
        }
    }

    /// <summary>Returns to the previous screen after a screen has failed. If there is none, calls <see cref="ShowInstead"/>.</summary>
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

    /// <summary>Called when the scene's first screen fails. By default, the game asks the player to restart it.</summary>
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

    /// <summary>Records a request for a screen, which cancels earlier requests that are still being prepared.</summary>
    internal int NoteWish(string id)
    {
        _wish = (id, _wish.Number + 1);
        return _wish.Number;
    }

    private void ThrowIfGone()
    {
        if (IsDestroyed)
        {
            throw new OperationCanceledException($"{GetType().Name} was closed.");
        }
    }

    /// <summary>Runs screen transitions one after the other, so that they never overlap.</summary>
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
