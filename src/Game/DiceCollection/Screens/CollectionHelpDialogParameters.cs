/*
 * Presets Result to true, so the help dialog starts with that outcome.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="CollectionHelpDialog"/>.</summary>
public sealed class CollectionHelpDialogParameters : BaseDialogParams<bool>
{
    public CollectionHelpDialogParameters()
    {
        Result = true;
    }
}
