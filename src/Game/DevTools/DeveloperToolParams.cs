namespace Studio.Game;

/// <summary>
/// Base class for the parameters of developer dialogs. They are shown on top of everything, so that they can be opened even if the game is stuck.
/// </summary>
public abstract class DeveloperToolParams : BaseDialogParams
{
    protected DeveloperToolParams() => IsSystemDialog = true;

    /// <summary>Completes when the dialog has closed.</summary>
    public TaskCompletionSource<bool> Promise { get; } = new();

    /// <summary>Shows the dialog, except in release builds.</summary>
    internal TParams Show<TParams>() where TParams : DeveloperToolParams
    {
        if (GameConstants.IsReleaseBuild)
        {
            End();
        }
        else
        {
            ServiceLocator.UI.ShowDialog(this);
        }

        return (TParams)this;
    }

    protected override void OnEnded() => Promise.TrySetResult(true);

    protected override void OnCancelled() => Promise.TrySetCanceled();
}
