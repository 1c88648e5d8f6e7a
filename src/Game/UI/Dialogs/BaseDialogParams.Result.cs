namespace Studio.Game;

/// <summary>Parameters of a dialog that returns a result.</summary>
public class BaseDialogParams<TResult> : BaseDialogParams
{
    /// <summary>The current result. Its initial value is returned if the dialog is closed without an answer.</summary>
    public TResult Result { get; set; } = default!;

    /// <summary>Completes with the result when the dialog closes, or is cancelled if a restart removes the dialog.</summary>
    public TaskCompletionSource<TResult> Promise { get; init; } = new();

    /// <summary>Shows the dialog and returns its result.</summary>
    public Task<TResult> Open()
    {
        if (ServiceLocator.UI is { HasScreen: true } ui)
        {
            ui.ShowDialog(this);
        }
        else
        {
            // Without a screen, nobody can answer, so the default result is returned.
            End();
        }

        return Promise.Task;
    }

    protected override void OnEnded() => Promise.TrySetResult(Result);

    protected override void OnCancelled() => Promise.TrySetCanceled();
}
