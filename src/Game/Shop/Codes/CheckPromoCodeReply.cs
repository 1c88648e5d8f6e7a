namespace Studio.Game;

/// <summary>The contents of a promotion code.</summary>
public sealed class CheckPromoCodeReply : ServiceReply
{
    /// <summary>One line for each grant: the name of a template, a comma and a quantity; or a keyword that removes adverts.</summary>
    public string Contents { get; set; } = "";

    /// <summary>Null if the code contains nothing.</summary>
    public PendingPromotion? PromotionToClaim { get; set; }
}
