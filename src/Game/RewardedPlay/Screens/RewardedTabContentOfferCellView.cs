using Studio.Engine;

namespace Studio.Game;

/// <summary>An offer of rewarded play with its goal, time limit and payment. A tap opens the app that it belongs to.</summary>
public sealed class RewardedTabContentOfferCellView : Component
{
    /// <summary>Faded when the offer has expired.</summary>
    public CanvasGroup Row = null!;
    public TextLabel OfferTitle = null!;
    public TextLabel OfferTimerText = null!;
    public TextLabel OfferValueUsd = null!;

    /// <summary>"incomplete" or "complete".</summary>
    public StateSwitch OfferStatus = null!;

    /// <summary>The line that connects this offer to the next one in the list.</summary>
    public SceneObject LeftLine = null!;
    public SceneObject ExpiredState = null!;
    public SceneObject DebugCompleteButton = null!;

    private RewardedAppOffer _offer = null!;

    public void Setup(RewardedAppOffer offer, bool isLastInList)
    {
        _offer = offer;
        var me = GameState.RewardedUser!;
        bool isCompleted = me.IsCompleted(offer);
        var left = me.EndOf(offer) is { } end ? end - GameTime.Now : TimeSpan.FromSeconds(offer.DurationSeconds);
        bool isExpired = !isCompleted && left.TotalSeconds < 1;
        OfferTitle.Text = offer.Description;
        OfferValueUsd.Text = StringUtils.FormatDollars(offer.Pennies);
        OfferStatus.SafeSetState(isCompleted ? "complete" : "incomplete");
        LeftLine.SetActive(!isLastInList);
        Row.IsPale = isExpired;
        ExpiredState.SetActive(isExpired);
        OfferTimerText.SceneObject.SetActive(!isCompleted && !isExpired);
        OfferTimerText.Text = Loc.alize("rewarded_offer_time", "time", StringUtils.FormatTime(left, 1));
        DebugCompleteButton.SetActive(!GameConstants.IsReleaseBuild && !isCompleted);
    }

    private void OnClicked()
    {
        if (!_offer.RewardedApp.IsOwn)
        {
            RewardedPlayManager.ClickOnRewardedApp(_offer.RewardedApp);
        }
    }

    private Task OnDebugCompleteClicked() => _offer.RewardedApp.IsOwn
        ? ServiceLocator.RewardedPlay.ForceCompleteAndCelebrateOffer(_offer.OfferId)
        : ServiceLocator.RewardedPlay.DevMarkOfferCompleted(_offer.OfferId);
}
