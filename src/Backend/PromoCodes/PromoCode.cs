namespace Studio.Backend;

/// <summary>The contents of a promotion code, and when it is valid.</summary>
internal sealed class PromoCode
{
    /// <summary>
    /// What the game grants, one item per line: the name of a resource template, a comma and the amount, or "GRATIS" for a game without adverts.
    /// </summary>
    public string Contents { get; set; } = "";

    public DateTimeOffset From { get; set; } = DateTimeOffset.MinValue;

    public DateTimeOffset Until { get; set; } = DateTimeOffset.MaxValue;

    /// <summary>The number of players who get the contents, in the order in which they enter the code; null for no limit.</summary>
    public int? Players { get; set; }
}
