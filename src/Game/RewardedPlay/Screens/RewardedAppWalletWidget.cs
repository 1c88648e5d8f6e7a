using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's balance in rewarded play. On the home screen, a tap opens its tab.</summary>
public sealed class RewardedAppWalletWidget : Component
{
    /// <summary>Null if the widget is part of a wallet with its own label.</summary>
    public TextLabel? Amount;

    /// <summary>Shown when the balance can be cashed out.</summary>
    public SceneObject? Badge;

    private int _pennies;
    private Tween? _count;

    private static int Balance => GameState.RewardedUser?.USDPenniesBalance ?? 0;

    /// <summary>Shows the current balance.</summary>
    public void Init() => SetValueManual(Balance);

    /// <summary>Shows the given amount, in US cents.</summary>
    public void SetValueManual(int pennies)
    {
        _count?.Kill();
        Show(pennies);
    }

    /// <summary>Animates from the displayed amount to the current balance.</summary>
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
