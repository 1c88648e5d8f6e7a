namespace Studio.Game;

/// <summary>The player's state of a limited-time offer.</summary>
public sealed partial class LTOState
{
    /// <summary>True if the player hasn't bought the current offer yet, or can buy it again.</summary>
    public bool CanStillPurchase => !CurrentIsCompleted
        || GameState.Player.GetEntityTemplateById(EntityTemplateId)?.Components?.Lto?.CanPurchaseMultipleTimes == true;
}
