using Studio.Engine;

namespace Studio.Game;

// The way to Premium.
public partial class HomeTabContent
{
    /// <summary>There for players who know the game a little.</summary>
    public SceneObject VipButton = null!;

    /// <summary>Subscribers find here how long they still are.</summary>
    private async Task OnVipClicked()
    {
        if (GameState.Player.IsSubscriptionActive)
        {
            SubscriptionInformationDialog.Display();
        }
        else if (await ShopDialog.CheckIAPNotLoaded())
        {
            await SubscriptionSignupFlow.Begin(wasInterstitial: false, forceEntityTemplate: null);
        }
    }
}
