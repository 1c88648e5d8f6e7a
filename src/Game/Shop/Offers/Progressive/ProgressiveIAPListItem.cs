/*
 * Draws one row of the progressive offer. The dialog reuses its rows: it calls Setup whenever the
 * steps are shown, and PlayClaimed on the first row after a successful claim. Setup therefore has
 * to restore what the claim animation changed. Tapping a mystery box is handled here alone and
 * claims nothing.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A step of the progressive offer with its rewards and cost. Only the next step can be claimed.</summary>
public sealed class ProgressiveIAPListItem : Component
{
    private const float PopSeconds = 0.3f;

    public BundleContents Goods = null!;
    public Button ClaimButton = null!;
    public TextLabel ButtonText = null!;
    public SceneObject RvIcon = null!;

    /// <summary>"next", "locked" or "claimed".</summary>
    public StateSwitch State = null!;
    public SceneObject Checkmark = null!;

    /// <summary>Hides the rewards of mystery steps until it is tapped.</summary>
    public Picture Box = null!;
    public CanvasGroup BoxRewardContainer = null!;
    public BundleContents BoxRewards = null!;

    /// <summary>
    /// True from the tap until the wait ends, so further taps don't start a second, overlapping
    /// wait.
    /// </summary>
    private bool _isBoxOpen;

    public void Setup(ProgressiveIapItem item, bool isNext, Func<Task> claim)
    {
        State.State = isNext ? "next" : "locked";
        // PlayClaimed shrinks the button to 0, and the same row then shows another step.
        ClaimButton.Transform.SafeSetScale(1);
        ClaimButton.IsInteractable = isNext;
        ClaimButton.SetListener(claim);
        RvIcon.SetActive(item.IsWatched);
        // Video steps also have id 0, so they show the free text, and RvIcon tells them apart.
        var product = item.IapEtid == 0 ? null : ET.Get(item.IapEtid)?.Components?.Iap;
        if (product is null)
        {
            ButtonText.SafeSetText(LocalizationSheet.General, "free");
        }
        else
        {
            ProductPrice.Show(ButtonText, product);
        }

        // Paid steps show the grants of their product, the others the rewards of the step itself.
        var rewards = product?.Grants ?? item.Rewards;
        Goods.SceneObject.SetActive(item.DisplayAsset is null);
        Goods.Show(rewards);
        Box.SceneObject.SetActive(item.DisplayAsset is not null);
        if (item.DisplayAsset is { } picture)
        {
            Box.SafeSetIcon(picture).WrapErrors();
        }

        BoxRewardContainer.SceneObject.SetActive(false);
        BoxRewards.Show(rewards);
    }

    /// <summary>Replaces the button with a tick.</summary>
    public void PlayClaimed()
    {
        ClaimButton.Transform.ScaleTo(0, PopSeconds).Ease(Ease.InCubic);
        State.State = "claimed";
        Checkmark.Transform.SafeSetScale(0);
        // The delay equals the shrinking time, so the tick grows from 0.3 to 0.6 seconds, after
        // the button has gone.
        Checkmark.Transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack).Delay(PopSeconds);
    }

    /// <summary>Briefly shows the contents of the box.</summary>
    public async Task OnShowBoxRewardsClicked()
    {
        if (_isBoxOpen)
        {
            return;
        }

        _isBoxOpen = true;
        BoxRewardContainer.Alpha = 1;
        BoxRewardContainer.SceneObject.SetActive(true);
        BoxRewardContainer.Transform.SafeSetScale(0);
        BoxRewardContainer.Transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
        await App.Waits.Seconds(3);
        _isBoxOpen = false;
        // The row may have been destroyed during the three seconds, for example with its dialog.
        if (this.Exists())
        {
            BoxRewardContainer.SceneObject.SetActive(false);
        }
    }
}
