using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the player keep a broken streak for gems, or for a video where that is cheap. Ends with true when the streak goes on.</summary>
public abstract class StreakSavingDialog<TParams> : BaseDialog<TParams>
    where TParams : BaseDialogParams<bool>
{
    public List<TextLabel> StreakText = [];
    public List<TextLabel> CoinCostText = [];
    public SceneObject CoinButtonContainer = null!;
    public SceneObject RvButtonContainer = null!;

    protected abstract int Streak { get; }

    protected abstract int Cost { get; }

    /// <summary>Opens the way by a video.</summary>
    protected abstract int VideoFeature { get; }

    /// <summary>Dearer streaks are not kept for a video.</summary>
    protected abstract int? MostCoinsForVideo { get; }

    /// <summary>"win-streak" or "daily-streak", for the statistics.</summary>
    protected abstract string Kind { get; }

    /// <summary>What the shop and the videos are told.</summary>
    protected abstract string Source { get; }

    protected override void Show()
    {
        CoinCostText.SafeSetText(StringUtils.FormatNumber(Cost));
        bool isForVideo = Feature.IsUnlocked(VideoFeature) && SpawnRewardedVideo.CanWatchOrSkip && MostCoinsForVideo >= Cost;
        RvButtonContainer.SetActive(isForVideo);
        CoinButtonContainer.SetActive(!isForVideo);
    }

    /// <summary>The streak goes on, at this price in gems.</summary>
    /// <param name="payment">What it takes besides.</param>
    protected abstract Task Keep(int cost, PlayerCommand[] payment);

    /// <summary>Pays with gems. A player with too few comes to the shop, and back to this question.</summary>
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
