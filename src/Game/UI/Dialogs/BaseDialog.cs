using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Base class of all dialogs. <see cref="Show"/> fills the dialog, and <see cref="Close"/> closes it. The frame animates it in and out. Closing
/// cancels everything that the dialog is waiting for.
/// </summary>
public abstract class BaseDialog : Component
{
    private static readonly Logger _log = Logger.For<BaseDialog>();

    private readonly CancellationTokenSource _closing = new();

    /// <summary>The parameters that the dialog was opened with. Null if it is embedded in a screen; <see cref="Close"/> then does nothing.</summary>
    public BaseDialogParams BaseParameters { get; private set; } = null!;

    /// <summary>The title label that every frame has.</summary>
    public Label HeaderText => field ??= SceneObject.Find(nameof(HeaderText))?.GetComponent<Label>() ?? throw new InvalidOperationException($"{Path} has no HeaderText: its layout needs a dialog frame.");

    /// <summary>True as soon as the dialog starts to close. It stays visible until its closing animation is over.</summary>
    public bool IsClosed => _closing.IsCancellationRequested;

    /// <summary>Cancelled when the dialog closes. Pass it to services that accept a token.</summary>
    protected CancellationToken Closing => _closing.Token;

    /// <summary>Called by the UI manager after it has placed the dialog on its layer.</summary>
    public void PrepareShow(BaseDialogParams parameters)
    {
        BaseParameters = parameters;
        if (GetComponent<DialogMotion>() is { } motion)
        {
            // The UI manager decides who handles the back key.
            motion.ClosesByKey = false;
        }

        parameters.OnShown?.Invoke();
        Show();
    }

    /// <summary>False if the back key continues an action instead of cancelling it, as with an advert.</summary>
    public virtual bool CanBeLeft => true;

    /// <summary>Handles the back key and taps beside the dialog.</summary>
    public virtual void OnEscapePressed() => Close();

    /// <summary>Closes the dialog: notifies listeners, completes the result, and plays the closing animation. Further calls do nothing.</summary>
    public void Close()
    {
        if (IsClosed || BaseParameters is null)
        {
            return;
        }

        _closing.Cancel();
        Tell(BeforeClose);
        Tell(BaseParameters.OnClosed);
        ServiceLocator.UI.OnDialogClosed(this);
        Leave().WrapErrors();
        Tell(BaseParameters.End);
        Tell(AfterClose);
    }

    /// <summary>Fills the dialog from its parameters.</summary>
    protected virtual void Show() { }

    /// <summary>Called first when the dialog closes, while it is still the topmost one.</summary>
    protected virtual void BeforeClose() { }

    /// <summary>Called last when the dialog closes, after the result has been set.</summary>
    protected virtual void AfterClose() { }

    /// <summary>Awaits a task while the dialog is open. Throws an <see cref="OperationCanceledException"/> if the dialog closes first.</summary>
    protected Task<T> WhileOpen<T>(Task<T> task) => task.WaitAsync(Closing);

    /// <inheritdoc cref="WhileOpen{T}"/>
    protected Task WhileOpen(Task task) => task.WaitAsync(Closing);

    /// <summary>Waits for a number of seconds. Throws an <see cref="OperationCanceledException"/> if the dialog closes first.</summary>
    protected Task Wait(double seconds) => WhileOpen(GameApp.Current.Waits.Seconds(seconds));

    /// <summary>If the scene is destroyed while the dialog is open, there is no answer, so the caller's task is cancelled.</summary>
    protected override void OnDestroy()
    {
        if (!IsClosed)
        {
            _closing.Cancel();
            BaseParameters?.Cancel();
        }
    }

    /// <summary>Invokes a callback while closing. Errors are only logged: a dialog that stayed open would block all touches.</summary>
    private void Tell(Action? listener)
    {
        try
        {
            listener?.Invoke();
        }
        catch (Exception e)
        {
            _log.Error($"A callback failed when {GetType().Name} was closed: {e}");
        }
    }

    private async Task Leave()
    {
        if (GetComponent<DialogMotion>() is { } motion)
        {
            await motion.PlayClose();
        }

        if (!IsDestroyed)
        {
            SceneObject.Destroy();
            ServiceLocator.UI.KeepPicturesBelowDialogs();
        }
    }
}
