namespace Studio.Game;

/// <summary>A question that costs something.</summary>
public sealed class ConfirmSpendDialogParameters : BaseDialogParams<ConfirmSpendResult>
{
    public string Header { get; init; } = "";

    public string Body { get; init; } = "";

    public string CancelText { get; init; } = "";
}
