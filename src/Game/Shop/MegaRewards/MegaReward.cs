namespace Studio.Game;

/// <summary>An offer of an external partner.</summary>
/// <param name="RewardName">The name for analytics.</param>
/// <param name="EntryURL">The web page of the offer.</param>
/// <param name="ImpressionURL">The URL to request once when the offer is shown, or empty.</param>
/// <param name="Creative">The picture and texts, or null if there are none.</param>
public sealed record MegaReward(string PlacementId, string RewardName, string EntryURL, string ImpressionURL, MegaRewardCreative? Creative)
{
    public static MegaReward Parse(Dictionary<string, object?> raw) => new(
        raw.SafeGetString("placement_id") ?? "",
        raw.SafeGetString("name") ?? "",
        raw.SafeGetString("entry_url") ?? "",
        raw.SafeGetString("impression_url") ?? "",
        raw.SafeGetDict("creative") is { } creative ? MegaRewardCreative.Parse(creative) : null);

    /// <summary>Parses the response of the service. Returns null if it is invalid.</summary>
    public static List<MegaReward>? ParseAll(string text) =>
        Json.ReadObject(text) is { } answer
            ? [.. (answer.SafeGetList("rewards") ?? []).OfType<Dictionary<string, object?>>().Select(Parse)]
            : null;
}
