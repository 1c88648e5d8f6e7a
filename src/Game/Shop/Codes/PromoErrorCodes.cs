/*
 * Numbers the refusals of a promotion code; PromotionCodeEntryDialog builds a text key from the
 * number, so 5002 looks for "promo_code_error_5002" and falls back to a generic text.
 */
namespace Studio.Game;

/// <summary>The reasons why a promotion code was refused.</summary>
public static class PromoErrorCodes
{
    public const int UnknownErrorCode = ServiceErrorCodes.UnknownErrorCode;
    public const int UnknownPromoCode = 5001;
    public const int ExpiredPromoCode = 5002;
    public const int PrematurePromoCode = 5003;
    public const int ClaimsExhaustedPromoCode = 5004;
    public const int UserAlreadyClaimedPromoCode = 5005;
    public const int IPRestrictedPromoCode = 5006;
    public const int InvalidClaimPromoCode = 5007;
}
