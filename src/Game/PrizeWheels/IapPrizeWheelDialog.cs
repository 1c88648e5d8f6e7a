namespace Studio.Game;

/// <summary>A wheel with a spin that costs money.</summary>
public sealed class IapPrizeWheelDialog : PrizeWheelDialog
{
    private const string Timer = "IapPrizeWheelDialog_Seen";
    private static readonly TimeSpan _pause = TimeSpan.FromHours(2);

    public List<TextLabel> PriceLabel = [];

    /// <summary>Whether this wheel may be offered now. It shares the interval of all offers for money.</summary>
    public static bool CanShow =>
        GameState.Player.GetExperimentVariant(ExperimentNames.IapPrizeWheel, 0) >= 1
        && !(GameState.Player.TryGetTimerDateTime(Timer, out var last) && GameTime.Now - last <= _pause)
        && AdTuningComponent.ShouldShow(KnownETs.IapPrizeWheelNonPayer).ShouldShow;

    /// <summary>
    /// The product that is sold for a spin of this wheel. It doesn't change while the dialog is open, even if the player pays for something.
    /// </summary>
    private int ProductEtid => Parameters.PrizeWheelEtid == KnownETs.PrizeWheelIapPayer ? KnownETs.IapPrizeWheelPayer : KnownETs.IapPrizeWheelNonPayer;

    /// <summary>Opens the wheel. Players who have paid before get the larger one.</summary>
    public static Task<bool> DisplayIap()
    {
        var parameters = PrizeWheelDialogParams.Iap;
        parameters.PrizeWheelEtid = GameState.Player.GetTotalLifetimeSpendCents() > 0 ? KnownETs.PrizeWheelIapPayer : KnownETs.PrizeWheelIapNonPayer;
        return parameters.Open();
    }

    /// <summary>Returns the commands for a purchased spin. The prize is drawn on delivery, however late that is.</summary>
    public static PlayerCommand[] GetPurchaseCommands(PurchaseOrder order) =>
        WheelOf(order.EntityTemplateId) is > 0 and var wheel ? [SpinPrizeWheelCommand.Create(wheel, GrantContextType.Roulette)] : [];

    protected override void Show()
    {
        base.Show();
        var product = ET.Get(ProductEtid)!.Components.Iap;
        PriceLabel.ForEach(label => ProductPrice.Show(label, product));
        PlayerCommand.EnqueueTogether(SetTimerCommand.Create(Timer), RecordForcedInterstitialViewedCommand.Create("", KnownETs.IapPrizeWheelNonPayer)).WrapErrors();
    }

    protected override async Task BeginSpinWheel()
    {
        if (!DidSpin && await Turn(Buy))
        {
            Close();
        }
    }

    private async Task<bool> Buy() =>
        DidSpin = await ServiceLocator.Purchases.Buy(new StoreOrder(ProductEtid, "iap_prize_wheel") { TellsOfCancelling = true }) is not null;

    private static int WheelOf(int productEtid) => productEtid switch
    {
        KnownETs.IapPrizeWheelPayer => KnownETs.PrizeWheelIapPayer,
        KnownETs.IapPrizeWheelNonPayer => KnownETs.PrizeWheelIapNonPayer,
        _ => 0,
    };
}
