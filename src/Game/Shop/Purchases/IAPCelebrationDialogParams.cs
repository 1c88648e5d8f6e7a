/*
 * Carries the grants to celebrate and starts the dialog's result as true, not false.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="IAPCelebrationDialog"/>.</summary>
public sealed class IAPCelebrationDialogParams : BaseDialogParams<bool>
{
    public IAPCelebrationDialogParams()
    {
        Result = true;
    }

    public required IReadOnlyList<Grant> Grants { get; init; }
}
