namespace Studio.Game;

/// <summary>The request for a dialog that gives an answer.</summary>
public class BaseDialogParams<TResult> : BaseDialogParams
{
    /// <summary>The answer so far; what it is at first is the answer of a dialog that was closed without one.</summary>
    public TResult Result { get; set; } = default!;

    /// <summary>Ends with the answer, however the dialog closes; as cancelled when a restart takes the dialog away.</summary>
    public TaskCompletionSource<TResult> Promise { get; init; } = new();

    /// <summary>Shows the dialog and gives its answer.</summary>
    public Task<TResult> Open()
    {
        if (ServiceLocator.UI is { HasScreen: true } ui)
        {
            ui.ShowDialog(this);
        }
        else
        {
            // Nobody waits for an answer in a game without a screen.
            End();
        }

        return Promise.Task;
    }

    protected override void OnEnded() => Promise.TrySetResult(Result);

    protected override void OnCancelled() => Promise.TrySetCanceled();
}
