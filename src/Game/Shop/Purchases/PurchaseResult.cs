namespace Studio.Game;

/// <summary>The result of buying a product for money.</summary>
public sealed class PurchaseResult
{
    /// <summary>The error reason if the player cancelled the purchase.</summary>
    public const string UserCancelled = "UserCancelled";

    public bool Successful { get; init; }

    /// <summary>The error reason, or null on success.</summary>
    public string? ErrorReason { get; init; }

    /// <summary>The actual grants, including random loot, or null on failure.</summary>
    public List<Grant>? Grants { get; init; }
}
