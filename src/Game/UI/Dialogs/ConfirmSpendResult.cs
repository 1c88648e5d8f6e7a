namespace Studio.Game;

/// <summary>Whether the player wants to pay a price, and could.</summary>
public sealed class ConfirmSpendResult
{
    public int Cost { get; init; }

    public bool CanAfford { get; init; }

    public bool UserConfirmed { get; set; }
}
