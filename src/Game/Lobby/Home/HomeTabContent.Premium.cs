using Studio.Engine;

namespace Studio.Game;

// The button for Premium.
public partial class HomeTabContent
{
    /// <summary>Hidden for new players.</summary>
    public SceneObject VipButton = null!;

    /// <summary>Subscribers see their terms, and can cancel there.</summary>
    private async Task OnVipClicked()
    {
        if (GameState.Player is { IsSubscriptionActive: true } or { GratisAccount: true })
        {
            SubscriptionInformationDialog.Display();
        }
        else if (await ShopDialog.CheckIAPNotLoaded())
        {
            await SubscriptionSignupFlow.Begin(wasInterstitial: false, forceEntityTemplate: null);
        }
    }
}
