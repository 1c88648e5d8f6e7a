/*
 * Marks the developers' dialog as a system dialog as soon as its parameters are created.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="DebugAchievementsDialog"/>.</summary>
public sealed class DebugAchievementsDialogParams : BaseDialogParams
{
    public DebugAchievementsDialogParams()
    {
        IsSystemDialog = true;
    }
}
