using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers Premium, sells it, and closes with what came of it.</summary>
public abstract class SubscriptionSignupDialog<TParams> : SellingDialog<TParams>
    where TParams : BaseDialogParams<bool>
{
    /// <summary>The terms come in when the offer has been seen.</summary>
    public CanvasGroup DisclaimerSection = null!;

    public TextLabel DisclaimerText = null!;

    /// <summary>The cross: the player wants none of it.</summary>
    protected virtual void OnCloseClicked() => Close();

    protected override void Show()
    {
        base.Show();
        DisclaimerSection.Alpha = 0;
        DisclaimerSection.FadeTo(1, 0.5f).Delay(0.5f);
    }

    /// <summary>Starts a subscription and closes, whether that worked or not: the store has then told the player why.</summary>
    protected async Task SubscribeAndClose(EntityTemplate plan, string source)
    {
        Parameters.Result = await SubscriptionSignupFlow.Subscribe(plan, source);
        Close();
    }
}
