using Studio.Engine;

namespace Studio.Game;

/// <summary>The list of gift cards in the tab of rewarded play.</summary>
public sealed class RewardedAppCashoutPanel : Component
{
    public TextLabel UsdBalanceText = null!;
    public RecyclingList Products = null!;
    public RewardedAppCashOutProductView ProductTemplate = null!;

    public void Open()
    {
        SceneObject.SetActive(true);
        UsdBalanceText.Text = GameState.RewardedUser!.FormatedUSDPenniesBalance;
        Products.Show(GiftCardChoice.FindAll(ServiceLocator.RewardedPlay.Config!.RewardGiftCardConfig), ProductTemplate, (tile, choice) => tile.Init(choice, OnCloseClicked));
    }

    /// <summary>Hides the panel. Returns false if it wasn't open.</summary>
    public bool Hide()
    {
        bool isOpen = SceneObject.ActiveSelf;
        SceneObject.SetActive(false);
        return isOpen;
    }

    private void OnCloseClicked() => Hide();
}
