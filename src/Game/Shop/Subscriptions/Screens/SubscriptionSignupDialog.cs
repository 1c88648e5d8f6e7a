using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers Premium, sells it, and closes with what came of it.</summary>
public abstract class SubscriptionSignupDialog<TParams> : SellingDialog<TParams>
    where TParams : BaseDialogParams<bool>
{
    /// <summary>The terms come in when the offer has been seen.</summary>
    public CanvasGroup DisclaimerSection = null!;

    public TextLabel DisclaimerText = null!;

    private static readonly Logger _log = Logger.For(typeof(SubscriptionSignupFlow));

    /// <summary>The cross: the player wants none of it.</summary>
    protected virtual void OnCloseClicked() => Close();

    protected override void Show()
    {
        base.Show();
        DisclaimerSection.Alpha = 0;
        DisclaimerSection.FadeTo(1, 0.5f).Delay(0.5f);
    }

    /// <summary>Asks the store to start a subscription; two taps are one.</summary>
    protected async Task<bool> Subscribe(EntityTemplate plan, string source)
    {
        _log.Info("Activating free trial");
        Trace.Log("Activating Subscription Single " + ET.GetName(plan.EntityTemplateId));
        bool hasSubscribed = await ServiceLocator.Purchases.Alone(() => Ask(plan, source));
        Trace.Log((hasSubscribed ? "Purchased Subscription Single " : "Failed Subscription Single ") + ET.GetName(plan.EntityTemplateId));
        return hasSubscribed;
    }

    /// <summary>Starts a subscription and closes, whether that worked or not: the store has then told the player why.</summary>
    protected async Task SubscribeAndClose(EntityTemplate plan, string source)
    {
        Parameters.Result = await Subscribe(plan, source);
        Close();
    }

    private static Task<bool> Ask(EntityTemplate plan, string source) => LoadingScreen.During(
        Loc.alize(LocalizationSheet.Shop, "activating_subscription"),
        () => ServiceLocator.IapManager.PurchaseSubscription(plan, source),
        leadsOn: hasSubscribed => hasSubscribed);
}
