namespace Studio.Game;

/// <summary>A button on the home screen for a limited-time offer. On the first day of the offer it is shown before the permanent buttons.</summary>
public sealed class LimitedOffersHUDButton : BaseHUDButton
{
    public override bool IsNew => !WasTapped && Offer?.IsFirstDay == true;

    private LTOHUDButton? Offer => SceneObject.GetComponentInChildren<LTOHUDButton>(includeInactive: true);

    public override bool CanShow() => ShopTabContent.IsPlayerReady && Offer is { Expired: false };
}
