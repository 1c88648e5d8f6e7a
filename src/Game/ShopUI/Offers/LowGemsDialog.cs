using Studio.Engine;

namespace Studio.Game;

/// <summary>An offer for a player who has few gems left. It can be left after a moment.</summary>
public sealed class LowGemsDialog : ProductDialog<LowGemsDialogParams>
{
    private const double CloseButtonDelay = 1.5;

    public Button CloseButton = null!;

    protected override int ProductEtid => Parameters.IapEtid;

    /// <summary>Ends with true when the player has bought.</summary>
    public static Task<bool> Display(int iapEtid) => new LowGemsDialogParams { IapEtid = iapEtid }.Open();

    protected override void Show()
    {
        base.Show();
        Stats.Count(StatsAction.no_ads_gem_popup_viewed);
        ServiceLocator.UI.BlurAll();
        ServiceLocator.Sound.PlayClip("LTODialogPrompt");
        ShowCloseButton().WrapErrors();
        OfferPromptCount.Add();
    }

    protected override void BeforeClose()
    {
        base.BeforeClose();
        ServiceLocator.UI.UnBlurAll();
    }

    private async Task ShowCloseButton()
    {
        var look = CloseButton.SceneObject.GetOrAddComponent<CanvasGroup>();
        look.Alpha = 0;
        await Wait(CloseButtonDelay);
        look.FadeTo(1, 0.35f);
    }

    private Task OnBuyClicked() => Buy(new(ProductEtid, "low_gems_prompt"));
}
