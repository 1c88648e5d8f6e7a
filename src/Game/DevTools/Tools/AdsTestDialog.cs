/*
 * Polls the adverts service and the mega rewards in Update, and writes their state into one label.
 * The handlers that play an advert describe its result and pass it to Refresh, which keeps it, so
 * that later polls repeat it below the fresh state. The medium rectangle belongs to the service
 * rather than to this dialog, so BeforeClose hides it.
 */
using System.Reflection;

namespace Studio.Game;

/// <summary>Shows which adverts are available, and lets developers display them.</summary>
public sealed class AdsTestDialog : BaseDialog
{
    public TextLabel DebugText = null!;
    public TextLabel ToggleTestAdsButtonText = null!;

    private string _lastResultString = "Tap a button above";
    /// <summary>
    /// Follows only the clicks in this dialog. It doesn't ask the service whether a rectangle is on
    /// the screen.
    /// </summary>
    private bool _hasRectangle;

    public static AdsTestDialogParams Display() => new AdsTestDialogParams().Show<AdsTestDialogParams>();

    protected override void Show()
    {
        ShowToggle();
        Refresh("");
    }

    protected override void Update()
    {
        if (BaseParameters is not null)
        {
            Refresh("");
        }
    }

    protected override void BeforeClose() => ServiceLocator.Ads.HideMRecAd();

    /// <summary>
    /// The first case that applies is shown, so a player with a variant below 1 sees "Not in
    /// experiment" even while the mega rewards are enabled.
    /// </summary>
    private static string DescribeMegaRewards() =>
        GameState.Player.GetExperimentVariant("mega_rewards_01", 0) < 1 ? "Not in experiment"
        : !ServiceLocator.MegaRewards.Enabled ? "Not enabled"
        : ServiceLocator.MegaRewards.GetFirstRewardForPlacement(MegaRewardsManager.MegaRewardsPlacementPrizeWheel) is { } reward ? $"Loaded ({reward.RewardName})"
        : "No reward";

    /// <summary>Returns all properties of the result, one per line.</summary>
    private static string Describe(VideoAdDisplayResult result) => string.Join(
        '\n', typeof(VideoAdDisplayResult).GetProperties(BindingFlags.Public | BindingFlags.Instance).Select(member => $"{member.Name}: {member.GetValue(result)}"));

    private void OnMediationDebuggerClicked() => ServiceLocator.Ads.ShowMediationDebugger();

    private void OnCreativeDebuggerClicked() => ServiceLocator.Ads.ShowCreativeDebugger();

    /// <summary>Shows or hides the medium rectangle. It is only available to players in its experiment.</summary>
    private void OnMediumRectangleClicked()
    {
        _hasRectangle = !_hasRectangle;
        if (_hasRectangle)
        {
            ServiceLocator.Ads.RenderMRecAd();
        }
        else
        {
            ServiceLocator.Ads.HideMRecAd();
        }
    }

    /// <summary>Loads the next advert. From then on, the rectangle no longer refreshes automatically.</summary>
    private void OnNextRectangleClicked()
    {
        ServiceLocator.Ads.PauseMRECRefresh();
        ServiceLocator.Ads.TriggerMrecReload();
    }

    private void ShowToggle() => ToggleTestAdsButtonText.Text = Environment.Current.AdTestMode ? "Disable simulated ads" : "Enable simulated ads";

    private void Refresh(string result)
    {
        var ads = ServiceLocator.Ads;
        // An empty result means that there is nothing new to report, so the last one stays.
        // Without this, the next Update would erase the result of an advert.
        _lastResultString = result.Length > 0 ? result : _lastResultString;
        DebugText.Text = $"""
            MegaRewards: {DescribeMegaRewards()}
            Is Interstitial ready?: {ads.IsInterstitialReady()}
            Is RV ready?: {ads.IsRewardedVideoAvailable()}
            Is High CPM RV ready?: {ads.IsHighCPMRewardedAdSlotReady()}
            Is High CPM ITT ready?: {ads.IsHighCPMInterstitialReady()}
            {_lastResultString}
            """;
    }

    private void OnToggleTestAdsClicked()
    {
        Environment.Current.ToggleAdTestModeOverride();
        // Update doesn't refresh this label, so it has to be set again after the mode changes.
        ShowToggle();
    }

    /// <summary>
    /// The arguments are in the opposite order to those of DisplayRewardedVideo: here the new
    /// identifier comes first, and then the name of the dialog.
    /// </summary>
    private async Task OnPlayInterstitialClicked() => Refresh(Describe(
        await WhileOpen(ServiceLocator.Ads.DisplayVideoInterstitial(Guid.NewGuid().ToString(), nameof(AdsTestDialog)))));

    private async Task OnPlayRewardedVideoClicked() => Refresh(Describe(
        await WhileOpen(ServiceLocator.Ads.DisplayRewardedVideo(nameof(AdsTestDialog), Guid.NewGuid().ToString()))));
}
