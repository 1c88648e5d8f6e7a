namespace Studio.Game;

/// <summary>Parameters of <see cref="ConfirmDialog"/>.</summary>
public sealed class ConfirmDialogParameters : BaseDialogParams<bool>
{
    public string Header { get; init; } = "";

    public string Body { get; init; } = "";

    /// <summary>Defaults to "OK".</summary>
    public string ConfirmText { get; init; } = "";

    /// <summary>Defaults to "Cancel".</summary>
    public string CancelText { get; init; } = "";

    public ConfirmDisposition Disposition { get; init; }

    /// <summary>Called once with the answer, however the dialog closes.</summary>
    public Action<bool>? Callback { get; init; }

    protected override void OnEnded()
    {
        Callback?.Invoke(Result);
        base.OnEnded();
    }
}
