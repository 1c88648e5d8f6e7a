/*
 * Carries the grants that the dialog shows and marks as seen on closing, with a result preset to
 * true.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="UncollectedGoalsDialog"/>.</summary>
public sealed class UncollectedGoalsDialogParams : BaseDialogParams<bool>
{
    public UncollectedGoalsDialogParams()
    {
        Result = true;
    }

    public required IReadOnlyList<Grant> Grants { get; init; }
}
