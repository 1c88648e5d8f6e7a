/*
 * Carries the fetched rewards to the dialog and presets its result to true, before anything is
 * shown.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="MegaRewardsOfferDialog"/>.</summary>
public sealed class MegaRewardsOfferDialogParams : BaseDialogParams<bool>
{
    public MegaRewardsOfferDialogParams()
    {
        IsSystemDialog = true;
        Result = true;
    }

    public required MegaRewardsFetchedRewards Rewards { get; init; }
}
