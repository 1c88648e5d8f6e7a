namespace Studio.Game;

/// <summary>What the player did in the shop.</summary>
public sealed class ShopPurchaseResult
{
    public bool DidPurchase { get; set; }

    public bool DidInteractAdLadder { get; set; }
}
