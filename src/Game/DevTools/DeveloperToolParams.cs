namespace Studio.Game;

/// <summary>Asks for a developers' dialog. It stands above all else: it must be reached from wherever the game is stuck.</summary>
public abstract class DeveloperToolParams : BaseDialogParams
{
    protected DeveloperToolParams() => IsSystemDialog = true;

    /// <summary>Ends when the dialog has closed.</summary>
    public TaskCompletionSource<bool> Promise { get; } = new();

    /// <summary>Shows the dialog, but never to players.</summary>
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
