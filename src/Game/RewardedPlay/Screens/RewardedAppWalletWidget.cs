using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's balance in rewarded play. At home a tap leads to its tab.</summary>
public sealed class RewardedAppWalletWidget : Component
{
    /// <summary>Null in a purse, which has its own.</summary>
    public TextLabel? Amount;

    /// <summary>The balance can be cashed out.</summary>
    public SceneObject? Badge;

    private int _pennies;
    private Tween? _count;

    private static int Balance => GameState.RewardedUser?.USDPenniesBalance ?? 0;

    /// <summary>Shows what the player has.</summary>
    public void Init() => SetValueManual(Balance);

    /// <summary>Shows another amount, in US cents.</summary>
    public void SetValueManual(int pennies)
    {
        _count?.Kill();
        Show(pennies);
    }

    /// <summary>Counts from what is shown to what the player has.</summary>
    public void TweenToCurrentValue(float seconds)
    {
        _count?.Kill();
        _count = Tween.Value(_pennies, Balance, seconds, Show).Ease(Ease.OutSine).On(this);
    }

    private void Show(int pennies)
    {
        _pennies = Math.Max(pennies, 0);
        (Amount ?? GetComponent<Purse>()!.Label).Text = StringUtils.FormatDollars(_pennies);
        Badge.SafeSetActive(_pennies >= ServiceLocator.RewardedPlay.MinCashoutPennies);
    }

    private void OnClicked()
    {
        if (LobbyScreenView.Current is not null)
        {
            LobbyScreenView.GoTo(RewardedTabContent.TabName);
        }
    }
}
