namespace Studio.Game;

/// <summary>One subscription that the player has bought.</summary>
public sealed partial class Subscription
{
    /// <summary>The player who holds it. A copy or a loaded record has none until the player's record is ready.</summary>
    public Player? Owner { get; internal set; }

    /// <summary>The product as the content knows it; null when it is gone.</summary>
    public IAPComponent? Configuration => Owner?.GetEntityTemplateById(EntityTemplateId)?.Components?.Iap;
}
