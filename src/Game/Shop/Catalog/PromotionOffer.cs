namespace Studio.Game;

/// <summary>What came of a promotion code.</summary>
public sealed class PromotionOffer
{
    /// <summary>The code as it was asked for.</summary>
    public string PromoCode { get; init; } = "";

    public bool Successful { get; set; }

    /// <summary>Why it failed, as the service names it; 0 when it didn't.</summary>
    public int ErrorCode { get; set; }

    /// <summary>The account plays without adverts from now on.</summary>
    public bool IsGratisAccount { get; set; }

    public List<Grant> ResourceGrants { get; } = [];

    /// <summary>Claims the code, once the player has what it holds.</summary>
    public PendingPromotion? PendingPromotion { get; set; }

    /// <summary>The player has the grants.</summary>
    public bool IsApplied { get; set; }
}
