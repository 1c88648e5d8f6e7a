/*
 * Sets the result to true up front, as CollectionSummaryDialog sets none itself.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="CollectionSummaryDialog"/>.</summary>
public sealed class CollectionSummaryDialogParameters : BaseDialogParams<bool>
{
    public CollectionSummaryDialogParameters() => Result = true;
}
