namespace Studio.Game;

/// <summary>The result of redeeming a promotion code.</summary>
public sealed class PromotionOffer
{
    /// <summary>The normalized code.</summary>
    public string PromoCode { get; init; } = "";

    public bool Successful { get; set; }

    /// <summary>The service's error code, or 0 on success.</summary>
    public int ErrorCode { get; set; }

    /// <summary>True if the code permanently removes adverts from the account.</summary>
    public bool IsGratisAccount { get; set; }

    public List<Grant> ResourceGrants { get; } = [];

    /// <summary>Used to claim the code at the service after the player has received the grants.</summary>
    public PendingPromotion? PendingPromotion { get; set; }

    /// <summary>True if the grants have been given to the player.</summary>
    public bool IsApplied { get; set; }
}
