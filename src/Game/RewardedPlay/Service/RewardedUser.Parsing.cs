/*
 * Builds a RewardedUser from the "Me" dictionary that RewardedPlayManager reads out of each reply.
 * Parse returns null only when that dictionary is missing, which the manager turns into a
 * FormatException. A missing variant map or grant list just leaves its property empty.
 */
namespace Studio.Game;

// Parses the response of the service. Invalid entries are logged and skipped.
public sealed partial class RewardedUser
{
    private static readonly Logger _log = Logger.For<RewardedUser>();

    /// <summary>Returns null if there is no data.</summary>
    public static RewardedUser? Parse(Dictionary<string, object?>? raw)
    {
        if (raw is null)
        {
            _log.Error("Failed to parse rewarded user - null dictionary");
            return null;
        }

        return new()
        {
            Variants = ReadVariants(raw, "Variants"),
            ExperimentOverrides = ReadVariants(raw, "ExperimentOverrides"),
            LastCollection = raw.ContainsKey("LastCollection") ? raw.SafeGetDateTime("LastCollection", GameApp.Current.Clock.UtcNow) : null,
            SoftCurrencyGrants = ReadAll(raw, "SoftCurrency", grant => RewardedGrant.Parse(grant, "soft currency grant")),
            USDPenniesGrants = ReadAll(raw, "USDPennies", grant => RewardedGrant.Parse(grant, "usd pennies grant")),
            GiftcardRecords = [.. ReadAll(raw, "GiftcardHistory", GiftcardRecord.Parse), .. ReadAll(raw, "PendingOrders", GiftcardRecord.ParsePending)],
            ProgressionByApp = RewardedUserProgressionState.ReadById(raw, "ProgressionState", "progression state", "app id", RewardedUserProgressionState.Parse),
        };
    }

    private static Dictionary<string, int> ReadVariants(Dictionary<string, object?> raw, string name)
    {
        var variants = raw.SafeGetDict(name) ?? [];
        // Values that aren't whole numbers are dropped without a log entry: { "a": 1, "b": "x" }
        // gives only a = 1. GetExperimentVariant then treats b as not set.
        return variants.Where(variant => variant.Value is int or long).ToDictionary(variant => variant.Key, variant => variants.SafeGetInt(variant.Key));
    }

    /// <summary>
    /// An entry that isn't a dictionary reaches the parser as null. OfType then removes each null
    /// that a parser returns, so one bad entry doesn't lose the others.
    /// </summary>
    private static List<T> ReadAll<T>(Dictionary<string, object?> raw, string name, Func<Dictionary<string, object?>?, T?> parse)
        where T : class => [.. (raw.SafeGetList(name) ?? []).Select(entry => parse(entry as Dictionary<string, object?>)).OfType<T>()];
}
