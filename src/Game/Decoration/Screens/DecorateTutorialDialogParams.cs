/*
 * Sets the result to true up front, as the tutorial dialog never assigns one.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="DecorateTutorialDialog"/>.</summary>
public sealed class DecorateTutorialDialogParams : BaseDialogParams<bool>
{
    public DecorateTutorialDialogParams()
    {
        Result = true;
    }
}
