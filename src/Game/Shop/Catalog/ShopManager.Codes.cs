using System.Globalization;

namespace Studio.Game;

// Promotion codes.
public sealed partial class ShopManager
{
    private const string Gratis = "GRATIS";

    /// <summary>
    /// Looks up a promotion code and, if <paramref name="autoApply"/> is set, gives its contents to the player. Each code works only once.
    /// </summary>
    public async Task<PromotionOffer> ApplyPromotionCode(string promotionCodeIn, bool autoApply)
    {
        var offer = new PromotionOffer { PromoCode = ApplyTrustedPromotionCodeCommand.Normalize(promotionCodeIn) };
        if (GameState.Player.AppliedPromotionCodes.Contains(offer.PromoCode))
        {
            return Fail(offer, PromoErrorCodes.UserAlreadyClaimedPromoCode);
        }

        var answer = await ServiceLocator.PromotionCodeManager.CheckPromotion(offer.PromoCode);
        if (!answer.Successful)
        {
            _log.Info($"Claim was not successful {answer.ErrorCode}");
            return Fail(offer, answer.ErrorCode);
        }

        if (!ReadContents(answer.Contents, offer))
        {
            return Fail(offer, PromoErrorCodes.UnknownErrorCode);
        }

        offer.PendingPromotion = answer.PromotionToClaim;
        if (autoApply)
        {
            offer.IsApplied = true;
            await ApplyTrustedPromotionCodeCommand.Create(offer.PromoCode, offer.ResourceGrants, offer.IsGratisAccount, offer.PendingPromotion!).Enqueue();
            TellUsedCodes().WrapErrors();
        }

        offer.Successful = true;
        return offer;
    }

    /// <summary>
    /// Reports used codes to the service. Waits until their gifts have been saved to the cloud, because otherwise the gifts could be lost while the
    /// code is already used up. Runs in the background; failed reports are repeated at a later start.
    /// </summary>
    public static async Task TellUsedCodes()
    {
        if (GameState.Player.UsedCodesDue.Count == 0 || !await ServiceLocator.SimulationManager.SaveToCloud())
        {
            return;
        }

        foreach (var used in GameState.Player.UsedCodesDue.ToList())
        {
            // If the service rejects the data as invalid, repeating the report wouldn't help.
            if (await ServiceLocator.PromotionCodeManager.ClaimPromotion(new(used.Payload, used.Signature)) is { Successful: true } or { ErrorCode: PromoErrorCodes.InvalidClaimPromoCode })
            {
                await ForgetUsedCodeCommand.Create(used.Payload).Enqueue();
            }
        }
    }

    private static PromotionOffer Fail(PromotionOffer offer, int errorCode)
    {
        offer.ErrorCode = errorCode;
        return offer;
    }

    private static bool ReadContents(string contents, PromotionOffer offer)
    {
        foreach (string line in contents.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line == Gratis)
            {
                offer.IsGratisAccount = true;
                continue;
            }

            string[] parts = line.Split(',');
            if (GameState.Player.GetEntityTemplateByNameThisIsExpensive(parts[0]) is not { } template)
            {
                _log.Error($"Failed to parse contents correctly, bad et {parts[0]}");
                return false;
            }

            string quantity = parts.ElementAtOrDefault(1) ?? "";
            if (!int.TryParse(quantity, NumberStyles.Integer, CultureInfo.InvariantCulture, out int amount))
            {
                _log.Error($"Failed to parse contents correctly, bad qty {quantity}");
                return false;
            }

            offer.ResourceGrants.Add(new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = template.EntityTemplateId, GrantAmount = amount });
        }

        return true;
    }
}
