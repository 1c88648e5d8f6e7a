/*
 * Turns a JSON text into an unchangeable set of values, or null if it isn't a JSON object.
 * UniversalGameConfigurationManager keeps the result, and uses a number from it only if the remote
 * setting with the same key is below 1.
 */
namespace Studio.Game;

/// <summary>Advert timing, prices and starting amounts that are shared by all of the company's games.</summary>
public sealed record UniversalGameConfiguration
{
    private static readonly Logger _log = Logger.For<UniversalGameConfiguration>();

    public int UgcIttUnlockSeconds { get; private init; }

    public int UgcIttFrequencySeconds { get; private init; }

    public int UgcRvUnlockSeconds { get; private init; }

    public int UgcBannerUnlockSeconds { get; private init; }

    public int UgcHardCurrencyStartingValue { get; private init; }

    public int UgcPowerupCost1 { get; private init; }

    public int UgcPowerupCost2 { get; private init; }

    public int UgcPowerupCost3 { get; private init; }

    public int UgcPowerupCost4 { get; private init; }

    /// <summary>
    /// Kept as plain text; Parse doesn't look inside it.
    /// </summary>
    public string UGC_ExtendedConfig { get; private init; } = "";

    /// <summary>Returns null if the text isn't a valid configuration, and logs the reason.</summary>
    public static UniversalGameConfiguration? Parse(string? text)
    {
        Dictionary<string, object?>? map;
        try
        {
            // Blank text and valid JSON of another kind, such as a list, both give null here and
            // are logged as empty below. Malformed JSON throws and is logged with its reason.
            map = string.IsNullOrWhiteSpace(text) ? null : Json.ReadStrictly(text) as Dictionary<string, object?>;
        }
        catch (FormatException e)
        {
            _log.Error($"Caught exception parsing UGC {e.Message}");
            return null;
        }

        if (map is null)
        {
            _log.Error("Failed to parse UGC - empty");
            return null;
        }

        // The manager looks up remote settings by the same keys as these numbers, so a key must be
        // changed in both places. The number of a power-up stands before Cost in the key, but
        // after it in the property.
        return new UniversalGameConfiguration
        {
            UgcIttUnlockSeconds = map.SafeGetInt("UGC_IttUnlockSeconds"),
            UgcIttFrequencySeconds = map.SafeGetInt("UGC_IttFrequencySeconds"),
            UgcRvUnlockSeconds = map.SafeGetInt("UGC_RvUnlockSeconds"),
            UgcBannerUnlockSeconds = map.SafeGetInt("UGC_BannerUnlockSeconds"),
            UgcHardCurrencyStartingValue = map.SafeGetInt("UGC_HardCurrencyStartingValue"),
            UgcPowerupCost1 = map.SafeGetInt("UGC_Powerup1Cost"),
            UgcPowerupCost2 = map.SafeGetInt("UGC_Powerup2Cost"),
            UgcPowerupCost3 = map.SafeGetInt("UGC_Powerup3Cost"),
            UgcPowerupCost4 = map.SafeGetInt("UGC_Powerup4Cost"),
            UGC_ExtendedConfig = map.SafeGetString("UGC_ExtendedConfig"),
        };
    }
}
