using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A dialog: filled by <see cref="Show"/>, closed once by <see cref="Close"/>, whoever calls it. Its frame moves it in and out.
/// What it waits for ends with it.
/// </summary>
public abstract class BaseDialog : Component
{
    private static readonly Logger _log = Logger.For<BaseDialog>();

    private readonly CancellationTokenSource _closing = new();

    /// <summary>What the dialog was opened with; null where it stands as a part of a screen, which never closes it.</summary>
    public BaseDialogParams BaseParameters { get; private set; } = null!;

    /// <summary>The title that every frame has.</summary>
    public Label HeaderText => field ??= SceneObject.Find(nameof(HeaderText))?.GetComponent<Label>() ?? throw new InvalidOperationException($"{Path} stands in no frame.");

    /// <summary>True from the moment the dialog closes; it is then still seen for a moment, but hears nothing.</summary>
    public bool IsClosed => _closing.IsCancellationRequested;

    /// <summary>Cancelled when the dialog closes, for services that take it.</summary>
    protected CancellationToken Closing => _closing.Token;

    /// <summary>Called by the UI manager when the dialog stands on its layer.</summary>
    public void PrepareShow(BaseDialogParams parameters)
    {
        BaseParameters = parameters;
        if (GetComponent<DialogMotion>() is { } motion)
        {
            // The UI manager knows who gets the back key.
            motion.ClosesByKey = false;
        }

        parameters.OnShown?.Invoke();
        Show();
    }

    /// <summary>False where the back key doesn't end something but goes on with it, as with an advert.</summary>
    public virtual bool CanBeLeft => true;

    /// <summary>What the back key and a tap beside the dialog do.</summary>
    public virtual void OnEscapePressed() => Close();

    /// <summary>Closes the dialog: tells everybody, gives the answer, and moves it out. Only the first call counts.</summary>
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

    /// <summary>Runs first when the dialog closes, while it is still the topmost one.</summary>
    protected virtual void BeforeClose() { }

    /// <summary>Runs last, when the answer is given.</summary>
    protected virtual void AfterClose() { }

    /// <summary>Waits for a task as long as the dialog is open; when it closes, the method that waits goes no further.</summary>
    protected Task<T> WhileOpen<T>(Task<T> task) => task.WaitAsync(Closing);

    /// <inheritdoc cref="WhileOpen{T}"/>
    protected Task WhileOpen(Task task) => task.WaitAsync(Closing);

    /// <summary>Lets so many seconds pass; when the dialog closes, the method that waits goes no further.</summary>
    protected Task Wait(double seconds) => WhileOpen(GameApp.Current.Waits.Seconds(seconds));

    /// <summary>A scene that ends takes its dialogs with it: nobody has answered, so whoever asked goes no further.</summary>
    protected override void OnDestroy()
    {
        if (!IsClosed)
        {
            _closing.Cancel();
            BaseParameters?.Cancel();
        }
    }

    /// <summary>Tells a listener of the dialog's end. If that fails, the dialog goes all the same: it would take all touches.</summary>
    private void Tell(Action? listener)
    {
        try
        {
            listener?.Invoke();
        }
        catch (Exception e)
        {
            _log.Error($"{GetType().Name} closed, but: {e}");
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
