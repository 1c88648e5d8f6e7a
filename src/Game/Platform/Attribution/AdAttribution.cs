namespace Studio.Game;

/// <summary>By which advert the player came to the game, and what it has cost.</summary>
public sealed record AdAttribution(string Network, string Campaign)
{
    public string TrackerToken { get; init; } = "";

    public string TrackerName { get; init; } = "";

    public string AdGroup { get; init; } = "";

    public string Creative { get; init; } = "";

    /// <summary>A word of the link that the player followed.</summary>
    public string ClickLabel { get; init; } = "";

    public double? CostAmount { get; init; }

    public string CostCurrency { get; init; } = "";

    /// <summary>The cost in hundredths of its currency; -1 when it is unknown.</summary>
    public int CostPennies => CostAmount is { } amount && double.IsFinite(amount) ? (int)Math.Round(amount * 100) : -1;
}
