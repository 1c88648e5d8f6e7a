namespace Studio.Game;

/// <summary>Asks the player about himself.</summary>
public sealed class MegaRewardsPersonalizationDialogParams : BaseDialogParams<bool>
{
    public MegaRewardsPersonalizationDialogParams()
    {
        IsSystemDialog = true;
        Result = true;
    }
}
