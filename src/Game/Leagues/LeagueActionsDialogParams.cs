namespace Studio.Game;

/// <summary>Asks for the ways to earn league points.</summary>
public sealed class LeagueActionsDialogParams : BaseDialogParams<bool>
{
    public LeagueActionsDialogParams()
    {
        Result = true;
    }
}
