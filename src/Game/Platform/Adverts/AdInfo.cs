namespace Studio.Game;

/// <summary>Information from the ad network about a loaded or shown advert.</summary>
/// <param name="Revenue">The revenue of one impression in US dollars.</param>
public sealed record AdInfo(string AdUnitId, string NetworkName, double Revenue)
{
    public string NetworkPlacement { get; init; } = "";

    public string Placement { get; init; } = "";

    public string CreativeId { get; init; } = "";

    /// <summary>The buyer of the impression, if known.</summary>
    public string DspName { get; init; } = "";

    /// <summary>The auction in which the impression was sold, if known.</summary>
    public AdWaterfall? Waterfall { get; init; }
}
