namespace Studio.Game;

/// <summary>Asks for the developers' list of achievements.</summary>
public sealed class DebugAchievementsDialogParams : BaseDialogParams
{
    public DebugAchievementsDialogParams()
    {
        IsSystemDialog = true;
    }
}
