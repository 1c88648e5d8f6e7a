using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers to restore a lost streak for gems, or for a video if the price is low. Returns true if the streak has been restored.</summary>
public abstract class StreakSavingDialog<TParams> : BaseDialog<TParams>
    where TParams : BaseDialogParams<bool>
{
    public List<TextLabel> StreakText = [];
    public List<TextLabel> CoinCostText = [];
    public SceneObject CoinButtonContainer = null!;
    public SceneObject RvButtonContainer = null!;

    protected abstract int Streak { get; }

    protected abstract int Cost { get; }

    /// <summary>The feature that unlocks payment by video.</summary>
    protected abstract int VideoFeature { get; }

    /// <summary>The highest price in gems for which a video is accepted instead.</summary>
    protected abstract int? MostCoinsForVideo { get; }

    /// <summary>"win-streak" or "daily-streak", for analytics.</summary>
    protected abstract string Kind { get; }

    /// <summary>The source that is reported to the shop and the videos.</summary>
    protected abstract string Source { get; }

    protected override void Show()
    {
        CoinCostText.SafeSetText(StringUtils.FormatNumber(Cost));
        bool isForVideo = Feature.IsUnlocked(VideoFeature) && SpawnRewardedVideo.CanWatchOrSkip && MostCoinsForVideo >= Cost;
        RvButtonContainer.SetActive(isForVideo);
        CoinButtonContainer.SetActive(!isForVideo);
    }

    /// <summary>Restores the streak for a price in gems.</summary>
    /// <param name="payment">Further commands that belong to the payment.</param>
    protected abstract Task Keep(int cost, PlayerCommand[] payment);

    /// <summary>Pays with gems. If the player has too few, opens the shop first.</summary>
    protected async Task OnBuyClicked()
    {
        if (!await ShopDialog.RequireGems(Cost, Source))
        {
            return;
        }

        await End(Cost, []);
    }

    protected async Task OnRvClicked()
    {
        using var payment = await SpawnRewardedVideo.WatchOrSkip("pay-to-" + Source, Kind, Streak);
        if (payment is not null)
        {
            await End(0, payment.Commands);
        }
    }

    private async Task End(int cost, PlayerCommand[] payment)
    {
        Parameters.Result = true;
        await Keep(cost, payment);
        Close();
    }
}
