using System.Globalization;

namespace Studio.Game;

// Promotion codes.
public sealed partial class ShopManager
{
    private const int NoAnswer = 1001;

    /// <summary>Redeems a code. No service answers for codes yet.</summary>
    public Task<PromotionOffer> ApplyPromotionCode(string promotionCodeIn, bool autoApply)
    {
        _log.Info("Promotion codes are not redeemed yet");
        return Task.FromResult(new PromotionOffer { PromoCode = promotionCodeIn.Trim().ToUpper(CultureInfo.InvariantCulture), ErrorCode = NoAnswer });
    }
}
