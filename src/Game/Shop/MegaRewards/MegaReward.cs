namespace Studio.Game;

/// <summary>An outside offer.</summary>
/// <param name="RewardName">Its name for analytics.</param>
/// <param name="EntryURL">The page where players take it.</param>
/// <param name="ImpressionURL">Called once when it is shown; empty for none.</param>
/// <param name="Creative">How it looks; null for one without a look.</param>
public sealed record MegaReward(string PlacementId, string RewardName, string EntryURL, string ImpressionURL, MegaRewardCreative? Creative)
{
    public static MegaReward Parse(Dictionary<string, object?> raw) => new(
        raw.SafeGetString("placement_id") ?? "",
        raw.SafeGetString("name") ?? "",
        raw.SafeGetString("entry_url") ?? "",
        raw.SafeGetString("impression_url") ?? "",
        raw.SafeGetDict("creative") is { } creative ? MegaRewardCreative.Parse(creative) : null);

    /// <summary>Reads the service's answer; null for one that it can't read.</summary>
    public static List<MegaReward>? ParseAll(string text) =>
        Json.ReadObject(text) is { } answer
            ? [.. (answer.SafeGetList("rewards") ?? []).OfType<Dictionary<string, object?>>().Select(Parse)]
            : null;
}
