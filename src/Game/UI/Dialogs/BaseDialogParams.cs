namespace Studio.Game;

/// <summary>Parameters of a dialog: its layout, its layer and its data.</summary>
public class BaseDialogParams
{
    private bool _hasEnded;

    /// <summary>Derives the layout's name from the class name, such as "UI/Dialogs/AlertDialog" for AlertDialogParams.</summary>
    public BaseDialogParams()
    {
        string name = GetType().Name;
        int end = name.LastIndexOf("Param", StringComparison.Ordinal);
        AssetName = "UI/Dialogs/" + (end > 0 ? name[..end] : name);
    }

    /// <summary>The name of the dialog's layout.</summary>
    public string AssetName { get; set; }

    /// <summary>The requested layer. Once the dialog is shown, its actual layer.</summary>
    public int DialogLayer { get; set; } = UIManager.TOP_LAYER;

    /// <summary>Called when the dialog has been created, before it is filled.</summary>
    public Action? OnShown { get; set; }

    /// <summary>Called when the dialog starts to close.</summary>
    public Action? OnClosed { get; set; }

    /// <summary>The rewards that the dialog shows. Those that it doesn't send to the purses are added there when it closes.</summary>
    public RewardFlight Flight { get; init; } = new([]);

    /// <summary>Shows the dialog above all others.</summary>
    public bool IsSystemDialog { get; set; }

    /// <summary>True if a tap mustn't speed up animations while the dialog is open, as with a paid advert.</summary>
    public bool KeepsPace { get; init; }

    public bool PlayOpenSound { get; set; } = true;

    public bool PlayCloseSound { get; set; } = true;

    /// <summary>Reports that the dialog has closed. Further calls do nothing.</summary>
    public void End()
    {
        if (!_hasEnded)
        {
            _hasEnded = true;
            Flight.End();
            OnEnded();
        }
    }

    /// <summary>Cancels the caller's task, because the game has been closed or restarted before the player answered.</summary>
    public void Cancel()
    {
        if (!_hasEnded)
        {
            _hasEnded = true;
            Flight.End();
            OnCancelled();
        }
    }

    /// <summary>Called once, however the dialog closed: by a button, by the back key, or because it couldn't be shown.</summary>
    protected virtual void OnEnded() { }

    /// <summary>Called instead of <see cref="OnEnded"/> if a restart removes the dialog.</summary>
    protected virtual void OnCancelled() { }
}
