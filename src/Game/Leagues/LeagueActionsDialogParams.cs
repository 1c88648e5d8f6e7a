/*
 * Presets the result to true as soon as the parameters are created.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="LeagueActionsDialog"/>.</summary>
public sealed class LeagueActionsDialogParams : BaseDialogParams<bool>
{
    public LeagueActionsDialogParams()
    {
        Result = true;
    }
}
