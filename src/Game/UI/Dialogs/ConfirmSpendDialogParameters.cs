/*
 * Holds the question's texts; the price and the player's answer travel in the inherited Result.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="ConfirmSpendDialog"/>.</summary>
public sealed class ConfirmSpendDialogParameters : BaseDialogParams<ConfirmSpendResult>
{
    public string Header { get; init; } = "";

    public string Body { get; init; } = "";

    public string CancelText { get; init; } = "";
}
