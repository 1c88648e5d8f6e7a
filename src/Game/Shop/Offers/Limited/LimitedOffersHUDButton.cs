namespace Studio.Game;

/// <summary>A place on the home screen for an offer that ends, while there is one. On its first day it comes before what is always there.</summary>
public sealed class LimitedOffersHUDButton : BaseHUDButton
{
    public override bool IsNew => !WasTapped && Offer?.IsFirstDay == true;

    private LTOHUDButton? Offer => SceneObject.GetComponentInChildren<LTOHUDButton>(includeInactive: true);

    public override bool CanShow() => ShopTabContent.IsPlayerReady && Offer is { Expired: false };
}
