namespace Studio.Game;

/// <summary>A place on the home screen for an offer that ends, while there is one.</summary>
public sealed class LimitedOffersHUDButton : BaseHUDButton
{
    public override bool CanShow() => ShopTabContent.IsPlayerReady && SceneObject.GetComponentInChildren<LTOHUDButton>(includeInactive: true) is { Expired: false };
}
