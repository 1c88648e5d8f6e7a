namespace Studio.Game;

/// <summary>A question, and who hears the answer.</summary>
public sealed class ConfirmDialogParameters : BaseDialogParams<bool>
{
    public string Header { get; init; } = "";

    public string Body { get; init; } = "";

    /// <summary>"OK" when nothing is said.</summary>
    public string ConfirmText { get; init; } = "";

    /// <summary>"Cancel" when nothing is said.</summary>
    public string CancelText { get; init; } = "";

    public ConfirmDisposition Disposition { get; init; }

    /// <summary>Gets the answer once, however the dialog closes.</summary>
    public Action<bool>? Callback { get; init; }

    protected override void OnEnded()
    {
        Callback?.Invoke(Result);
        base.OnEnded();
    }
}
