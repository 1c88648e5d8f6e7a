namespace Studio.Backend;

/// <summary>What a promotion code gives, and while it does.</summary>
internal sealed class PromoCode
{
    /// <summary>
    /// What the game gives for it, one thing a line: a resource template's name, a comma and how many, or "GRATIS" for a game without
    /// adverts.
    /// </summary>
    public string Contents { get; set; } = "";

    public DateTimeOffset From { get; set; } = DateTimeOffset.MinValue;

    public DateTimeOffset Until { get; set; } = DateTimeOffset.MaxValue;

    /// <summary>How many players get it, in the order they come; null for all.</summary>
    public int? Players { get; set; }
}
