using Studio.Engine;

namespace Studio.Game;

// The way to Premium.
public partial class HomeTabContent
{
    /// <summary>There for players who know the game a little.</summary>
    public SceneObject VipButton = null!;

    /// <summary>Who has it already finds the terms, and the way to end it.</summary>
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
