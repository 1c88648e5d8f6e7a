/*
 * Sets the result to true up front, as FtueSoloCompleteDialog sets none itself.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="FtueSoloCompleteDialog"/>.</summary>
public sealed class FtueSoloCompleteDialogParameters : BaseDialogParams<bool>
{
    public FtueSoloCompleteDialogParameters() => Result = true;
}
