using System.Globalization;

namespace Studio.Game;

/// <summary>How far the player is in the offers of one app.</summary>
public sealed class RewardedUserProgressionState
{
    private static readonly Logger _log = Logger.For<RewardedUserProgressionState>();

    /// <summary>The player has the app.</summary>
    public bool Installed { get; private init; }

    /// <summary>The offers that are complete, by their ids. What another app has reported waits there to be collected.</summary>
    public Dictionary<long, RewardedUserCollectedOfferState> CompletedOffers { get; private init; } = [];

    /// <summary>When each offer was first shown to the player. Its time runs from then on.</summary>
    public Dictionary<long, DateTime> ExtendedOffers { get; private init; } = [];

    /// <summary>Gives null, and says why, for what is no record.</summary>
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

    /// <summary>Reads an object whose keys are ids. What isn't whole is left out, and the log says why.</summary>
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
