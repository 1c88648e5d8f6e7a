namespace Studio.Game;

/// <summary>Asks whether the player wants an outside offer.</summary>
public sealed class MegaRewardsOfferDialogParams : BaseDialogParams<bool>
{
    public MegaRewardsOfferDialogParams()
    {
        IsSystemDialog = true;
        Result = true;
    }

    public required MegaRewardsFetchedRewards Rewards { get; init; }
}
