namespace Studio.Game;

/// <summary>Offers a bundle to a player who has nearly no gems left, and then not again for a while.</summary>
public sealed class PerfectDealBundleDialog : ProductDialog<PerfectDealBundleDialogParams>
{
    internal const string Timer = "low_gems_v2";
    internal static readonly TimeSpan LongestPause = TimeSpan.FromDays(1);

    /// <summary>Below how many gems the player has few. Players who pay are used to more.</summary>
    public static int LowGemAmount => IsPayer ? 20 : 10;

    public static int ClaimCooldownHours => IsPayer ? 8 : 24;

    public static int DismissCooldownHours => IsPayer ? 1 : 24;

    protected override int ProductEtid => Parameters.IapEtid;

    private static bool IsPayer => GameState.Player.GetTotalLifetimeSpendCents() > 0;

    public static bool ShouldShow() =>
        Feature.IsUnlocked(KnownETs.FeaturePerfectDealPrompt)
        && !(GameState.Player.TryGetTimerDateTime(Timer, out var next) && GameTime.Now < next)
        && GameState.Player.GetGems(GameTime.Now) < LowGemAmount;

    /// <summary>Ends with true when the player has bought.</summary>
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
