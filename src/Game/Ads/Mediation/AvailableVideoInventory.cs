namespace Studio.Game;

/// <summary>What a loaded advert is worth.</summary>
/// <param name="CPM">What a showing earns, as the network told when it had loaded it.</param>
public sealed record AvailableVideoInventory(bool IsRewarded, string AdUnitId, double CPM)
{
    public string LoadId { get; } = Guid.NewGuid().ToString();
}
