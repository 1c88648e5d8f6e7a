/*
 * Carries the paid offer, through which the dialog also reaches its app.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="RewardedAppOfferCelebrateDialog"/>.</summary>
public sealed class RewardedAppOfferCelebrateDialogParams : BaseDialogParams<bool>
{
    public required RewardedAppOffer Offer { get; init; }
}
