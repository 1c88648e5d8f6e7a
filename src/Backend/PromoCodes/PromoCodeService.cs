using System.Globalization;
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>
/// Returns the contents of promotion codes, and marks a code as claimed once the game has granted them. The codes are in the settings under
/// "PromoCodes", named in capital letters. New ones work immediately.
/// </summary>
internal sealed class PromoCodeService(IConfiguration configuration, PromoCodeClaims claims, Sessions sessions, Vault vault, TimeProvider time) : IJsonService
{
    private const string Purpose = "promotion code";

    /// <summary>Limits how many unknown codes a sender can try.</summary>
    private readonly SenderAttempts _guesses = new(100, TimeSpan.FromMinutes(1), time);

    public async Task<JsonObject> Answer(ServiceCall call)
    {
        long playerId = sessions.Require(call).PlayerId;
        if (call.Action != "PromoCode")
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }

        if (!call.Flag("Claim"))
        {
            return await Check(call, call.Text("PromoCode").Trim().ToUpperInvariant(), playerId);
        }

        string payload = call.Text("PromoCodePayload");
        string owner = Payload("", playerId);
        if (!vault.IsSigned(Purpose, payload, call.Text("PromoCodeSignature")) || !payload.StartsWith(owner, StringComparison.Ordinal))
        {
            throw new RefusedException(ErrorCodes.InvalidClaimPromoCode);
        }

        await claims.Add(payload[owner.Length..], playerId);
        return [];
    }

    /// <summary>Returns the text that is signed for a claim. It contains the player's id, so nobody else can use it.</summary>
    private static string Payload(string code, long playerId) => playerId.ToString(CultureInfo.InvariantCulture) + " " + code;

    private async Task<JsonObject> Check(ServiceCall call, string code, long playerId)
    {
        // A colon would address the settings inside a code.
        var found = code.Length == 0 || !_guesses.Take(call.Sender) || code.Contains(':') ? null : configuration.GetSection("PromoCodes:" + code).Get<PromoCode>();
        if (found is not null)
        {
            _guesses.GiveBack(call.Sender);
        }

        var now = time.GetUtcNow();
        int refusal = found switch
        {
            null => ErrorCodes.UnknownPromoCode,
            _ when claims.Has(code, playerId, isClaimed: true) => ErrorCodes.UserAlreadyClaimedPromoCode,
            _ when now < found.From => ErrorCodes.PrematurePromoCode,
            _ when now >= found.Until => ErrorCodes.ExpiredPromoCode,
            { Players: { } players } when !await claims.Reserve(code, playerId, players, call.Sender) => ErrorCodes.ClaimsExhaustedPromoCode,
            _ => 0,
        };
        if (refusal != 0)
        {
            throw new RefusedException(refusal);
        }

        string payload = Payload(code, playerId);
        return new() { ["Contents"] = found!.Contents, ["Payload"] = payload, ["PayloadSignature"] = vault.Sign(Purpose, payload) };
    }
}
