namespace Studio.Backend;

/// <summary>
/// Handles addresses that report an offer as completed, as a partner for another app would do. They are only available to developers.
/// </summary>
internal sealed class OfferReports(RewardedSettings settings, RewardedUsers users, Vault vault, DeveloperRights rights, Database database, TimeProvider time)
{
    private const string Path = "/Rewarded/Offer";
    private const string Purpose = "completed offer";

    public static void Map(WebApplication app) => app.MapGet(
        Path, (long player, long offer, string signature, OfferReports reports) => reports.Take(player, offer, signature));

    /// <param name="playerId">0 for a player whom the partner doesn't know.</param>
    public string MakeAddress(string services, long playerId, RewardedOffer offer) =>
        FormattableString.Invariant($"{services}{Path}?player={playerId}&offer={offer.OfferId}&signature={vault.Sign(Purpose, Payload(playerId, offer.OfferId))}");

    private static string Payload(long playerId, long offerId) => FormattableString.Invariant($"{playerId} {offerId}");

    private async Task<IResult> Take(long playerId, long offerId, string signature)
    {
        if (!rights.AreGranted || !vault.IsSigned(Purpose, Payload(playerId, offerId), signature) || settings.Find(offerId) is not { } offer)
        {
            return Results.BadRequest();
        }

        bool isKnown = await database.Change(connection =>
        {
            bool has = users.Has(connection, playerId);
            if (has)
            {
                users.Complete(connection, playerId, offer, time.GetUtcNow().ToUnixTimeSeconds());
            }

            return has;
        });
        return isKnown ? Results.Text("The offer is complete") : Results.NotFound();
    }
}
