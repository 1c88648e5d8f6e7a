namespace Studio.Game;

/// <summary>Celebrates an offer of rewarded play that is complete.</summary>
public sealed class RewardedAppOfferCelebrateDialogParams : BaseDialogParams<bool>
{
    public required RewardedAppOffer Offer { get; init; }
}
