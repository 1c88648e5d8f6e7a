namespace Studio.Game;

/// <summary>The value of a loaded advert.</summary>
/// <param name="CPM">The revenue of one impression, as reported by the ad network on loading.</param>
public sealed record AvailableVideoInventory(bool IsRewarded, string AdUnitId, double CPM)
{
    public string LoadId { get; } = Guid.NewGuid().ToString();
}
