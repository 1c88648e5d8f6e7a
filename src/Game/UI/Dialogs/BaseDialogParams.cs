namespace Studio.Game;

/// <summary>The request for a dialog: which one, where, and what it needs to know.</summary>
public class BaseDialogParams
{
    private bool _hasEnded;

    /// <summary>Names the layout after the class, as in "UI/Dialogs/AlertDialog" for AlertDialogParams.</summary>
    public BaseDialogParams()
    {
        string name = GetType().Name;
        int end = name.LastIndexOf("Param", StringComparison.Ordinal);
        AssetName = "UI/Dialogs/" + (end > 0 ? name[..end] : name);
    }

    /// <summary>The dialog's layout.</summary>
    public string AssetName { get; set; }

    /// <summary>The layer that is asked for, then the one that the dialog stands on.</summary>
    public int DialogLayer { get; set; } = UIManager.TOP_LAYER;

    /// <summary>Called when the dialog is there, before it shows anything.</summary>
    public Action? OnShown { get; set; }

    /// <summary>Called first when the dialog closes.</summary>
    public Action? OnClosed { get; set; }

    /// <summary>The rewards that the dialog shows, if some: what it doesn't send to the purses is counted there when it ends.</summary>
    public RewardFlight Flight { get; init; } = new([]);

    /// <summary>Shows the dialog above all others.</summary>
    public bool IsSystemDialog { get; set; }

    /// <summary>Nothing goes faster while the dialog is there, as with an advert that somebody pays for.</summary>
    public bool KeepsPace { get; init; }

    public bool PlayOpenSound { get; set; } = true;

    public bool PlayCloseSound { get; set; } = true;

    /// <summary>Tells whoever asked that the dialog is over. Only the first call counts.</summary>
    public void End()
    {
        if (!_hasEnded)
        {
            _hasEnded = true;
            Flight.End();
            OnEnded();
        }
    }

    /// <summary>The game has ended or starts anew, and nobody has answered: whoever asked goes no further.</summary>
    public void Cancel()
    {
        if (!_hasEnded)
        {
            _hasEnded = true;
            Flight.End();
            OnCancelled();
        }
    }

    /// <summary>Runs once, however the dialog ended: by a button, the back key, or because it could not be shown.</summary>
    protected virtual void OnEnded() { }

    /// <summary>Runs in place of <see cref="OnEnded"/> when a restart takes the dialog away.</summary>
    protected virtual void OnCancelled() { }
}
