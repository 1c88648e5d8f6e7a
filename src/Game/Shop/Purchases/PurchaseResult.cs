namespace Studio.Game;

/// <summary>How the purchase of a product for money ended.</summary>
public sealed class PurchaseResult
{
    /// <summary>The reason when the player changed their mind.</summary>
    public const string UserCancelled = "UserCancelled";

    public bool Successful { get; init; }

    /// <summary>Why it failed; null when it didn't.</summary>
    public string? ErrorReason { get; init; }

    /// <summary>What the player really got, rolled loot included; null when it failed.</summary>
    public List<Grant>? Grants { get; init; }
}
