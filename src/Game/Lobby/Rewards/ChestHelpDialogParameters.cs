/*
 * Sets the result to true up front, as ChestHelpDialog sets none itself.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="ChestHelpDialog"/>.</summary>
public sealed class ChestHelpDialogParameters : BaseDialogParams<bool>
{
    public ChestHelpDialogParameters()
    {
        Result = true;
    }
}
