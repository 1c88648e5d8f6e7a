namespace Studio.Game;

/// <summary>The advert through which the player found the game, and its cost.</summary>
public sealed record AdAttribution(string Network, string Campaign)
{
    public string TrackerToken { get; init; } = "";

    public string TrackerName { get; init; } = "";

    public string AdGroup { get; init; } = "";

    public string Creative { get; init; } = "";

    /// <summary>A label from the link that the player clicked.</summary>
    public string ClickLabel { get; init; } = "";

    public double? CostAmount { get; init; }

    public string CostCurrency { get; init; } = "";

    /// <summary>The cost in hundredths of its currency, or -1 if unknown.</summary>
    public int CostPennies => CostAmount is { } amount && double.IsFinite(amount) ? (int)Math.Round(amount * 100) : -1;
}
