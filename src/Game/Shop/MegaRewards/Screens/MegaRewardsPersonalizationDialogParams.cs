/*
 * Holds no data of its own, only marking a system dialog whose result starts as true.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="MegaRewardsPersonalizationDialog"/>.</summary>
public sealed class MegaRewardsPersonalizationDialogParams : BaseDialogParams<bool>
{
    public MegaRewardsPersonalizationDialogParams()
    {
        IsSystemDialog = true;
        Result = true;
    }
}
