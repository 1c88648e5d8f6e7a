namespace Studio.Game;

/// <summary>What a network tells about an advert that it has loaded or shown.</summary>
/// <param name="Revenue">What one showing earns, in US dollars.</param>
public sealed record AdInfo(string AdUnitId, string NetworkName, double Revenue)
{
    public string NetworkPlacement { get; init; } = "";

    public string Placement { get; init; } = "";

    public string CreativeId { get; init; } = "";

    /// <summary>The buyer of the showing, if the network tells.</summary>
    public string DspName { get; init; } = "";

    /// <summary>The auction in which the showing was sold, if the network tells.</summary>
    public AdWaterfall? Waterfall { get; init; }
}
