using System.Globalization;

namespace Studio.Game;

/// <summary>The player's progress in the offers of one app.</summary>
public sealed class RewardedUserProgressionState
{
    private static readonly Logger _log = Logger.For<RewardedUserProgressionState>();

    /// <summary>True if the player has installed the app.</summary>
    public bool Installed { get; private init; }

    /// <summary>Completed offers by id. Those of other apps must still be collected.</summary>
    public Dictionary<long, RewardedUserCollectedOfferState> CompletedOffers { get; private init; } = [];

    /// <summary>When each offer was first shown to the player, which starts its time limit.</summary>
    public Dictionary<long, DateTime> ExtendedOffers { get; private init; } = [];

    /// <summary>Parses the progress. Logs the reason and returns null if it is missing.</summary>
    public static RewardedUserProgressionState? Parse(Dictionary<string, object?>? raw)
    {
        if (raw is null)
        {
            _log.Error("Failed to parse rewarded user progression state - null dictionary");
            return null;
        }

        return new()
        {
            Installed = raw.SafeGetBool("Installed"),
            CompletedOffers = ReadById(raw, "CompletedOffers", "collected offer state", "offer id", offer => new RewardedUserCollectedOfferState(offer.SafeGetBool("Ready"), offer.SafeGetBool("Collected"))),
            ExtendedOffers = ReadById(raw, "ExtendedOffers", "extended offer state", "offer id", offer => offer.SafeGetDateTime("OfferedOn")),
        };
    }

    /// <summary>Parses a JSON object whose keys are ids. Invalid entries are logged and skipped.</summary>
    internal static Dictionary<long, T> ReadById<T>(Dictionary<string, object?> raw, string name, string kind, string keyKind, Func<Dictionary<string, object?>, T?> parse)
    {
        var result = new Dictionary<long, T>();
        foreach (var (key, value) in raw.SafeGetDict(name) ?? [])
        {
            if (value is not Dictionary<string, object?> entry)
            {
                _log.Error($"Failed to parse {kind} - null dictionary");
            }
            else if (!long.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out long id))
            {
                _log.Error($"Failed to parse {kind} - invalid {keyKind} {key}");
            }
            else if (parse(entry) is { } parsed)
            {
                result[id] = parsed;
            }
        }

        return result;
    }
}
