/*
 * Carries the stage to show and presets the result to true, which neither the dialog nor its items
 * change.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="StageDetailsDialog"/>.</summary>
public sealed class StageDetailsDialogParameters : BaseDialogParams<bool>
{
    public StageDetailsDialogParameters()
    {
        Result = true;
    }

    public required EntityTemplate StageEntityTemplate { get; init; }
}
