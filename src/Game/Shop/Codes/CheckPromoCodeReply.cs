namespace Studio.Game;

/// <summary>What a promotion code holds.</summary>
public sealed class CheckPromoCodeReply : ServiceReply
{
    /// <summary>A line for each thing: a template's name, a comma and a quantity, or a word for a game without adverts.</summary>
    public string Contents { get; set; } = "";

    /// <summary>Null when the code gives nothing.</summary>
    public PendingPromotion? PromotionToClaim { get; set; }
}
