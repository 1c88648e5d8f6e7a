using Studio.Engine;

namespace Studio.Game;

/// <summary>Sells Premium. The result is true if the player has subscribed.</summary>
public abstract class SubscriptionSignupDialog<TParams> : SellingDialog<TParams>
    where TParams : BaseDialogParams<bool>
{
    /// <summary>The terms, which fade in after the offer.</summary>
    public CanvasGroup DisclaimerSection = null!;

    public TextLabel DisclaimerText = null!;

    /// <summary>Called when the player declines with the close button.</summary>
    protected virtual void OnCloseClicked() => Close();

    protected override void Show()
    {
        base.Show();
        DisclaimerSection.Alpha = 0;
        DisclaimerSection.FadeTo(1, 0.5f).Delay(0.5f);
    }

    /// <summary>Starts a subscription and then closes, even if this failed, because the store has already told the player the reason.</summary>
    protected async Task SubscribeAndClose(EntityTemplate plan, string source)
    {
        Parameters.Result = await SubscriptionSignupFlow.Subscribe(plan, source);
        Close();
    }
}
