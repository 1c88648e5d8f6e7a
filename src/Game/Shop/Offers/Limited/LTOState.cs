namespace Studio.Game;

/// <summary>What a player has made of an offer.</summary>
public sealed partial class LTOState
{
    /// <summary>The running offer was not bought yet, or can be bought again.</summary>
    public bool CanStillPurchase => !CurrentIsCompleted
        || GameState.Player.GetEntityTemplateById(EntityTemplateId)?.Components?.Lto?.CanPurchaseMultipleTimes == true;
}
