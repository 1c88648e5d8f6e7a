namespace Studio.Game;

/// <summary>Sells a bundle to a player who has almost no gems left. Has a cooldown.</summary>
public sealed class PerfectDealBundleDialog : ProductDialog<PerfectDealBundleDialogParams>
{
    internal const string Timer = "low_gems_v2";
    internal static readonly TimeSpan LongestPause = TimeSpan.FromDays(1);

    /// <summary>
    /// The offer is shown to players with fewer gems than this. The limit is higher for paying players, who usually have more gems.
    /// </summary>
    public static int LowGemAmount => IsPayer ? 20 : 10;

    public static int ClaimCooldownHours => IsPayer ? 8 : 24;

    public static int DismissCooldownHours => IsPayer ? 1 : 24;

    protected override int ProductEtid => Parameters.IapEtid;

    private static bool IsPayer => GameState.Player.GetTotalLifetimeSpendCents() > 0;

    public static bool ShouldShow() =>
        Feature.IsUnlocked(KnownETs.FeaturePerfectDealPrompt)
        && !(GameState.Player.TryGetTimerDateTime(Timer, out var next) && GameTime.Now < next)
        && GameState.Player.GetGems(GameTime.Now) < LowGemAmount;

    /// <summary>Completes when the dialog closes. Returns true if the player bought the bundle.</summary>
    public static Task<bool> Display(int iapEtid) => new PerfectDealBundleDialogParams { IapEtid = iapEtid }.Open();

    protected override void Show()
    {
        base.Show();
        ServiceLocator.Adjust.LogEvent(AdjustManager.see_offer);
    }

    protected override void BeforeClose()
    {
        base.BeforeClose();
        int hours = Parameters.Result ? ClaimCooldownHours : DismissCooldownHours;
        SetTimerCommand.Create(Timer, GameTime.Now.AddHours(hours)).Enqueue().WrapErrors();
    }

    private Task OnOkClicked() => Buy(new(ProductEtid, "perfect_deal_dialog") { TellsOfCancelling = true });
}
