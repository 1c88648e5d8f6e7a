/*
 * Sends both steps of a promotion code to the service under one action: a check that reads the
 * contents, and a claim that sends back the signed token from that check. Init has to run first,
 * because the client is ServiceClient.None until then. Neither step gives the player anything;
 * that happens outside, between the two calls.
 */
namespace Studio.Game;

/// <summary>Looks up promotion codes at the service, and claims them once the player has received their contents.</summary>
public sealed class PromoCodeManager
{
    private const string Action = "PromoCode";
    private static readonly Logger _log = Logger.For<PromoCodeManager>();
    private ServiceClient _client = ServiceClient.None;

    public void Init(long appId, string? gameSessionToken, string? userSessionToken, string appVersion, string deviceId) =>
        _client = new("PromoCodes", new ServiceSender(appId, gameSessionToken, userSessionToken, appVersion, deviceId).ToArguments());

    public async Task<CheckPromoCodeReply> CheckPromotion(string promotionCode)
    {
        _log.Info($"Beginning check of promotion code {promotionCode}");
        return await _client.Post(new ServiceCommand<CheckPromoCodeReply>(Action)
        {
            Arguments = new() { ["PromoCode"] = ApplyTrustedPromotionCodeCommand.Normalize(promotionCode) },
            Read = (reply, json) =>
            {
                // A refused reply isn't read, so it keeps its defaults: empty Contents and no
                // PromotionToClaim.
                if (reply.Successful)
                {
                    reply.Contents = Require(json, "Contents");
                    reply.PromotionToClaim = new(Require(json, "Payload"), Require(json, "PayloadSignature"));
                }
            },
        });
    }

    public Task<ServiceReply> ClaimPromotion(PendingPromotion promotion) => _client.Post(new ServiceCommand<ServiceReply>(Action)
    {
        Arguments = new() { ["PromoCodePayload"] = promotion.Payload, ["PromoCodeSignature"] = promotion.Signature, ["Claim"] = true },
    });

    /// <summary>
    /// Treats a missing and an empty text alike: both throw, with the key as the message.
    /// </summary>
    private static string Require(Dictionary<string, object?> json, string key) =>
        json.SafeGetString(key) is { Length: > 0 } text ? text : throw new FormatException(key);
}
