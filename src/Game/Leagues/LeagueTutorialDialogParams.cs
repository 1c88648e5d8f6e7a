namespace Studio.Game;

/// <summary>Asks how leagues work.</summary>
public sealed class LeagueTutorialDialogParams : BaseDialogParams<bool>
{
    public LeagueTutorialDialogParams()
    {
        Result = true;
    }
}
