using Studio.Engine;

namespace Studio.Game;

/// <summary>A dialog that sells something in the store. It stays open during the payment, and closes when the payment succeeds.</summary>
public abstract class SellingDialog<TParams> : BaseDialog<TParams>
    where TParams : BaseDialogParams<bool>
{
    private const double CloseButtonDelay = 1.5;

    /// <summary>The close button, which appears after a moment. Dialogs that have one open with a blurred background and a sound.</summary>
    public Button? LateCloseButton;

    /// <summary>Ignores the back key during a payment.</summary>
    public override void OnEscapePressed()
    {
        if (!ServiceLocator.Purchases.IsBuying)
        {
            Close();
        }
    }

    protected override void Show()
    {
        if (LateCloseButton is not null)
        {
            Stats.Count(StatsAction.no_ads_gem_popup_viewed);
            ServiceLocator.UI.BlurAll();
            ServiceLocator.Sound.PlayClip("LTODialogPrompt");
            ShowLate(LateCloseButton).WrapErrors();
        }
    }

    protected override void BeforeClose()
    {
        if (LateCloseButton is not null)
        {
            ServiceLocator.UI.UnBlurAll();
        }
    }

    /// <summary>
    /// Buys a product, celebrates the received grants, and closes with the result true. If nothing was paid, the dialog stays open.
    /// </summary>
    protected async Task Buy(StoreOrder order)
    {
        if (await ServiceLocator.Purchases.Buy(order) is { } result)
        {
            Parameters.Result = true;
            await ShopDialog.AwaitCelebrateGrants(result.Grants ?? []);
            Close();
        }
    }

    private async Task ShowLate(Button button)
    {
        var look = button.SceneObject.GetOrAddComponent<CanvasGroup>();
        look.Alpha = 0;
        await Wait(CloseButtonDelay);
        look.FadeTo(1, 0.35f);
    }
}
