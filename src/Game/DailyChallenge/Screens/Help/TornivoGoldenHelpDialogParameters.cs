/*
 * Sets the result to true up front, since the dialog itself never assigns one.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="TornivoGoldenHelpDialog"/>.</summary>
public sealed class TornivoGoldenHelpDialogParameters : BaseDialogParams<bool>
{
    public TornivoGoldenHelpDialogParameters()
    {
        Result = true;
    }
}
