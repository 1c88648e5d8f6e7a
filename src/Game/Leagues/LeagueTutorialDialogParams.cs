/*
 * Opens the tutorial with its result preset to true, which Display ignores.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="LeagueTutorialDialog"/>.</summary>
public sealed class LeagueTutorialDialogParams : BaseDialogParams<bool>
{
    public LeagueTutorialDialogParams()
    {
        Result = true;
    }
}
