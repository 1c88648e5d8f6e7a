namespace Studio.Game;

/// <summary>The place of running offers on the home screen, while there are some.</summary>
public sealed class LimitedOffersHUDButton : BaseHUDButton
{
    public LTOHUD Offers = null!;

    public override bool CanShow() => ShopTabContent.IsPlayerReady && Offers.CurrentLTOButtons.Values.Any(button => button.GetComponent<LTOHUDButton>() is { Expired: false });
}
