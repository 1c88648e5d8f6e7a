using Studio.Engine;

namespace Studio.Game;

/// <summary>Sells something in the store. It stays while the store asks for the money, and closes when that was paid.</summary>
public abstract class SellingDialog<TParams> : BaseDialog<TParams>
    where TParams : BaseDialogParams<bool>
{
    private const double CloseButtonDelay = 1.5;

    /// <summary>The button that closes the offer after a moment. Offers that have one come with a bang.</summary>
    public Button? LateCloseButton;

    /// <summary>The back key does nothing while the store asks for the money.</summary>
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

    /// <summary>Buys, celebrates what the player really got, and closes with true. Without a payment the dialog stays.</summary>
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
