namespace Studio.Game;

/// <summary>Whether the player agreed to pay, and whether they could afford it.</summary>
public sealed class ConfirmSpendResult
{
    public int Cost { get; init; }

    public bool CanAfford { get; init; }

    public bool UserConfirmed { get; set; }
}
