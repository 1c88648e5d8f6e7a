/*
 * Opens the tutorial dialog with its result preset to true.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="TempleTutorialDialog"/>.</summary>
public sealed class TempleTutorialDialogParams : BaseDialogParams<bool>
{
    public TempleTutorialDialogParams()
    {
        Result = true;
    }
}
